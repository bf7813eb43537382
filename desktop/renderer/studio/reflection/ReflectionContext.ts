import type { DiaryLink } from '../../../shared/records/diary'

/** Where in the analysis a reflection is written. */
export interface ReflectionContext {
  /** Names the place of work. */
  key: string
  /** Such as "Reflecting on my analysis". */
  title: string
  /** The interview being read; empty for none. */
  transcript_id: string
  /** To the theme it is about. */
  links: DiaryLink[]
  /** The id of what is in hand, by which its reflections are found under a new name. */
  about?: string
}

/** Under which its draft is kept. An interview has one for all studios. */
export const reflectionDraftKey = ({ transcript_id, key }: ReflectionContext): string =>
  transcript_id || `reflection:${key}`
