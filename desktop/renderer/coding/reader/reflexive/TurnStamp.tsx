/*
 * Shows a turn's start time on a button that seeks the pane's player to that start, or pauses it
 * while the turn plays; without a player a press does nothing.
 */
import { formatTimestamp } from '../../../../shared/plain/formatTimestamp'
import type { TranscriptSegment } from '../../../../shared/transcript/transcriptDocument'
import { Icon } from '../../../frame/controls/Icon'
import type { ReaderPane } from '../ReaderPane'

interface TurnStampProps {
  pane: ReaderPane
  turn: TranscriptSegment
  /**
   * Label, icon and action switch on this together, so a press never seeks while it offers a
   * pause.
   */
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
    <Icon name={isPlaying ? 'pause' : 'play'} size={11} /> {formatTimestamp(turn.start)}
  </button>
)
