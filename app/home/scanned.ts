import { openOutside } from '../../host/outside'
import { confirm } from '../../host/say'
import { scan } from '../../host/scan'
import { applyFor, programmes, roles } from '../channel'
import { groupOf, joinScannedGroup } from '../shell/messaging/joinScannedGroup'
import { navTo } from '../shell/navigate'
import { _get, commit } from '../shell/requests'
import { kept } from '../shell/session'

/** The app's own QR texts: `find` gives what such a text carries and nothing for any other. The first that finds it runs. */
const forms: { find: (text: string) => string | undefined; run: (found: string) => unknown }[] = [
  { find: groupOf, run: joinScannedGroup },
  { find: text => after(text, 'llqv://invitecode/'), run: bindSupplier },
  { find: text => after(text, 'user_code_string=')?.split(/[&=]/)[0], run: takePromoterCode },
  { find: text => after(text, 'llqv://takeaway_invitecode/type/'), run: applyForChannel },
]

/** Scans a QR code and does what it says. */
export async function call_camera() {
  const text = await scan()
  if (!text) return
  for (const { find, run } of forms) {
    const found = find(text)
    if (found !== undefined) return run(found)
  }
  await openOutside(text, { tell })
}

const tell = (text: string) => confirm({ title: '提示', text, cancel: '' })

/** What stands behind a mark, up to where the mark comes again. */
const after = (text: string, mark: string): string | undefined => text.split(mark)[1]

async function bindSupplier(invitecode: string) {
  const answer = await commit(_get, 'supplier.apply/bindUser', { invitecode })
  if (answer) await tell(answer.msg)
}

function takePromoterCode(code: string) {
  kept.set('user_code_string', code)
  navTo('pages/mobileCard/package')
}

function applyForChannel(invitation: string) {
  const [role, id, where] = invitation.split('/')
  const invited = roles.find(({ type }) => type === Number(role))
  if (invited) applyFor(programmes.takeaway, invited, { id, where })
}
