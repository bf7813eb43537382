/*
 * Turns the journals of a first reading into titled groups of trimmed notes, then counts or
 * filters them. Groups without words are dropped twice, once when they are built and again after a
 * search, because a search can empty a group that held something before.
 */
import { finder } from '../../../shared/plain/finder'
import type { FamiliarisationJournal } from '../../../shared/studio/methodWorkspace'
import { type DiaryFilters, isOfInterview } from './shownEntries'

/** What was noted while an interview, or the whole study, was read for the first time. */
export interface ReadingNoteGroup {
  /** An interview's id; empty for the whole study. */
  transcriptId: string
  title: string
  text: string
  /**
   * Either `quote` or `text` may be empty, but not both.
   */
  notes: { id: string; quote: string; text: string }[]
}

/**
 * The key under which the journals hold the notes on the whole study; outside it becomes an empty
 * id, which is what `isOfInterview` expects for 'general'.
 */
const WHOLE_STUDY = 'dataset'

export const readingNotes = (
  journals: Readonly<Record<string, FamiliarisationJournal>>,
  interviewName: (transcriptId: string) => string,
): ReadingNoteGroup[] =>
  Object.entries(journals)
    .map(([key, { text, observations }]) => ({
      transcriptId: key === WHOLE_STUDY ? '' : key,
      title: key === WHOLE_STUDY ? 'Whole study' : interviewName(key),
      text: text.trim(),
      notes: observations
        .map((note) => ({ id: note.id, quote: note.quote?.trim() ?? '', text: note.text.trim() }))
        .filter((note) => note.quote || note.text),
    }))
    .filter(holdsWords)

const holdsWords = ({ text, notes }: ReadingNoteGroup): boolean => Boolean(text) || notes.length > 0

/**
 * A group's own text adds one: a text with two notes makes three.
 */
export const countNotes = (groups: readonly ReadingNoteGroup[]): number =>
  groups.reduce((sum, { text, notes }) => sum + notes.length + Number(Boolean(text)), 0)

/** A group whose title is searched for stays whole. */
export function shownNotes(
  groups: readonly ReadingNoteGroup[],
  { search, interview }: DiaryFilters,
): ReadingNoteGroup[] {
  // The search leaves the given groups as they are: a group that is narrowed is a copy, with an
  // empty text where the text didn't match.
  const finds = finder(search)
  return groups
    .filter(({ transcriptId }) => isOfInterview(interview, transcriptId))
    .map((group) =>
      finds(group.title)
        ? group
        : {
            ...group,
            text: finds(group.text) ? group.text : '',
            notes: group.notes.filter(({ quote, text }) => finds(quote, text)),
          },
    )
    .filter(holdsWords)
}
