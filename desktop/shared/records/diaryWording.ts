import type { DiaryEntry, NewDiaryEntry } from './diary'

type Filed = Pick<NewDiaryEntry, 'supervision' | 'tags'>

/** What screens and undo steps call an entry. */
export const diaryNoun = (entry?: Filed | null): 'supervision notes' | 'reflection' =>
  entry?.supervision || entry?.tags?.includes('supervision') ? 'supervision notes' : 'reflection'

/** The undo step of adding an entry. */
export const diaryAddLabel = (entry?: Filed | null): string =>
  entry?.supervision?.part === 'bring' ? 'Add to supervision' : `Add ${diaryNoun(entry)}`

/** What a note for supervision says: a short one may be its title alone. */
export const noteWords = ({ text, title }: Pick<DiaryEntry, 'text' | 'title'>): string =>
  text.trim() ? text : title

/** The title of a reflection on what is in hand. */
export const reflectingOn = (name: string): string => `Reflecting on ${name}`
