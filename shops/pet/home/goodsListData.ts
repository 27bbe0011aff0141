/** How the home page lists the goods: all of them, a large card each. */
export const goodsListData = {
  mode: 3,
  goodsFields: {
    title: { show: 1, color: '#000' },
    subtitle: { show: 1, color: '#707070' },
    price: { show: 1, color: '#d92800' },
    original_price: { show: 1 },
    sales: { show: 1 },
    stock: { show: 0 },
  },
  buyNowStyle: { mode: 1, text: '立即购买', color1: '#E9B461', color2: '#EECC89' },
  borderRadiusTop: 0,
  borderRadiusBottom: 0,
  padding: 8,
  space: 8,
}
