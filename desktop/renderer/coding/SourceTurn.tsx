import { type KeyboardEvent, type ReactNode, useMemo, useRef } from 'react'
import type { StatementSpan } from '../../shared/coding/statementSpan'
import { formatTimestamp } from '../../shared/plain/formatTimestamp'
import { alignSegment } from '../../shared/transcript/alignSegment'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { hasPassageTiming } from '../audio/hasPassageTiming'
import { type Decorate, LiveText } from '../transcript/LiveText'
import { chooseWords } from './chooseWords'
import { chooseText, chosenText } from './chosenText'
import styles from './SourceTurn.module.css'
import type { SourceRepairChoice } from './useSourceRepair'
import { useSteadyHead } from './useSteadyHead'

export interface SourceTurnProps {
  turn: TranscriptSegment
  /** Of the recording; empty without one. */
  src: string
  /** The turn that the quotation is from. */
  isSource: boolean
  /** The quotation in its text. */
  span?: StatementSpan
  /** Told which of its words were chosen. */
  onChoose?: (choice: SourceRepairChoice) => void
}

const KEY_HINT = 'Shift with the arrow keys chooses words, Option with them moves the start.'

/** One turn around a quotation: who said what and when, in words that can be chosen. */
export function SourceTurn({ turn, src, isSource, span, onChoose }: SourceTurnProps) {
  const { id, text, speaker, start, end, line_number } = turn
  const aligned = useMemo(() => alignSegment(turn), [turn])
  const [head, hold] = useSteadyHead(src)
  const isHeard = src !== '' && start <= head.playhead && head.playhead < end
  const words = useRef<HTMLQuoteElement>(null)

  function choose() {
    const chosen = words.current && chosenText(words.current)
    if (!onChoose || !chosen || chosen.end > text.length) return
    onChoose({ segmentId: id, ...chosen, quote: text.slice(chosen.start, chosen.end) })
  }

  function pressKey(event: KeyboardEvent) {
    if (!event.shiftKey || !/^Arrow(Left|Right)$/.test(event.key) || !words.current) return
    event.preventDefault()
    hold()
    chooseText(words.current, chooseWords(text, chosenText(words.current), event))
  }

  return (
    <div className={styles.turn} data-source={isSource || undefined}>
      <p className={styles.said} title={`Source passage ${line_number}`}>
        {speaker}
        {src && hasPassageTiming(turn) && ` · ${formatTimestamp(start)}`}
      </p>
      <blockquote
        ref={words}
        // biome-ignore lint/a11y/noNoninteractiveTabindex: its words can be chosen by keyboard.
        tabIndex={0}
        aria-label={text}
        aria-description={onChoose && KEY_HINT}
        className={styles.words}
        onPointerDown={hold}
        onMouseUp={choose}
        onKeyDown={pressKey}
        onKeyUp={({ key }) => key === 'Shift' && choose()}
      >
        <LiveText
          {...head}
          text={text}
          aligned={aligned}
          hidden={!isHeard}
          render={(decorate) => quotedIn(text, span, decorate)}
        />
      </blockquote>
    </div>
  )
}

function quotedIn(
  text: string,
  { start, end }: StatementSpan = { start: text.length, end: text.length },
  decorate: Decorate,
): ReactNode {
  return (
    <>
      {decorate(text.slice(0, start), 0)}
      {end > start && <mark>{decorate(text.slice(start, end), start)}</mark>}
      {decorate(text.slice(end), end)}
    </>
  )
}
