import smile from './emoji/smile.svg'
import happy from './emoji/happy.svg'
import laugh from './emoji/laugh.svg'
import tears from './emoji/tears.svg'
import wink from './emoji/wink.svg'
import shy from './emoji/shy.svg'
import love from './emoji/love.svg'
import kiss from './emoji/kiss.svg'
import cheeky from './emoji/cheeky.svg'
import think from './emoji/think.svg'
import speechless from './emoji/speechless.svg'
import sweat from './emoji/sweat.svg'
import awkward from './emoji/awkward.svg'
import surprised from './emoji/surprised.svg'
import sad from './emoji/sad.svg'
import cry from './emoji/cry.svg'
import angry from './emoji/angry.svg'
import sleepy from './emoji/sleepy.svg'
import ill from './emoji/ill.svg'
import cool from './emoji/cool.svg'
import good from './emoji/good.svg'
import clap from './emoji/clap.svg'
import handshake from './emoji/handshake.svg'
import please from './emoji/please.svg'
import heart from './emoji/heart.svg'
import heartbreak from './emoji/heartbreak.svg'
import rose from './emoji/rose.svg'
import cake from './emoji/cake.svg'
import gift from './emoji/gift.svg'
import party from './emoji/party.svg'
import coffee from './emoji/coffee.svg'
import strong from './emoji/strong.svg'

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
