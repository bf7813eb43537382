import { type MouseEvent, type RefObject, useEffect, useRef } from 'react'
import { chosenText } from '../../coding/chosenText'
import { useWordChoice } from '../../coding/useWordChoice'
import { annotateWords } from '../annotate'
import type { Interview } from '../Interview'
import type { StudioDesk } from '../StudioDesk'
import { WORDS } from './useReadPlace'

/** Opens the annotator on words that are selected in a turn, or clicked with the other button once they are. */
export function useChosenWords(
  desk: StudioDesk,
  interview: Interview,
  area: RefObject<HTMLElement | null>,
) {
  const pointer = useRef({ x: 0, y: 0 })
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
      if (turn) annotateWords(desk, turn, span, pointer.current)
    },
    onSeveral: () => desk.say('Select a passage within one speaker turn.'),
    onNone: () => undefined,
  })

  return {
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
