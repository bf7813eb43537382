import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import type { AnnotatorTarget } from '../../annotator/AnnotatorTarget'
import { useScreenKeys } from '../../layout/useScreenKeys'
import { annotateTurn, besideWords } from '../annotate'
import { saveTurn } from '../extractEdits'
import type { StudioDesk } from '../StudioDesk'
import { turnElement } from '../showTurn'
import type { OpenInterview } from '../useInterview'
import { coveredIn, WORDS } from './useReadPlace'

/** What has arrow keys of its own. */
const STEPS_ITSELF = ['menubar', 'listbox', 'slider', 'separator', 'tablist', 'radiogroup']
  .concat('combobox')
  .map((role) => `[role="${role}"]`)
  .join()

/** Keys for the turn that was chosen, wherever the focus is: its notes, statements, themes, and the next row. */
export function useTurnKeys(desk: StudioDesk, open: OpenInterview): void {
  const onTurn = (act: (turn: TranscriptSegment) => unknown) => () => {
    const turn = open.interview.getTurn(desk.get().turnId)
    return turn !== undefined && act(turn)
  }
  const annotate = (action: AnnotatorTarget['action']) =>
    onTurn((turn) => {
      const words = turnElement(open.interview.id, turn.line_number)?.querySelector(WORDS)
      annotateTurn(desk, turn, besideWords(words), action)
    })
  const step = (by: number) => (event: KeyboardEvent) => {
    const isOwn = event.shiftKey || (event.target as Element).closest(STEPS_ITSELF)
    if (isOwn || desk.get().viewMode !== 'matrix') return false
    return onTurn(({ line_number }) => stepTo(desk, open, line_number + by))()
  }
  useScreenKeys(
    {
      n: annotate('ipa_note'),
      s: annotate('statement'),
      p: annotate('pet'),
      q: onTurn((turn) =>
        desk.change(async () => {
          await saveTurn(open, turn)
          void desk.sayDone(`Turn ${turn.line_number} saved as a quotation`)
        }),
      ),
      arrowdown: step(1),
      arrowup: step(-1),
    },
    { isActive: desk.showIpa },
  )
}

/** Pixels between a row and the edge that it is brought in from. */
const FREE = 4

/** To another row of the table, which comes into view below its head; answers whether there is one. */
export function stepTo(
  desk: StudioDesk,
  { interview, words }: OpenInterview,
  line: number,
): boolean {
  const turn = words.segments.find(({ line_number }) => line_number === line)
  if (!turn) return false
  desk.set({ turnId: turn.id })
  const row = turnElement(interview.id, line)?.getBoundingClientRect()
  const frame = desk.area?.getBoundingClientRect()
  if (!row || !frame || !desk.area) return true
  const top = frame.top + coveredIn(desk.area)
  if (row.top < top) desk.area.scrollTop -= top - row.top + FREE
  else if (row.bottom > frame.bottom) {
    desk.area.scrollTop += Math.min(row.bottom - frame.bottom + FREE, row.top - top - FREE)
  }
  return true
}
