import { SharedState } from '../frame/SharedState'

/** How often the page has changed what is stored, for what is made from many files of a study. */
export const changeCount = new SharedState({ changes: 0 })
