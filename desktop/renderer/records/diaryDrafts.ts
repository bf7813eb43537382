import { Drafts } from '../frame/saving/Drafts'
import type { DiaryEdit } from './diary/diaryDraft'

/** What was written in the diary and not saved yet: by the project's id, a colon, and what the draft is of. */
export const diaryDrafts = new Drafts<DiaryEdit>('diary')
