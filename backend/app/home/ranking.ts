/*
 * Builds a fixed list of influencers once at loading, sorted by level, and answers with those of
 * one city or district. Their figures follow from their position in the names, so they are the
 * same after each start.
 */
import { done, paged } from '../../kit.ts'
import { picture } from '../../outside/pictures.ts'
import type { World } from '../../world/world.ts'

/** Where they are, by city and district. */
const names: [city: string, area: string, all: string][] = [
  ['杭州市', '萧山区', '小鱼探店 阿May吃杭州 老陈说美食 糖糖好物 江南小厨 一只柠檬 大胃王浩浩 钱塘夜话 栗子穿搭'],
  ['杭州市', '西湖区', '西湖边的猫 龙井姑娘 晓晓美妆 城西吃货王 骑行的阿杰 南山路日记'],
  ['上海市', '静安区', '沪上小笼包 弄堂阿婆 静安咖啡地图'],
  ['成都市', '锦江区', '椒麻小妹 春熙路老饕'],
]
const categories = ['美食', '生活', '美妆', '穿搭', '亲子', '旅行']
const fans = ['18-30岁女性居多，喜欢美食探店', '25-40岁，一二线城市家庭', '大学生与年轻白领，爱尝新', '本地居民，周末出行']

/**
 * The position runs on across cities, and the figures repeat after 14. Positions 0, 1, 14 and 15
 * all get level 7, and 13 gets level 1. Equal levels keep the order of the names.
 */
const influencers = names
  .flatMap(([city, area, all]) => all.split(' ').map(accountName => ({ city, area, accountName })))
  .map((influencer, at) => ({
    ...influencer,
    id: 7001 + at,
    headUrl: picture(influencer.accountName[0]!, 'face'),
    tiktokCode: `zubo_${20260 + at * 37}`,
    starCategory: categories[at % categories.length],
    commerceScore: (4.9 - (at % 14) * 0.1).toFixed(1),
    fanNumber: `${(86.4 / (1 + (at % 14))).toFixed(1)}万`,
    worksNumber: String(12 + ((at * 7) % 60)),
    level: String(7 - Math.floor((at % 14) / 2)),
    fanCharacter: fans[at % fans.length],
    sex: 1 + (at % 2),
  }))
  .sort((one, other) => Number(other.level) - Number(one.level))

export const ranking = ({ answer }: World) =>
  answer('/api', {
    'GET test.DouyinSupperMan/index': ({ data }) => {
      // Filtering keeps the order by level.
      const found = influencers.filter(({ city, area }) => [city, area].includes(data.name!))
      return done({ list: paged(found, data) })
    },
  })
