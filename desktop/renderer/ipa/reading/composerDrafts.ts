import { Drafts } from '../../frame/saving/Drafts'

/** What was written on words of an interview and not kept yet, by `draftKey`. */
export const composerDrafts = new Drafts<string>('passages')
