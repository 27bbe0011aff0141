/*
 * Holds the fixed tiles of the pet shop's home page: icons with their words and colours, in two
 * groups of services and a row of posters.
 */
import {
  Bath,
  Bike,
  Bone,
  BookOpen,
  Cat,
  Crown,
  Dog,
  GraduationCap,
  HeartHandshake,
  House,
  Scissors,
  Stethoscope,
} from '@lucide/vue'

/** The shop's services. None of them is open yet. */
export const menuBoxTop = [
  { icon: Bath, title: '安心洗护', subTitle: '查看附近洗澡', colour: '#35b7e8' },
  { icon: Bike, title: '同城配送', subTitle: '最快20分钟送达', colour: '#ff8a4c' },
  { icon: BookOpen, title: '宠主课堂', subTitle: '养宠更省心', colour: '#2fc7a4' },
  { icon: Crown, title: '会员中心', subTitle: '会员专享特价', colour: '#e0a93f' },
]
/**
 * These carry neither a subtitle nor a colour, unlike the group above.
 */
export const menuBoxBottom = [
  { icon: Scissors, title: '宠物美容' },
  { icon: Stethoscope, title: '健康医疗' },
  { icon: GraduationCap, title: 'Miravo学校' },
  { icon: House, title: '安心寄养' },
  { icon: HeartHandshake, title: 'Miravo婚配' },
]

/**
 * The classes in look stand written out whole, because Tailwind makes styles only for names that
 * it finds in the source.
 */
export const posters = [
  { icon: Dog, text: '天天出门', look: 'bg-[#ffe8d1] text-[#9c4a10]' },
  { icon: Cat, text: '乖乖洗澡', look: 'bg-[#dff1ff] text-[#1f659f]' },
  { icon: Bone, text: '好好吃饭', look: 'bg-[#ece5ff] text-[#7350c9]' },
]
