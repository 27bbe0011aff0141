import { regionData } from '../app/shell/regions.ts'
import { ok, type Answers, type Shop, type ShopName } from './kit.ts'

/** How each shop wants its categories shown: with their goods, or divided further. */
const styles: Record<ShopName, string> = { shop: 'second_one', takeaway: 'first_one', pet: 'first_two' }

/** The category of everything that there is to eat and do nearby. */
const LOCAL = '172'

/** What all shops have in common. */
export const data = ({ name, catalogue }: Shop): Answers => ({
  'data.area': () => ok(regionData),
  'category.list': ({ data: { id } }) =>
    ok({
      style: styles[name],
      children: id === LOCAL ? [{ id: Number(LOCAL), name: '全部' }, ...catalogue.categories] : catalogue.categories,
    }),
  'category.getcategory': () => ok({ style: 'first_one', children: catalogue.categories }),
})
