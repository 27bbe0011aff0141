/** Merchants look at what others ask of influencers, and these find it among their tasks. */
export { useOfferedTasks, type TaskKind } from './shopTasks/offered'
export { default as OfferedTaskRow } from './shopTasks/OfferedTaskRow.vue'

/** Other areas publish the videos of jobs too. */
export { postWords } from './publish/jobCopy'
export { getMergeVideoLink } from './publish/publishToDouyin'
export { useVideoJob } from './publish/useVideoJob'

/** The platform's tasks and cards look as the merchants' do. */
export { default as CommunityQr } from './shopTasks/CommunityQr.vue'
export { linesToHtml } from './shopTasks/linesToHtml'
export { default as TaskLine } from './shopTasks/TaskLine.vue'
export { default as TaskSection } from './shopTasks/TaskSection.vue'
export { default as ContactFields } from './cards/ContactFields.vue'
export { default as PlatformAccountFields } from './cards/PlatformAccountFields.vue'
