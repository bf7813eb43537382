import { useRef, useState, useSyncExternalStore } from 'react'
import { ANALYSIS_FOLDER_LABELS } from '../../shared/notes/analysisFolders'
import { formatTimestamp } from '../../shared/plain/formatTimestamp'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { Annotator } from '../annotator/Annotator'
import type { AnnotatorTarget, PassageSource } from '../annotator/AnnotatorTarget'
import { friendlyError } from '../frame/errorWords'
import { letGoOfWords } from '../frame/letGoOfWords'
import { sendToNote } from '../notes/noteSaves'
import { useNotes } from '../study/useStored'
import { useWhoSays } from '../study/useWhoSays'
import type { LineDesk } from './LineDesk'
import { SelectionToolbar } from './SelectionToolbar'
import { type NoteChoice, SendPanel } from './SendPanel'
import { transcriptSaves } from './transcriptSaves'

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
  quoteStart: number
  quoteEnd: number
  x: number
  y: number
}

/** Pixels from the point where words were chosen to the foot of their line: they stay in sight above what opens. */
const BELOW_THE_LINE = 8

const highlightIn = (field: Element | null): string =>
  field instanceof HTMLTextAreaElement ? `${field.selectionStart}-${field.selectionEnd}` : ''

/** What can be done with words that are chosen in a line. */
export function PassageTools({ desk, source, showIpa, onNotice, onError }: PassageToolsProps) {
  const choice = useSyncExternalStore(desk.words.subscribe, desk.words.get)
  const segment = choice && desk.transcript.getTurn(choice.segmentId)
  const quote = segment?.text.slice(choice?.start, choice?.end).trim() ?? ''
  const [target, setTarget] = useState<AnnotatorTarget>()
  const [passage, setPassage] = useState<Passage>()

  /** In which the words were chosen, and how they are highlighted there. */
  const field = useRef<Element>(null)
  const highlighted = useRef('')
  const act =
    (run: (passage: Passage) => void, isAllSaid = false) =>
    async () => {
      field.current = document.activeElement
      highlighted.current = highlightIn(field.current)
      // One may write on at once.
      if (isAllSaid) letGoOfWords(field.current)
      desk.words.drop()
      onNotice('')
      if (!choice || !segment) return
      // What was typed before is stored before, so that undo takes the two back in their order.
      await transcriptSaves.flush(desk.transcript.saveKey)
      const { start: quoteStart, end: quoteEnd, x, y } = choice
      run({ segment, quote, quoteStart, quoteEnd, x, y: y + BELOW_THE_LINE })
    }
  function tellSaved(words: string) {
    // Others may be highlighted by now.
    if (highlightIn(field.current) === highlighted.current) letGoOfWords(field.current)
    onNotice(words)
  }
  const annotate = (at: Passage) => setTarget({ ...at, wholeTurn: true })
  const save = (at: Passage) => setTarget({ ...at, action: 'quote_bank' })

  return (
    <>
      {choice && quote && (
        <SelectionToolbar
          key={choice.segmentId}
          x={choice.x}
          y={choice.y}
          actions={[
            { icon: 'tag', label: 'Annotate', run: act(annotate) },
            { icon: 'send', label: 'Analysis note', run: act(setPassage) },
            { icon: 'quote', label: 'Save quotation', run: act(save, true) },
          ]}
          onLeave={() => desk.words.drop()}
        />
      )}
      <Annotator
        {...source}
        showIpa={showIpa}
        target={target}
        interview={desk.transcript}
        onClose={() => setTarget(undefined)}
        onNotice={(words, _isUndoable, repeat) => {
          tellSaved(words)
          void desk.transcript.keepStoredStep({ repeat })
        }}
        onSegmentNote={(segmentId, field, text) => desk.appendSegmentNote(segmentId, field, text)}
      />
      <SendPassage
        passage={passage}
        source={source}
        onClose={() => {
          letGoOfWords(field.current)
          setPassage(undefined)
        }}
        onNotice={(words) => {
          tellSaved(words)
          desk.transcript.keepFinalStep(
            'The passage stays in its note, until you delete it there. Undo again for what was done before.',
          )
        }}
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
  const { projectId } = source
  const [note, setNote] = useState<NoteChoice>({ folder: 'codes', title: '' })
  // Without the list a title can still be typed.
  const { notes = [] } = useNotes(projectId).value ?? {}
  const whoSays = useWhoSays(projectId)
  if (!passage) return null
  const { segment, quote, x, y } = passage
  const time = formatTimestamp(segment.start)
  const { transcriptId: transcript_id, transcriptTitle: transcript_title } = source
  const who = whoSays({ speaker: segment.speaker, transcript_id, transcript_title })

  async function send() {
    onError('')
    try {
      await sendToNote(projectId, {
        folder: note.folder,
        note_title: note.title,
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
      place={[who, `L${segment.line_number}`, time].join(' · ')}
      note={note}
      onChange={setNote}
      names={notes.filter(({ folder }) => folder === note.folder).map(({ name }) => name)}
      onSend={send}
      onClose={onClose}
    />
  )
}
