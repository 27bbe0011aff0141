import { done } from '../../kit.ts'
import type { World } from '../../world/world.ts'

/** Provinces with their cities, and the districts of each. */
const names: Record<string, Record<string, string>> = {
  北京市: { 北京市: '东城区 西城区 朝阳区 丰台区 石景山区 海淀区 通州区 昌平区' },
  上海市: { 上海市: '黄浦区 徐汇区 长宁区 静安区 普陀区 虹口区 杨浦区 浦东新区' },
  江苏省: {
    南京市: '玄武区 秦淮区 建邺区 鼓楼区 栖霞区 江宁区',
    苏州市: '姑苏区 虎丘区 吴中区 相城区 昆山市',
  },
  浙江省: {
    杭州市: '上城区 拱墅区 西湖区 滨江区 萧山区 余杭区 临平区 钱塘区 富阳区 桐庐县',
    宁波市: '海曙区 江北区 镇海区 北仑区 鄞州区 慈溪市',
    温州市: '鹿城区 龙湾区 瓯海区 瑞安市 乐清市',
  },
  广东省: {
    广州市: '越秀区 荔湾区 海珠区 天河区 白云区 番禺区',
    深圳市: '罗湖区 福田区 南山区 宝安区 龙岗区 龙华区',
    东莞市: '',
  },
  四川省: {
    成都市: '锦江区 青羊区 金牛区 武侯区 成华区 双流区',
    绵阳市: '涪城区 游仙区 安州区 江油市',
  },
}

let last = 0
const place = (name: string) => ({ id: ++last, name })

/** The tree that region sheets choose from. */
export const regionData = Object.entries(names).map(([province, cities]) => ({
  ...place(province),
  city: Object.entries(cities).map(([city, districts]) => ({
    ...place(city),
    region: districts ? districts.split(' ').map(place) : [],
  })),
}))

const bare = (places: { id: number; name: string }[] = []) => places.map(({ id, name }) => ({ id, name }))
const cities = regionData.flatMap(({ city }) => city)

/** Every district, with where it lies. */
export const districts = regionData.flatMap(province =>
  province.city.flatMap(city => city.region.map(region => ({ province, city, region }))),
)

/** The places that a form names by their ids. */
export function placesOf({ province_id, city_id, region_id }: Record<string, string>) {
  const province = regionData.find(({ id }) => String(id) === province_id)
  const city = province?.city.find(({ id }) => String(id) === city_id)
  return { province, city, region: city?.region.find(({ id }) => String(id) === region_id) }
}

export const regions = ({ answer }: World) =>
  answer('/api', {
    'GET user.address/getRegion': () => done({ regionData }),
    'POST merchant.shop/getProvince': () => done(bare(regionData)),
    'POST merchant.shop/getCity': ({ data }) => done(bare(regionData.find(({ id }) => String(id) === data.pid)?.city)),
    'POST merchant.shop/getCounty': ({ data }) => done(bare(cities.find(({ id }) => String(id) === data.pid)?.region)),
  })
