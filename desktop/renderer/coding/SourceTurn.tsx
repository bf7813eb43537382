import { type KeyboardEvent, useMemo, useRef } from 'react'
import type { StatementSpan } from '../../shared/coding/statementSpan'
import { formatTimestamp } from '../../shared/plain/formatTimestamp'
import { alignSegment } from '../../shared/transcript/alignSegment'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { hasPassageTiming } from '../audio/hasPassageTiming'
import { SpokenInk } from '../transcript/SpokenInk'
import { useRecordingTime } from '../transcript/useHeardTurn'
import { chooseWords } from './chooseWords'
import { chooseText, chosenText } from './chosenText'
import styles from './SourceTurn.module.css'
import type { SourceRepairChoice } from './useSourceRepair'

export interface SourceTurnProps {
  turn: TranscriptSegment
  /** Of the recording; empty without one. */
  src: string
  /** Of the interview. */
  lang: string | undefined
  /** The turn that the quotation is from. */
  isSource: boolean
  /** The quotation in its text. */
  span?: StatementSpan
  /** Told which of its words were chosen. */
  onChoose?: (choice: SourceRepairChoice) => void
}

/** In a long answer, the quotation would be screens below its beginning. */
const bringIntoView = (mark: HTMLElement | null) => mark?.scrollIntoView({ block: 'nearest' })

const KEY_HINT = 'Shift with the arrow keys chooses words, and with Option too moves their start.'

/** One turn around a quotation: who said what and when, in words that can be chosen. */
export function SourceTurn({ turn, src, lang, isSource, span, onChoose }: SourceTurnProps) {
  const { id, text, speaker, start, end, line_number } = turn
  const aligned = useMemo(() => alignSegment(turn), [turn])
  const { playhead, playing } = useRecordingTime(src)
  const hasBegun = playing || playhead > 0
  const isHeard = src !== '' && hasBegun && start <= playhead && playhead < end
  const words = useRef<HTMLQuoteElement>(null)

  function choose() {
    const chosen = words.current && chosenText(words.current)
    if (!onChoose || !chosen || chosen.end > text.length) return
    onChoose({ segmentId: id, ...chosen, quote: text.slice(chosen.start, chosen.end) })
  }

  function pressKey(event: KeyboardEvent) {
    if (!event.shiftKey || !/^Arrow(Left|Right)$/.test(event.key) || !words.current) return
    event.preventDefault()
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
        lang={lang}
        // biome-ignore lint/a11y/noNoninteractiveTabindex: its words can be chosen by keyboard.
        tabIndex={0}
        aria-label={text}
        aria-description={onChoose && KEY_HINT}
        className={styles.words}
        onMouseUp={choose}
        onKeyDown={pressKey}
        onKeyUp={({ key }) => key === 'Shift' && choose()}
      >
        {span ? (
          <>
            {text.slice(0, span.start)}
            <mark ref={bringIntoView}>{text.slice(span.start, span.end)}</mark>
            {text.slice(span.end)}
          </>
        ) : (
          text
        )}
        {isHeard && <SpokenInk words={words} src={src} aligned={aligned} />}
      </blockquote>
    </div>
  )
}
