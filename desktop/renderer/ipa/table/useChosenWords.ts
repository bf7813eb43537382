import { type KeyboardEvent, type MouseEvent, type RefObject, useEffect, useRef } from 'react'
import { chooseWords, sayChosen } from '../../coding/chooseWords'
import { chooseText, chosenText } from '../../coding/chosenText'
import { useWordChoice } from '../../coding/useWordChoice'
import { annotateTurn, annotateWords, besideWords } from '../annotate'
import type { StudioDesk } from '../StudioDesk'
import { turnElement } from '../showTurn'
import type { OpenInterview } from '../useInterview'
import { WORDS } from './useReadPlace'
import { stepTo } from './useTurnKeys'

/**
 * Opens the annotator on words that are selected in a turn, or clicked with the other button once they are. By
 * keyboard, Shift with the arrows selects words, and Enter takes them or the whole turn.
 */
export function useChosenWords(
  desk: StudioDesk,
  open: OpenInterview,
  area: RefObject<HTMLElement | null>,
) {
  const { interview } = open
  /** Where words were selected last; nowhere by keyboard, which goes on choosing until Enter. */
  const pointer = useRef<{ x: number; y: number }>(undefined)
  useEffect(() => {
    const follow = ({ clientX: x, clientY: y }: PointerEvent) => {
      pointer.current = { x, y }
    }
    addEventListener('pointerup', follow, true)
    return () => removeEventListener('pointerup', follow, true)
  }, [])

  const turnOf = (words: Element) => interview.getTurn(words.getAttribute('data-find-text') ?? '')
  useWordChoice(area, WORDS, {
    onChoose({ line, ...span }) {
      const turn = turnOf(line)
      if (turn && pointer.current) annotateWords(desk, turn, span, pointer.current)
    },
    onSeveral: () => desk.say('Select a passage within one speaker turn.'),
    onNone: () => undefined,
  })

  return {
    onKeyDown(event: KeyboardEvent) {
      const { key, shiftKey, altKey, metaKey, ctrlKey } = event
      const words = event.target as HTMLElement
      const turn = words.matches(WORDS) && turnOf(words)
      if (!turn || metaKey || ctrlKey) return
      if (shiftKey && (key === 'ArrowLeft' || key === 'ArrowRight')) {
        pointer.current = undefined
        const chosen = chooseWords(turn.text, chosenText(words), event)
        chooseText(words, chosen)
        sayChosen(turn.text, chosen)
      } else if (shiftKey || altKey) return
      else if (key === 'Enter') {
        const span = chosenText(words)
        if (span) annotateWords(desk, turn, span, besideWords(words))
        else annotateTurn(desk, turn, besideWords(words))
      } else if (key === 'ArrowDown' || key === 'ArrowUp') {
        const line = turn.line_number + (key === 'ArrowDown' ? 1 : -1)
        if (desk.get().viewMode !== 'matrix' || !stepTo(desk, open, line)) return
        const next = turnElement(interview.id, line)?.querySelector<HTMLElement>(WORDS)
        next?.focus({ preventScroll: true })
      } else if (key !== ' ' || !chosenText(words)) return
      // A space would scroll the chosen words out of sight.
      event.preventDefault()
    },
    onContextMenu(event: MouseEvent) {
      const words = (event.target as Element).closest(WORDS)
      const span = words && chosenText(words)
      const turn = words && turnOf(words)
      if (!span || !turn) return
      const { clientX: x, clientY: y } = event
      if (annotateWords(desk, turn, span, { x, y })) event.preventDefault()
    },
  }
}
