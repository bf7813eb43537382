import { useEffect, useEffectEvent } from 'react'
import type { AnnotatorTarget } from '../../annotator/AnnotatorTarget'
import { letterOf } from '../../frame/letterOf'
import { takesTyping } from '../../frame/takesTyping'
import { somethingOpen } from '../../layout/somethingOpen'
import { annotateTurn, besideWords } from '../annotate'
import { saveTurn } from '../extractEdits'
import type { StudioDesk } from '../StudioDesk'
import { turnElement } from '../showTurn'
import type { OpenInterview } from '../useInterview'
import { coveredIn, WORDS } from './useReadPlace'

const ACTIONS: Partial<Record<string, AnnotatorTarget['action']>> = {
  n: 'ipa_note',
  s: 'statement',
  p: 'pet',
}

/** What has arrow keys of its own. */
const STEPS_ITSELF = ['menubar', 'listbox', 'slider', 'separator', 'tablist', 'radiogroup']
  .concat('combobox')
  .map((role) => `[role="${role}"]`)
  .join()

/** Keys for the turn that was chosen, wherever the focus is: its notes, statements, themes, and the next row. */
export function useTurnKeys(desk: StudioDesk, open: OpenInterview): void {
  const press = useEffectEvent((event: KeyboardEvent) => {
    const { key, metaKey, ctrlKey, altKey, shiftKey, defaultPrevented } = event
    const target = event.target as Element
    if (metaKey || ctrlKey || altKey || defaultPrevented) return
    if (takesTyping(target) || target instanceof HTMLSelectElement || somethingOpen()) return
    const { turnId, viewMode } = desk.get()
    const turn = open.interview.getTurn(turnId)
    if (!turn) return
    if (key === 'ArrowDown' || key === 'ArrowUp') {
      if (viewMode !== 'matrix' || shiftKey || target.closest(STEPS_ITSELF)) return
      if (stepTo(desk, open, turn.line_number + (key === 'ArrowDown' ? 1 : -1)))
        event.preventDefault()
      return
    }
    if (event.repeat) return
    const letter = letterOf(event)
    const action = ACTIONS[letter]
    if (action) {
      const words = turnElement(open.interview.id, turn.line_number)?.querySelector(WORDS)
      annotateTurn(desk, turn, besideWords(words), action)
    } else if (letter === 'q') {
      void desk.change(async () => {
        await saveTurn(open, turn)
        void desk.sayDone(`Turn ${turn.line_number} saved as a quotation`)
      })
    } else return
    event.preventDefault()
  })
  useEffect(() => {
    if (!desk.showIpa) return
    addEventListener('keydown', press)
    return () => removeEventListener('keydown', press)
  }, [desk])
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
