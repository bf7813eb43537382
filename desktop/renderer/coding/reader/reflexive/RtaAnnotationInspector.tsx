/*
 * Lists the passages and notes of one turn in the side panel, including those whose words can no
 * longer be found in the text. Passages come from the stored material by the turn's id, notes from
 * `rta` by their segment. Picking a passage here sets it in the pane, from where the text learns
 * what to make stand out. Removing a code goes through `takeCodeOff`, so the list changes when the
 * material does.
 */
import { useEffect, useRef } from 'react'
import type { TurnPassage } from '../../../../shared/coding/turnPassages'
import { countOf } from '../../../../shared/plain/countOf'
import type { TranscriptSegment } from '../../../../shared/transcript/transcriptDocument'
import { hasPassageTiming } from '../../../audio/hasPassageTiming'
import buttons from '../../../frame/controls/buttons.module.css'
import text from '../../../frame/controls/text.module.css'
import { useSteadyFocus } from '../../../frame/useSteadyFocus'
import { languageOf } from '../../../study/languageOf'
import { recordIn } from '../../../study/recordIn'
import { CodeDot } from '../../CodeDot'
import { takeCodeOff } from '../codingActions'
import { revealPassage } from '../goTo'
import type { ReadingNote } from '../ReaderHost'
import { showNote } from '../readingNotes'
import { SourceLinkNote } from '../SourceLinkNote'
import { closeInspection } from '../sidePanel'
import { useReader } from '../useReader'
import styles from './RtaAnnotationInspector.module.css'
import type { RtaProps } from './RtaProps'

/**
 * Typed as `never`, so that it can take the place of a list of anything.
 */
const NONE: readonly never[] = []

/** All that lies on one turn, also what its words no longer show. */
export function RtaAnnotationInspector({
  turn,
  ...reader
}: RtaProps & { turn: TranscriptSegment }) {
  const { pane, material, rta } = reader
  const passages = material.byTurn[turn.id] ?? NONE
  // Taken by turn and not by place, so a note without a span is listed as well.
  const notes = rta.notes.filter(({ segmentId }) => segmentId === turn.id)
  // A code on several passages counts once: passages with “loss” and “home” and with “loss” alone
  // make 2 codes on 2 passages. The number of passages is told only from two on, and that of notes
  // only if there are some.
  const codeCount = new Set(passages.flatMap(({ extract }) => extract.code_ids)).size
  const title = passages.length === 1 ? 'Codes on this passage' : 'Codes in this turn'
  const steady = useSteadyFocus<HTMLElement>()
  const close = useRef<HTMLButtonElement>(null)
  // Whoever opens this with the keyboard goes on from here. The focus is set once, on opening, and
  // without scrolling, so the panel does not jump.
  useEffect(() => close.current?.focus({ preventScroll: true }), [])
  return (
    <section aria-label={title} className={styles.inspector} {...steady}>
      <header>
        <h2>{title}</h2>
        <button
          ref={close}
          type="button"
          className={buttons.quiet}
          onClick={() => closeInspection(pane)}
        >
          Close
        </button>
      </header>
      <p className={text.small}>
        {[
          countOf(codeCount, 'code'),
          passages.length > 1 && countOf(passages.length, 'passage'),
          notes.length > 0 && countOf(notes.length, 'note'),
        ]
          .filter(Boolean)
          .join(' · ')}
      </p>
      {passages.map((passage) => (
        <Inspected key={passage.extract.id} {...reader} turn={turn} {...passage} />
      ))}
      {notes.map((note) => (
        <InspectedNote key={note.id} note={note} onOpen={() => showNote(pane, note.id)} />
      ))}
    </section>
  )
}

/**
 * `TurnPassage` brings the extract and its span, which is missing when the quote has no place in
 * the turn.
 */
type InspectedProps = RtaProps & TurnPassage & { turn: TranscriptSegment }

/** A passage with its codes. The one that is picked stands out in the text. */
function Inspected({ pane, host, material, rta, look, turn, extract, span }: InspectedProps) {
  const { id, quote, memo, code_ids } = extract
  // Picking also empties `inspectedNote`, since an inspected note would go before the picked
  // passage in the text.
  const isPicked = useReader(pane, (state) => state.picked === id)
  // Codes that the filter hides in the text are still listed here, with a remark. Filtering by
  // “loss”, a passage with “loss” and “home” gets it beside “home”.
  const filter = useReader(pane, (state) => state.filter)
  // Decides both the words on the source button and what it does. A playable passage is opened by
  // the host, with its sound. One that cannot be played is shown in the text, unless it has no
  // span: then there is no place to lead to, and the host opens it too. Without a span the button
  // is there even before the passage is picked.
  const canPlay = material.src !== undefined && hasPassageTiming(turn)
  return (
    <article className={styles.passage}>
      <button
        type="button"
        lang={languageOf(extract)}
        aria-description="Show passage"
        aria-pressed={isPicked}
        className={styles.quote}
        onClick={() => pane.set({ picked: id, inspectedNote: '' })}
      >
        “{quote}”
      </button>
      {memo.trim() && <p className={styles.memo}>{memo}</p>}
      <ul>
        {code_ids.map((codeId) => {
          // A code can be missing from the material while the passage still names it. It can be
          // removed all the same, because the buttons go by its id.
          const name = recordIn(material.codes, codeId)?.name ?? 'Unavailable code'
          return (
            <li key={codeId}>
              <CodeDot colour={look.tones.ofCode(codeId)} />
              <span className={styles.name}>
                {name}
                {filter && filter !== codeId && <small>Hidden by filter</small>}
              </span>
              <button
                type="button"
                aria-label={`Open ${name}`}
                onClick={() => rta.openCollection(codeId)}
              >
                Open
              </button>
              <button
                type="button"
                aria-label={`Remove ${name} from this passage`}
                onClick={() => takeCodeOff(pane, id, codeId)}
              >
                Remove
              </button>
            </li>
          )
        })}
      </ul>
      {!span && <SourceLinkNote />}
      {(isPicked || !span) && (
        <button
          type="button"
          className={styles.source}
          onClick={() =>
            canPlay || !span ? host.openSource(extract) : revealPassage(pane, extract)
          }
        >
          {canPlay ? 'Read and play source' : 'Show in transcript'}
        </button>
      )}
    </article>
  )
}

const InspectedNote = ({ note, onOpen }: { note: ReadingNote; onOpen: () => void }) => {
  const words = note.text.trim() || 'Unwritten note'
  return (
    <button
      type="button"
      aria-label={`Open reading note: ${words}`}
      className={styles.note}
      onClick={onOpen}
    >
      <small>Your note</small>
      {note.quote && <q>{note.quote}</q>}
      <span>{words}</span>
    </button>
  )
}
