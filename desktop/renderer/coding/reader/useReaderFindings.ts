import { textSpan } from '../../transcript/textRange'
import { showWords } from '../ReadingPlace'
import { type Findings, useFindings } from '../useFindings'
import { WORDS } from './drawnTurns'
import type { ReaderProps } from './ReaderProps'
import { useReader } from './useReader'

/** Marks what is looked for in the text, and brings it into view place by place. */
export function useReaderFindings(
  { pane, material }: ReaderProps,
  /** Told the words of the turn that it came to. */
  onShow: (line: HTMLElement) => void = () => undefined,
): Findings {
  const query = useReader(pane, (state) => state.query)
  return useFindings({
    turns: material.turns,
    query,
    text: () => pane.area,
    mark: 'data-turn-words',
    show(letters) {
      const line = letters.startContainer.parentElement?.closest<HTMLElement>(WORDS)
      if (!line) return
      pane.ownWay.take()
      onShow(line)
      showWords(line, textSpan(line, letters), true)
    },
  })
}
