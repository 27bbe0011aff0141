import smile from '@twemoji/svg/1f642.svg'
import happy from '@twemoji/svg/1f604.svg'
import laugh from '@twemoji/svg/1f606.svg'
import tears from '@twemoji/svg/1f602.svg'
import wink from '@twemoji/svg/1f609.svg'
import shy from '@twemoji/svg/1f60a.svg'
import love from '@twemoji/svg/1f60d.svg'
import kiss from '@twemoji/svg/1f618.svg'
import cheeky from '@twemoji/svg/1f61c.svg'
import think from '@twemoji/svg/1f914.svg'
import speechless from '@twemoji/svg/1f611.svg'
import sweat from '@twemoji/svg/1f605.svg'
import awkward from '@twemoji/svg/1f62c.svg'
import surprised from '@twemoji/svg/1f62e.svg'
import sad from '@twemoji/svg/1f61e.svg'
import cry from '@twemoji/svg/1f62d.svg'
import angry from '@twemoji/svg/1f620.svg'
import sleepy from '@twemoji/svg/1f634.svg'
import ill from '@twemoji/svg/1f637.svg'
import cool from '@twemoji/svg/1f60e.svg'
import good from '@twemoji/svg/1f44d.svg'
import clap from '@twemoji/svg/1f44f.svg'
import handshake from '@twemoji/svg/1f91d.svg'
import please from '@twemoji/svg/1f64f.svg'
import heart from '@twemoji/svg/2764.svg'
import heartbreak from '@twemoji/svg/1f494.svg'
import rose from '@twemoji/svg/1f339.svg'
import cake from '@twemoji/svg/1f382.svg'
import gift from '@twemoji/svg/1f381.svg'
import party from '@twemoji/svg/1f389.svg'
import coffee from '@twemoji/svg/2615.svg'
import strong from '@twemoji/svg/1f4aa.svg'

/** What stands in texts for a picture, and the picture. */
export const emoji = new Map([
  ['[微笑]', smile],
  ['[开心]', happy],
  ['[大笑]', laugh],
  ['[笑哭]', tears],
  ['[眨眼]', wink],
  ['[害羞]', shy],
  ['[喜欢]', love],
  ['[飞吻]', kiss],
  ['[调皮]', cheeky],
  ['[思考]', think],
  ['[无语]', speechless],
  ['[流汗]', sweat],
  ['[尴尬]', awkward],
  ['[惊讶]', surprised],
  ['[难过]', sad],
  ['[大哭]', cry],
  ['[生气]', angry],
  ['[困]', sleepy],
  ['[生病]', ill],
  ['[酷]', cool],
  ['[点赞]', good],
  ['[鼓掌]', clap],
  ['[握手]', handshake],
  ['[拜托]', please],
  ['[爱心]', heart],
  ['[心碎]', heartbreak],
  ['[玫瑰]', rose],
  ['[蛋糕]', cake],
  ['[礼物]', gift],
  ['[庆祝]', party],
  ['[咖啡]', coffee],
  ['[加油]', strong],
])
