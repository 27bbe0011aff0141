/** Merchants look at what others ask of influencers, and these find it among their tasks. */
export { useOfferedTasks, type TaskKind } from './shopTasks/offered'
export { default as OfferedTaskRow } from './shopTasks/OfferedTaskRow.vue'

/** Other areas publish the videos of jobs too. */
export { postWords } from './publish/jobCopy'
export { getMergeVideoLink } from './publish/publishToDouyin'
export { useVideoJob } from './publish/useVideoJob'
