/*
 * Lists of shop categories, local life categories and regions are fetched here and brought into
 * one shape for the picker pages. pickFor opens the first picker page with a key of lists as its
 * type, listOf finds the list by that name, and next leads from province to city to county, each
 * loaded under the id picked before.
 */
import { _get, _post, askRecord } from '../../shell/requests'

interface Row {
  name: string
}
/** What can be picked, as the page shows it. */
export interface Option {
  id: number | string
  name: string
}

interface PickerList {
  title: string
  /** Under what was picked on the level before, if there is one. */
  load: (id?: string) => Promise<Option[] | undefined>
  /** The page of the next level. */
  next?: string
}

/**
 * Rows that are undefined stay undefined, whereas an empty list gives an empty array, so a caller
 * can tell the two apart.
 */
const options = <Field extends string>(field: Field, rows?: (Row & Record<Field, number>)[]) =>
  rows?.map(row => ({ id: row[field], name: row.name }))

const placesOf = (route: string) => async (pid?: string) =>
  options('id', await askRecord<(Row & { id: number })[]>(_post, route, { pid }, { empty: [] }))

/**
 * satisfies checks the entries yet keeps their literal keys, from which pickFor derives the types
 * that it accepts.
 */
export const lists = {
  shopsort: {
    title: '店铺分类',
    load: async () =>
      options(
        'category_id',
        (await askRecord<{ list: (Row & { category_id: number })[] }>(_post, 'supplier.Apply/category', { level: '1' }))?.list,
      ),
  },
  life: {
    title: '本地生活类目',
    load: async () =>
      options(
        'product_cate_id',
        await askRecord<(Row & { product_cate_id: number })[]>(_get, 'shop.Product/getCategory', {}, { empty: [] }),
      ),
  },
  province: {
    title: '选择地区',
    load: placesOf('merchant.shop/getProvince'),
    next: 'methes/pages/my/dpgl/oonn/oonn',
  },
  city: { title: '', load: placesOf('merchant.shop/getCity'), next: 'methes/pages/my/dpgl/eenn/eenn' },
  county: { title: '', load: placesOf('merchant.shop/getCounty') },
} satisfies Record<string, PickerList>

/**
 * The name is a plain string that may match no key, so the cast brings undefined into the result.
 */
export const listOf = (name = '') => (lists as Record<string, PickerList | undefined>)[name]
