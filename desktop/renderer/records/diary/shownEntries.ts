/*
 * Picks the diary entries that pass all the filters and puts them in order. The filters and the
 * test for an interview also serve the reading notes, so both lists answer to the same choice.
 */
import { byText } from '../../../shared/plain/byText'
import { finder } from '../../../shared/plain/finder'
import type { DiaryEntry } from '../../../shared/records/diary'
import { isForSupervision } from './diaryDraft'

export const TYPES = {
  all: 'All entries',
  reflection: 'Reflections',
  supervision: 'Supervision notes',
}

export interface DiaryFilters {
  search: string
  type: keyof typeof TYPES
  /** An interview's id, 'general' for what is about none, or 'all'. */
  interview: string
}

export const NO_FILTERS: DiaryFilters = { search: '', type: 'all', interview: 'all' }

/** `transcriptId` is empty for what is about the whole study. */
export const isOfInterview = (filter: string, transcriptId: string): boolean =>
  filter === 'all' || transcriptId === (filter === 'general' ? '' : filter)

/**
 * Compares the stored times as text, earliest first; `shownEntries` swaps the two entries to turn
 * that round.
 */
const byCreation = byText<DiaryEntry>(({ created_at }) => created_at)

/** The latest first. */
export function shownEntries(
  entries: readonly DiaryEntry[],
  { search, type, interview }: DiaryFilters,
): DiaryEntry[] {
  const finds = finder(search)
  // `filter` makes a new array, so sorting it in place doesn't reorder the caller's entries.
  return entries
    .filter(
      (entry) =>
        isOfInterview(interview, entry.transcript_id) &&
        (type === 'all' || isForSupervision(entry) === (type === 'supervision')) &&
        finds(entry.title, entry.text, ...entry.tags, ...entry.links.map(({ ref }) => ref)),
    )
    .sort((one, other) => byCreation(other, one))
}
