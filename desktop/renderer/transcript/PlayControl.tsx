import { formatTimestamp } from '../../shared/plain/formatTimestamp'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import type { LineDesk, TurnState } from './LineDesk'
import styles from './TurnLine.module.css'

interface PlayControlProps {
  desk: LineDesk
  turn: TranscriptSegment
  state: TurnState
  /** Somebody is at the line. */
  isNear: boolean
}

/** When a turn begins, and the way to hear it. */
export function PlayControl({ desk, turn, state, isNear }: PlayControlProps) {
  const { isCurrent, isPlaying, isEditing } = state
  const isHeard = isCurrent && isPlaying
  const time = formatTimestamp(turn.start)
  const place = isEditing ? 'the word at the cursor' : time
  return (
    <button
      type="button"
      className={styles.play}
      aria-label={isHeard ? 'Pause' : `Play the audio from ${place}`}
      title={isNear ? (isHeard ? 'Pause' : `Play from ${place}`) : undefined}
      // Whoever listens while writing goes on writing.
      onMouseDown={(event) => event.preventDefault()}
      onClick={() => desk.play(turn, state)}
    >
      {time}
    </button>
  )
}
