/*
 * Shows a statement's quotation in a dialog among the turns around it, with its audio, its notes
 * and the means to link it anew. The request, the annotations and whatever the repair has just
 * relinked are resolved into one context, and the parts of the dialog draw from that. A choice of
 * words made in the surrounding turns, or in the panel for adrift quotations, goes to the same
 * repair, whose confirmation stands at the foot of the dialog. What was relinked flows back into
 * the context, so the new quotation appears without reopening.
 */
import { type ReactNode, useId, useLayoutEffect, useMemo, useRef, useState } from 'react'
import type { Annotation } from '../../shared/coding/annotations'
import type { Code } from '../../shared/coding/codes'
import type { NamedInterview } from '../../shared/study/projectRecords'
import { recordingSource } from '../audio/recordingSource'
import buttons from '../frame/controls/buttons.module.css'
import { Notice } from '../frame/controls/Notice'
import text from '../frame/controls/text.module.css'
import { useFocusReturn } from '../frame/dialogs/useFocusReturn'
import { Veil } from '../frame/dialogs/Veil'
import { useSteadyFocus } from '../frame/useSteadyFocus'
import { interviewLanguage } from '../study/languageOf'
import { whoSaysIn } from '../study/whoSaysIn'
import { readingStyle } from '../transcript/readingTypography'
import { AdriftQuotation } from './AdriftQuotation'
import styles from './CaseEvidence.module.css'
import { RemoveThemeLink } from './RemoveThemeLink'
import { RepairChoice } from './RepairChoice'
import { SourceAudio, useSilence } from './SourceAudio'
import { SourceNotes } from './SourceNotes'
import { SourceTurn, type SourceTurnProps } from './SourceTurn'
import {
  type SourceContext,
  type SourceContextRequest,
  sourceContext,
  timingNote,
} from './sourceContext'
import { useSourceRepair } from './useSourceRepair'

interface CaseEvidenceProps {
  projectId: string
  interviews: readonly NamedInterview[]
  source: SourceContextRequest
  annotations: readonly Annotation[]
  /** Whose passages the timeline shows, beside the statements. */
  codes?: readonly Code[]
  /**
   * Called for every way out: the button, Escape, a press beside the dialog, and leaving for the
   * transcript.
   */
  close: () => void
  openTranscript: (transcriptId: string, line: number, annotationId?: string) => void
  /** Told once something was stored. Without it, a statement can't leave its theme here. */
  changed?: () => void
}

/** Where a quotation comes from: its words among those around it, to be heard, and linked anew if they have changed. */
export function CaseEvidence(props: CaseEvidenceProps) {
  const { projectId, interviews, source, annotations, codes, close, openTranscript, changed } =
    props
  const { transcriptId, audioId, statement } = source
  // Has to come before the context, which is worked out from what the repair relinked.
  const repair = useSourceRepair(projectId, source, changed)
  const context = useMemo(
    () => sourceContext(source, annotations, repair.relinked),
    [source, annotations, repair.relinked],
  )
  // The span decides what is shown of the quotation. With a turn and a span, the words are cut out
  // of the current text; with an annotation but no span, the saved words are shown as adrift. A
  // turn may exist without a span, when it was found but the words in it were not.
  const { annotation, turn, playback } = context
  const span = playback?.span
  // An empty source stands for an interview without linked audio, and the silence below depends on
  // it.
  const src = audioId ? recordingSource(projectId, audioId) : ''
  const note = timingNote(context)
  // If the turn is gone there is no speaker to go by, so the name has to come from the interview
  // alone.
  const who = whoSaysIn(interviews, { speaker: turn?.speaker ?? '', transcript_id: transcriptId })
  const lang = interviewLanguage(projectId, transcriptId)
  // Without a recording of its own, the dialog must not leave another interview playing behind it,
  // where it could be taken for this one.
  useSilence(!src)

  function openInterview() {
    // The dialog is asked to close first, so that it doesn't stay over the transcript that opens
    // next.
    close()
    // The current line of the turn goes before the saved one, which may be out of date if the
    // interview was edited. The saved line serves when no turn was found.
    openTranscript(transcriptId, turn?.line_number ?? statement.line, statement.annotation_id)
  }

  return (
    <SourceDialog name={who} close={close}>
      <div className={styles.body}>
        {statement.text && <h3 className={styles.statement}>{statement.text}</h3>}
        <SourceAudio source={source} src={src} context={context} {...{ annotations, codes }}>
          <button type="button" className={buttons.button} onClick={openInterview}>
            Show in transcript
          </button>
        </SourceAudio>
        {note && <Notice tone="warn">{note}</Notice>}
        {annotation && !span && (
          <AdriftQuotation annotation={annotation} turn={turn} repair={repair} />
        )}
        {turn && span && (
          <blockquote lang={lang} aria-label="Selected quotation" className={styles.quotation}>
            “{turn.text.slice(span.start, span.end)}”
          </blockquote>
        )}
        <RemoveThemeLink {...props} />
        <Surroundings
          lang={lang}
          context={context}
          src={src}
          onChoose={annotation && repair.choose}
        />
        <SourceNotes source={source} turn={turn} annotations={annotations} />
      </div>
      {annotation && <RepairChoice annotation={annotation} repair={repair} />}
    </SourceDialog>
  )
}

/**
 * These three are passed unchanged to each turn, so their types are taken from there and can't
 * drift apart.
 */
interface SurroundingsProps extends Pick<SourceTurnProps, 'src' | 'lang' | 'onChoose'> {
  context: SourceContext
}

/** What was said before and after, and the words themselves in between. */
function Surroundings({ context, ...shared }: SurroundingsProps) {
  const { turn, around, playback } = context
  // Without a turn there is no middle to gather neighbours around, and the researcher is sent to
  // the transcript instead.
  if (!turn) {
    return (
      <Notice tone="danger">
        This source passage is no longer available. Open the transcript to review the link.
      </Notice>
    )
  }
  // The source is told by identity, not by its words, so a neighbour that says the same is not
  // marked. This needs the context to put the very same turn object among those around it.
  return around.map((each) => (
    <SourceTurn
      {...shared}
      key={each.id}
      turn={each}
      isSource={each === turn}
      span={each === turn ? playback?.span : undefined}
    />
  ))
}

interface SourceDialogProps {
  /** Whose words they are. */
  name: string
  close: () => void
  children: ReactNode
}

/**
 * The frame of the dialog: it takes the focus when it opens, closes by button, Escape or a press
 * beside it, and is named by its heading for assistive technology.
 */
function SourceDialog({ name, close, children }: SourceDialogProps) {
  const steady = useSteadyFocus<HTMLDivElement>('first')
  const closeButton = useRef<HTMLButtonElement>(null)
  const id = useId()
  // The function itself is passed, so React calls it once when the dialog opens. The typography
  // then stays the same until it is closed.
  const [readingType] = useState(readingStyle)
  useFocusReturn(steady.ref)
  // Runs before the browser paints, so the focus is in the dialog from its first frame.
  useLayoutEffect(() => closeButton.current?.focus(), [])
  return (
    <Veil onPressBeside={close} onEscape={close}>
      <div
        {...steady}
        role="dialog"
        aria-modal="true"
        aria-labelledby={id}
        tabIndex={-1}
        className={styles.dialog}
        style={readingType}
      >
        <header className={styles.head}>
          <div>
            <p className={text.small}>Source context</p>
            <h2 id={id}>{name} · source context</h2>
          </div>
          <button
            ref={closeButton}
            type="button"
            aria-label="Close source context"
            className={buttons.quiet}
            onClick={close}
          >
            Close
          </button>
        </header>
        {children}
      </div>
    </Veil>
  )
}
