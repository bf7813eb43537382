/*
 * Picks the turn that carries the hint about notes, and retires the hint for the project once a
 * turn in the open interview has a note. That is remembered in two places: in storage for later
 * visits, and in state for this one.
 */
import { useEffect, useState, useSyncExternalStore } from 'react'
import { NOTE_FIELDS } from '../../../shared/coding/noteFields'
import type { OpenInterview } from '../useInterview'
import { isQuiet, type Page, usePage } from './Page'
import { readNotesHintDone, saveNotesHintDone } from './pageChoices'

/** The turn beside which is said where notes gather, until the first one is written in the study; empty for none. */
export function useNotesHint(
  page: Page,
  { interview, extracts }: OpenInterview,
  askers: readonly string[],
): string {
  const { id } = page.desk.project
  const [isDone, setDone] = useState(() => readNotesHintDone(id))
  // The snapshot is a boolean, so a change in the interview renders again only when the answer
  // changes. Once the hint is done, the turns are no longer searched.
  const hasNotes = useSyncExternalStore(
    interview.subscribe,
    () =>
      !isDone &&
      interview
        .getDocument()
        ?.segments.some((turn) =>
          Object.values(NOTE_FIELDS).some((field) => (turn[field] ?? '').trim() !== ''),
        ) === true,
  )
  useEffect(() => {
    if (!hasNotes) return
    saveNotesHintDone(id)
    setDone(true)
  }, [hasNotes, id])
  const hasOneMargin = usePage(page, (state) => state.mode === 'one')
  const isAsked = usePage(
    page,
    (state) =>
      state.mode !== 'narrow' &&
      state.lens === 'annotate' &&
      state.preferences.style !== 'hidden' &&
      !isQuiet(state),
  )
  if (isDone || hasNotes || !isAsked) return ''
  // Takes the first turn not spoken by an asker. With one margin, turns that already have an
  // experiential statement are passed over too.
  const turn = interview
    .getDocument()
    ?.segments.find(
      ({ id: turnId, speaker, experiential_statement }) =>
        !askers.includes(speaker.trim()) &&
        !(
          hasOneMargin &&
          (experiential_statement ||
            extracts[turnId]?.some(({ note_kind }) => note_kind === 'experiential'))
        ),
    )
  return turn?.id ?? ''
}
