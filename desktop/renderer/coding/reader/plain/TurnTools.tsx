/*
 * Draws the buttons of one turn: play or pause, then noting or coding, and voice marking where the
 * host has that layer. Which of them appear follows from the flags handed down by the turn and
 * from the host's purpose. The presses act on the pane, through its player or the functions that
 * choose a passage.
 */
import type { MouseEvent } from 'react'
import type { TranscriptSegment } from '../../../../shared/transcript/transcriptDocument'
import buttons from '../../../frame/controls/buttons.module.css'
import { firstClick } from '../../../frame/firstClick'
import { markVoiceIn, noteTurn, openCoding } from '../choosePassage'
import { allOf, type ReaderPane } from '../ReaderPane'
import styles from './TurnTools.module.css'

interface TurnToolsProps {
  pane: ReaderPane
  turn: TranscriptSegment
  isTimed: boolean
  isPlaying: boolean
  /** Words of this turn are chosen. */
  isChosen: boolean
  /** Notes are written beside the text, not codes. */
  isNoting: boolean
  /**
   * The words of the turn have the same value, so both enter and leave the tab order together.
   */
  tabIndex: number
}

/** What can be done with a whole turn. Tab comes to it after the words. */
export function TurnTools(props: TurnToolsProps) {
  const { pane, turn, isTimed, isPlaying, isChosen, isNoting, tabIndex } = props
  const { purpose, voiceLayer } = pane.host
  // A name replaces the label for screen readers. Left out, it sets no aria-label, and the label
  // itself is read.
  const tool = (label: string, run: (event: MouseEvent) => void, name?: string) => (
    <button
      type="button"
      tabIndex={tabIndex}
      aria-label={name}
      className={buttons.quiet}
      onClick={run}
    >
      {label}
    </button>
  )
  return (
    <div className={styles.tools}>
      {isTimed &&
        (isPlaying
          ? tool('Pause', () => pane.player?.pause(), 'Pause passage')
          : tool('Play', () => pane.player?.seekTo(turn.start), 'Play passage'))}
      {isNoting
        ? tool(
            isChosen ? 'Add observation' : 'Note passage',
            firstClick(() => noteTurn(pane, turn)),
          )
        : tool(purpose === 'passage' ? 'Mark passage' : 'Code passage', () =>
            openCoding(pane, allOf(turn)),
          )}
      {voiceLayer && !isNoting && tool('Mark voice', () => markVoiceIn(pane, turn))}
    </div>
  )
}
