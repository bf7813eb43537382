import { formatTimestamp } from '../../../shared/plain/formatTimestamp'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import type { ReaderPane } from './ReaderPane'
import styles from './RtaTurn.module.css'

interface TurnStampProps {
  pane: ReaderPane
  turn: TranscriptSegment
  isPlaying: boolean
  tabIndex: number
}

/** When a turn begins, and the way to hear it. */
export const TurnStamp = ({ pane, turn, isPlaying, tabIndex }: TurnStampProps) => (
  <button
    type="button"
    tabIndex={tabIndex}
    aria-label={isPlaying ? 'Pause passage' : 'Play passage'}
    title={isPlaying ? 'Pause' : 'Play from here'}
    onClick={() => (isPlaying ? pane.player?.pause() : pane.player?.seekTo(turn.start))}
  >
    <span aria-hidden="true" className={styles.sign}>
      {isPlaying ? '❚❚' : '▸'}
    </span>{' '}
    {formatTimestamp(turn.start)}
  </button>
)
