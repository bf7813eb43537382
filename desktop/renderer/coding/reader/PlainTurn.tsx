import { memo, useLayoutEffect, useRef } from 'react'
import type { Code } from '../../../shared/coding/codes'
import type { TurnPassage } from '../../../shared/coding/turnPassages'
import { formatTimestamp } from '../../../shared/plain/formatTimestamp'
import { alignSegment } from '../../../shared/transcript/alignSegment'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { hasPassageTiming } from '../../audio/hasPassageTiming'
import { highlight } from '../../transcript/highlight'
import { SpokenInk } from '../../transcript/SpokenInk'
import { PlainMarks, type PointedPassages } from './PlainMarks'
import styles from './PlainTurn.module.css'
import type { ChosenPassage, ReaderPane } from './ReaderPane'
import { TurnTools } from './TurnTools'
import { pressTurnKey } from './turnKeys'

interface PlainTurnProps extends PointedPassages {
  pane: ReaderPane
  turn: TranscriptSegment
  src: string | undefined
  passages: readonly TurnPassage[] | undefined
  /** None where nothing is marked. */
  codes: readonly Code[] | undefined
  /** Words of this turn. */
  chosen: ChosenPassage | undefined
  /** Notes are written beside the text, not codes. */
  isNoting: boolean
  isHidden: boolean
  /** At the playhead. */
  isHeard: boolean
  isPlaying: boolean
  /** Tab leads to it. */
  isHere: boolean
}

/** One turn: who speaks, what was said and what is marked in it. */
export const PlainTurn = memo(function PlainTurn(props: PlainTurnProps) {
  const { pane, turn, src, passages = [], codes = [], chosen, isHidden, isHeard, isPlaying } = props
  const words = useRef<HTMLParagraphElement>(null)
  useLayoutEffect(() => {
    // The selection itself goes with the focus, to where the words are named.
    if (chosen && words.current) return highlight('chosen', words.current, chosen)
  })
  const tabIndex = props.isHere ? 0 : -1
  const isTimed = src !== undefined && hasPassageTiming(turn)
  return (
    <article
      data-source-segment={turn.id}
      data-selected-passage={chosen && ''}
      data-playback-active={isPlaying || undefined}
      hidden={isHidden}
      className={styles.turn}
    >
      <header className={styles.who}>
        <span>
          {turn.speaker}
          {isTimed && ` · ${formatTimestamp(turn.start)}`}
        </span>
        <TurnTools
          pane={pane}
          turn={turn}
          isTimed={isTimed}
          isPlaying={isPlaying}
          isChosen={chosen !== undefined}
          isNoting={props.isNoting}
          tabIndex={tabIndex}
        />
      </header>
      <p
        ref={words}
        data-turn-words={turn.id}
        tabIndex={tabIndex}
        className={styles.words}
        onKeyDown={(event) => pressTurnKey(pane, turn, event)}
      >
        <PlainMarks
          {...props}
          tabIndex={tabIndex}
          text={turn.text}
          passages={passages}
          codes={codes}
        />
        {isHeard && src && (
          <SpokenInk
            words={words}
            src={src}
            aligned={alignSegment(turn)}
            spans={passages.flatMap(({ extract: { id }, span }) => (span ? { id, ...span } : []))}
            onLive={(id = '') => pane.set({ spoken: id })}
          />
        )}
      </p>
    </article>
  )
})
