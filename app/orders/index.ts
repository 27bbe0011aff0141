/** Orders of every kind tell their facts alike. */
export { default as FactList } from './FactList.vue'
