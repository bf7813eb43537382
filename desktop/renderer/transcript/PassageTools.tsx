import { useState, useSyncExternalStore } from 'react'
import { ANALYSIS_FOLDER_LABELS } from '../../shared/notes/analysisFolders'
import { formatTimestamp } from '../../shared/plain/formatTimestamp'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { Annotator } from '../annotator/Annotator'
import type { AnnotatorTarget, PassageSource } from '../annotator/AnnotatorTarget'
import { api } from '../frame/api'
import { friendlyError } from '../frame/errorWords'
import { useNotes } from '../study/useStored'
import type { LineDesk } from './LineDesk'
import { SelectionToolbar } from './SelectionToolbar'
import { type NoteChoice, SendPanel } from './SendPanel'

interface PassageToolsProps {
  desk: LineDesk
  source: PassageSource
  showIpa: boolean
  /** Says what was done. */
  onNotice: (words: string) => void
  /** Says what went wrong; empty when something new is tried. */
  onError: (sentence: string) => void
}

/** Words on their way to a note, from a point of the window. */
interface Passage {
  segment: TranscriptSegment
  quote: string
  x: number
  y: number
}

/** What can be done with words that are chosen in a line. */
export function PassageTools({ desk, source, showIpa, onNotice, onError }: PassageToolsProps) {
  const choice = useSyncExternalStore(desk.words.subscribe, desk.words.get)
  const segment = choice && desk.transcript.getTurn(choice.segmentId)
  const chosen = segment?.text.slice(choice?.start, choice?.end) ?? ''
  const quote = chosen.trim()
  const [target, setTarget] = useState<AnnotatorTarget>()
  const [passage, setPassage] = useState<Passage>()

  const act = (run: (at: Passage) => void) => () => {
    desk.words.drop()
    onNotice('')
    if (choice && segment) run({ segment, quote, x: choice.x, y: choice.y })
  }
  /** The place of the quotation itself, without the blanks chosen around it. */
  const quoteStart = (choice?.start ?? 0) + chosen.length - chosen.trimStart().length
  const save = (at: Passage) =>
    setTarget({ ...at, quoteStart, quoteEnd: quoteStart + quote.length, action: 'quote_bank' })

  return (
    <>
      {choice && quote && (
        <SelectionToolbar
          key={choice.segmentId}
          x={choice.x}
          y={choice.y}
          actions={[
            { icon: 'tag', label: 'Annotate', run: act(setTarget) },
            { icon: 'send', label: 'Analysis note', run: act(setPassage) },
            { icon: 'quote', label: 'Save quotation', run: act(save) },
          ]}
          onLeave={() => desk.words.drop()}
        />
      )}
      <Annotator
        {...source}
        showIpa={showIpa}
        target={target}
        onClose={() => setTarget(undefined)}
        onNotice={onNotice}
        onSegmentNote={(segmentId, field, text) => desk.appendSegmentNote(segmentId, field, text)}
      />
      <SendPassage
        passage={passage}
        source={source}
        onClose={() => setPassage(undefined)}
        onNotice={onNotice}
        onError={onError}
      />
    </>
  )
}

interface SendPassageProps extends Pick<PassageToolsProps, 'source' | 'onNotice' | 'onError'> {
  passage: Passage | undefined
  onClose: () => void
}

/** Keeps the note that was chosen last for the next passage. */
function SendPassage({ passage, source, onClose, onNotice, onError }: SendPassageProps) {
  const { projectId, participant } = source
  const [note, setNote] = useState<NoteChoice>({ folder: 'codes', title: '' })
  // Without the list a title can still be typed.
  const { notes = [] } = useNotes(projectId).value ?? {}
  if (!passage) return null
  const { segment, quote, x, y } = passage
  const time = formatTimestamp(segment.start)

  async function send() {
    onError('')
    try {
      await api.analysis.addExtract(projectId, {
        folder: note.folder,
        note_title: note.title,
        participant_pseudonym: participant,
        line_number: segment.line_number,
        timestamp: time,
        speaker: segment.speaker,
        text: quote,
        source: source.source,
      })
    } catch (failure) {
      onError(friendlyError(failure))
      return
    }
    const folder = ANALYSIS_FOLDER_LABELS[note.folder]
    onNotice(`Passage added to ${folder} → "${note.title.trim()}".`)
    onClose()
  }

  return (
    <SendPanel
      x={x}
      y={y}
      quote={quote}
      place={[participant || 'Participant', segment.speaker, `L${segment.line_number}`, time].join(
        ' · ',
      )}
      note={note}
      onChange={setNote}
      names={notes.filter(({ folder }) => folder === note.folder).map(({ name }) => name)}
      onSend={send}
      onClose={onClose}
    />
  )
}
