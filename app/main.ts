import { startApp } from './start'

startApp(document.querySelector('#app')!)
