/** Where the back end of each shop is and under which name the phone keeps a login there, by the folder of its build record. */
export const servers = {
  shop: { shopBaseUrl: import.meta.env.VITE_SHOP_URL ?? '/shop-backend/shop', tokenKey: 'shopToken' },
  takeaway: { shopBaseUrl: import.meta.env.VITE_TAKEAWAY_URL ?? '/shop-backend/takeaway', tokenKey: 'token' },
  pet: { shopBaseUrl: import.meta.env.VITE_PET_SHOP_URL ?? '/shop-backend/pet', tokenKey: 'petToken' },
}
