import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import buttons from '../../frame/controls/buttons.module.css'
import { chooseTurn, noteTurn } from './choosePassage'
import type { ReaderPane } from './ReaderPane'

interface TurnToolsProps {
  pane: ReaderPane
  turn: TranscriptSegment
  isTimed: boolean
  isPlaying: boolean
  /** Words of this turn are chosen. */
  isChosen: boolean
  /** Notes are written beside the text, not codes. */
  isNoting: boolean
}

/** What can be done with a whole turn. */
export function TurnTools(props: TurnToolsProps) {
  const { pane, turn, isTimed, isPlaying, isChosen, isNoting } = props
  const { purpose, voiceLayer } = pane.host
  const tool = (label: string, run: () => void, name?: string) => (
    <button type="button" aria-label={name} className={buttons.quiet} onClick={run}>
      {label}
    </button>
  )
  return (
    <>
      {isTimed &&
        (isPlaying
          ? tool('Pause', () => pane.player?.pause(), 'Pause passage')
          : tool('Play', () => pane.player?.seekTo(turn.start), 'Play passage'))}
      {isNoting
        ? tool(isChosen ? 'Add observation' : 'Note passage', () => noteTurn(pane, turn))
        : tool(purpose === 'passage' ? 'Mark passage' : 'Code passage', () =>
            chooseTurn(pane, turn),
          )}
      {voiceLayer && !isNoting && tool('Mark voice', () => chooseTurn(pane, turn, true))}
    </>
  )
}
