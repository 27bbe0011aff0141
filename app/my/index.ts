/** Whoever offers customer service lets the user choose an agent. */
export { default as AgentSheet, type CustomerServiceAgent } from './home/AgentSheet.vue'
