/*
 * Draws one turn as a row: speaker and time, the words with their marks, and the tools for the
 * turn. What is chosen or heard in it comes from the pane through useTurn, while passages and
 * codes come from the list as props, so that memo can skip the turns whose props stay the same.
 * While the turn is heard, the spoken ink works on the same paragraph and writes the passage it
 * has reached back to the pane.
 */
import { memo, useId, useLayoutEffect, useRef } from 'react'
import type { Code } from '../../../../shared/coding/codes'
import type { TurnPassage } from '../../../../shared/coding/turnPassages'
import { formatTimestamp } from '../../../../shared/plain/formatTimestamp'
import { alignSegment } from '../../../../shared/transcript/alignSegment'
import type { TranscriptSegment } from '../../../../shared/transcript/transcriptDocument'
import { hasPassageTiming } from '../../../audio/hasPassageTiming'
import { interviewLanguage } from '../../../study/languageOf'
import { highlight } from '../../../transcript/highlight'
import { SpokenInk } from '../../../transcript/SpokenInk'
import type { ReaderPane } from '../ReaderPane'
import { KEY_HINT } from '../ReadingArea'
import { TurnRow } from '../TurnRow'
import { pressTurnKey } from '../turnKeys'
import { useTurn } from '../useReader'
import { PlainMarks } from './PlainMarks'
import styles from './PlainTurn.module.css'
import { TurnTools } from './TurnTools'

interface PlainTurnProps {
  pane: ReaderPane
  turn: TranscriptSegment
  src: string | undefined
  /**
   * A passage without a span still goes to the marks, but is left out of the spans that are
   * followed while the turn is heard.
   */
  passages: readonly TurnPassage[] | undefined
  /** None where nothing is marked. */
  codes: readonly Code[] | undefined
  /** Notes are written beside the text, not codes. */
  isNoting: boolean
}

/**
 * One array shared by all turns without marks. A literal in its place would be a new array at each
 * drawing, and the marks would be given changed props for nothing.
 */
const NONE: readonly never[] = []

/** One turn: who speaks, what was said and what is marked in it. */
export const PlainTurn = memo(function PlainTurn(props: PlainTurnProps) {
  const { pane, turn, src, passages = NONE, codes = NONE, isNoting } = props
  const { chosen, isHeard, isPlaying, tabIndex } = useTurn(pane, turn)
  const words = useRef<HTMLParagraphElement>(null)
  // Joined with the key hint below, so that the words are described by their speaker line as well
  // as by the keys.
  const who = useId()
  // Without a dependency list this runs after every drawing, since a drawing may replace the text
  // nodes the mark was laid on. As a layout effect it does so before the screen is painted. What
  // highlight returns serves as the cleanup before the next run.
  useLayoutEffect(() => {
    // The selection itself goes with the focus, to where the words are named.
    if (chosen && words.current) return highlight('chosen', words.current, chosen)
  })
  // Both a recording and timings are needed. Without either, the time beside the speaker and the
  // button to play go.
  const isTimed = src !== undefined && hasPassageTiming(turn)
  return (
    <TurnRow
      pane={pane}
      turn={turn}
      isChosen={chosen !== undefined}
      isPlaying={isPlaying}
      className={styles.turn}
    >
      <p id={who} className={styles.who}>
        {[turn.speaker, isTimed && formatTimestamp(turn.start)].filter(Boolean).join(' · ')}
      </p>
      <p
        ref={words}
        data-turn-words={turn.id}
        lang={interviewLanguage(pane.host.project.id, pane.host.caseId)}
        tabIndex={tabIndex}
        aria-describedby={`${who} ${KEY_HINT}`}
        className={styles.words}
        onKeyDown={(event) => pressTurnKey(pane, turn, event)}
      >
        <PlainMarks
          pane={pane}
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
      <TurnTools
        pane={pane}
        turn={turn}
        isTimed={isTimed}
        isPlaying={isPlaying}
        isChosen={chosen !== undefined}
        isNoting={isNoting}
        tabIndex={tabIndex}
      />
    </TurnRow>
  )
})
