import type { DragEvent, ReactNode } from 'react'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { isLong } from '../../transcript/lineGroups'
import { CODES_DRAG, codeDropped } from './codingActions'
import { isListed } from './listedTurns'
import type { ReaderPane } from './ReaderPane'
import { useReader } from './useReader'

interface TurnRowProps {
  pane: ReaderPane
  turn: TranscriptSegment
  isChosen: boolean
  isPlaying: boolean
  className: string | undefined
  /** Who speaks, where that matters to the stylesheet. */
  'data-voice'?: 'interviewer' | 'participant'
  children: ReactNode
}

/** The row of one turn. It comes and goes with what is looked for, without drawing its text. */
export function TurnRow({ pane, turn, isChosen, isPlaying, ...row }: TurnRowProps) {
  const isShown = useReader(pane, () => isListed(pane, turn))
  const takes = ({ dataTransfer }: DragEvent) =>
    pane.host.mode !== 'familiarise' && dataTransfer.types.includes(CODES_DRAG)
  return (
    <article
      data-source-segment={turn.id}
      data-selected-passage={isChosen || undefined}
      data-playback-active={isPlaying || undefined}
      data-long={isLong(turn) || undefined}
      hidden={!isShown}
      onDragOver={(event) => takes(event) && event.preventDefault()}
      onDrop={(event) => {
        if (!takes(event)) return
        event.preventDefault()
        codeDropped(pane, turn, event.dataTransfer.getData(CODES_DRAG))
      }}
      {...row}
    />
  )
}
