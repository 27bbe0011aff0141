import { usePage } from '../host/page'
import { toast } from '../host/say'
import { currentPage } from '../host/stack'

/** Says what failed on the page it lies in. Who was sent to the login page meanwhile reads there why. */
export function useFailToast() {
  const page = usePage()
  return (message: string) => {
    if (currentPage.value === page) toast(message, { icon: 'fail' })
  }
}
