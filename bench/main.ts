/*
 * Mounts the bare page on #app, with Pinia for its stores.
 */
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import '../ui/theme.css'
import BarePage from './BarePage.vue'

createApp(BarePage).use(createPinia()).mount('#app')
