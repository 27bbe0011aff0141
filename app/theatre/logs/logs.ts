/** The accounts that the theatre keeps for a user. */
export const logs = {
  money: { route: 'user/usermoneyinfo', unit: '币' },
  score: { route: 'user/userscoreinfo', unit: '分' },
  commission: { route: 'user/userfxinfo', unit: '币' },
  withdrawals: { route: 'user/txinfo', unit: '币' },
}
