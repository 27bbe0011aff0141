/** Other areas publish the videos of jobs too. */
export { postWords } from './publish/jobCopy'
export { getMergeVideoLink } from './publish/publishToDouyin'
export { useVideoJob, type VideoJobDetail } from './publish/useVideoJob'
