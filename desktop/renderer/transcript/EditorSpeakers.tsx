import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { SpeakerStrip } from '../speakers/SpeakerStrip'
import { speakerLabels } from '../speakers/speakerLabels'
import { flashLine, lineOf } from './flashLine'
import type { LineDesk } from './LineDesk'
import { scrollParent } from './revealAudioPassage'
import { scrollTowards } from './scrollTowards'
import { useSpeakerChanges } from './useSpeakerChanges'

interface EditorSpeakersProps {
  desk: LineDesk
  document: TranscriptDocument
  /** The interview's; can be empty. */
  title: string
  src: string | undefined
  /** The strip would tell their real names. */
  showsPseudonyms: boolean
  /** The speakers were identified once, and have just been. */
  isDiarized: boolean
  isJustIdentified: boolean
  /** None without a recording. */
  onIdentifyAgain: (() => void) | undefined
  onHearing: (on: boolean) => void
  onError: (sentence: string) => void
  onUndo: () => void
}

/** Who speaks in the interview, and what was last done about it. */
export function EditorSpeakers(props: EditorSpeakersProps) {
  const { desk, document, isDiarized } = props
  const { transcript } = desk
  const { rename, notice } = useSpeakerChanges({ ...props, transcript })
  const { segments } = document
  if (props.showsPseudonyms || (!notice && segments.length === 0)) return null
  return (
    <SpeakerStrip
      ref={(strip) => {
        desk.speakers = strip
      }}
      projectId={transcript.projectId}
      transcriptId={transcript.transcriptId}
      segments={segments}
      pseudonym={document.participant_pseudonym}
      title={props.title}
      audioSrc={props.src}
      oneVoice={isDiarized && speakerLabels(segments).length === 1}
      onIdentifyAgain={props.onIdentifyAgain}
      onRename={rename}
      onShowTurn={showTurn}
      onHearing={props.onHearing}
      notice={notice}
    />
  )
}

/** Brings a turn into view, with the focus on who speaks it. */
function showTurn(segmentId: string): void {
  const line = lineOf(segmentId)
  const pane = line && scrollParent(line)
  if (!pane) return
  const { top, height } = line.getBoundingClientRect()
  scrollTowards(pane, top + height / 2 - innerHeight / 2)
  line.querySelector<HTMLElement>('[data-speaker-of]')?.focus({ preventScroll: true })
  flashLine(segmentId)
}
