/*
 * Draws the small toolbar for the chosen words and disappears when nothing is chosen. Most buttons
 * hand the pane to a function that finds the choice there; copying and inspecting are given the
 * words or the turn. Note comes before Code in the familiarise mode, and after it otherwise.
 */
import type { RefObject } from 'react'
import { sayAloud } from '../../../frame/sayAloud'
import { RtaSelectionTools } from '../../RtaSelectionTools'
import { unchoose } from '../codingActions'
import { openPicker } from '../picking'
import type { ReaderPane } from '../ReaderPane'
import { noteChosen } from '../readingNotes'
import { inspectTurn } from '../sidePanel'
import { useReader } from '../useReader'
import type { RtaProps } from './RtaProps'

interface ReaderToolsProps extends RtaProps {
  root: RefObject<HTMLElement | null>
  watch: string
}

/** What can be done with the chosen words. */
export function ReaderTools({ pane, host, material, rta, root, watch }: ReaderToolsProps) {
  const chosen = useReader(pane, (state) => state.chosen)
  if (!chosen) return null
  const { turn, start, end } = chosen
  // Ends are exclusive. With 10 to 20 chosen, a mark from 5 to 11 touches it, but 5 to 10 and 20
  // to 25 do not. A span lacking either end does not count.
  const touches = (span: { start?: number; end?: number } | undefined) =>
    span?.start !== undefined && span.end !== undefined && span.start < end && span.end > start
  // Notes come as one list for all turns, so the turn is compared first; equal offsets in another
  // turn would mean other words.
  const hasMarks =
    material.byTurn[turn.id]?.some(({ span }) => touches(span)) ||
    rta.notes.some((note) => note.segmentId === turn.id && touches(note))
  // The key is needed because this goes into an array whose order depends on the mode.
  const code = (
    <button
      key="code"
      type="button"
      aria-label="Apply or create code"
      onClick={() => openPicker(pane)}
    >
      Code
    </button>
  )
  const note = (
    <button key="note" type="button" aria-label="Add reading note" onClick={() => noteChosen(pane)}>
      Note
    </button>
  )
  return (
    <div data-reader-tools="">
      <RtaSelectionTools root={root} watch={watch}>
        {host.mode === 'familiarise' ? [note, code] : [code, note]}
        <button
          type="button"
          aria-label="Copy these words"
          onClick={() => copy(pane, turn.text.slice(start, end))}
        >
          Copy
        </button>
        {hasMarks && (
          <button type="button" onClick={() => inspectTurn(pane, turn.id)}>
            Codes here
          </button>
        )}
        <button
          type="button"
          aria-label="Clear selection"
          title="Clear selection (esc)"
          onClick={() => unchoose(pane)}
        >
          ×
        </button>
      </RtaSelectionTools>
    </div>
  )
}

/**
 * Both outcomes are handled in the one then, so a refused write ends as an error in the pane and
 * not as an unhandled rejection.
 */
const copy = (pane: ReaderPane, words: string) =>
  navigator.clipboard.writeText(words).then(
    () => sayAloud('Copied'),
    () => pane.set({ error: 'The extract could not be copied.' }),
  )
