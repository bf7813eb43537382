/*
 * Shows one passage with its speaker, its quotation and the buttons that the mode allows. Plain
 * has no judgements, quote adds quoting, theme adds the two marks and a note, and study adds
 * linking as well. Quotations, links and notes are written to the theme through the road of the
 * desk, while marks go through markPassage and name no theme. The small components below take the
 * same props and hold no state of their own.
 */
import { type KeyboardEvent, memo, useRef, useState } from 'react'
import type { Annotation, AnnotationFlags } from '../../../shared/coding/annotations'
import { changeTheme, linkPassage, quotePassage } from '../../../shared/reflexive/themeChanges'
import { LongText } from '../../frame/controls/LongText'
import { Field } from '../../studio/Field'
import { languageOf } from '../../study/languageOf'
import { useThemeDesk } from '../themes/ThemeDesk'
import styles from './JudgedPassage.module.css'
import { markPassage } from './markPassage'
import { usePassageServices } from './PassageServices'
import { PlayPassage } from './PlayPassage'
import type { PassageLink } from './passageLink'
import { Speaker } from './Speaker'

/** What can be said of a passage: nothing, that it is quoted, and more where a theme is tested against it. */
type Judging = 'plain' | 'quote' | 'theme' | 'study'

interface JudgedPassageProps extends Partial<PassageLink> {
  extract: Annotation
  mode?: Judging
  compact?: boolean
  /** What the way to its source is called. */
  opens?: string
  /** Told when a mark was set, not when it is taken off. */
  onMarked?: (extract: Annotation) => void
}

/** A passage in full, with the researcher's judgements on it. */
export const JudgedPassage = memo(function JudgedPassage(props: JudgedPassageProps) {
  // Only what the frame itself needs is taken out here; the buttons get the whole props and set
  // their own defaults.
  const { extract, note = '', reason, mode = 'plain', compact, opens = 'Read in context' } = props
  const { openSource } = usePassageServices()
  const [isNoting, setNoting] = useState(false)
  // Kept so that focus can go back to the button once the note is closed from the keyboard.
  const noting = useRef<HTMLButtonElement>(null)
  // Closes the field without undoing anything, as each change of the text has already been handed
  // on by NoteField.
  function closeNote(event: KeyboardEvent) {
    if (event.key !== 'Escape') return
    // Keeps the same Escape from also reaching handlers further out, which might close what the
    // passage is shown in.
    event.stopPropagation()
    setNoting(false)
    noting.current?.focus()
  }
  // Guards the marks, the note button and the field, so a field left open disappears if the mode
  // changes to plain or quote.
  const isTested = mode === 'theme' || mode === 'study'
  return (
    <article
      data-judged-passage={extract.id}
      data-compact={compact || undefined}
      className={styles.passage}
    >
      <p className={styles.source}>
        <Speaker extract={extract} />
        {reason && <span className={styles.reason}>{reason}</span>}
      </p>
      <LongText text={extract.quote}>
        {(cut) => (
          <blockquote lang={languageOf(extract)} className={`${styles.quote} ${cut}`}>
            “{extract.quote.trim()}”
          </blockquote>
        )}
      </LongText>
      {note.trim() && !isNoting && <p className={styles.note}>{note}</p>}
      <div className={styles.tools}>
        {mode !== 'plain' && <QuoteToggle {...props} />}
        {isTested && (
          <>
            <Mark {...props} mark="negative_case" name="Complicates" />
            <Mark {...props} mark="uncertainty" name="Unsure" />
            <button
              ref={noting}
              type="button"
              aria-expanded={isNoting}
              onClick={() => setNoting(!isNoting)}
            >
              {note.trim() ? 'Edit note' : 'Note'}
            </button>
          </>
        )}
        {mode === 'study' && <LinkToggle {...props} />}
        <span className={styles.reading}>
          <PlayPassage extract={extract} />
          <button type="button" onClick={() => void openSource(extract, { autoPlay: false })}>
            {opens}
          </button>
        </span>
      </div>
      {isTested && isNoting && (
        // biome-ignore lint/a11y/noStaticElementInteractions: hears the keys of the field inside.
        <div onKeyDown={closeNote}>
          <NoteField {...props} />
        </div>
      )}
    </article>
  )
})

/**
 * The button shows isQuoted as it was given and asks for the opposite. It keeps nothing itself, so
 * it changes only when the parent passes a new value.
 */
function QuoteToggle({ extract, themeId = '', isQuoted = false }: JudgedPassageProps) {
  const { road } = useThemeDesk()
  // The label handed to act depends on the direction, so that taking out and putting in are told
  // apart.
  const toggle = () =>
    road.act(
      isQuoted ? 'Take a quotation out of findings' : 'Quote a passage for findings',
      (state) => quotePassage(state, themeId, extract.id, !isQuoted),
    )
  return (
    <button
      type="button"
      aria-pressed={isQuoted}
      data-judgement="quoted"
      onClick={() => void toggle()}
    >
      {isQuoted ? 'Quoted' : 'Quote'}
    </button>
  )
}

/**
 * Works like QuoteToggle, but through edit, which is given no label for the step.
 */
function LinkToggle({ extract, themeId = '', isLinked = false }: JudgedPassageProps) {
  const { road } = useThemeDesk()
  return (
    <button
      type="button"
      aria-pressed={isLinked}
      onClick={() => road.edit((state) => linkPassage(state, themeId, extract.id, !isLinked))}
    >
      {isLinked ? 'Linked to this theme' : 'Link to this theme'}
    </button>
  )
}

/**
 * The mark is a key of the passage's own flags, so both the pressed state and the change concern
 * the passage, whatever theme it is shown under.
 */
interface MarkProps extends Pick<JudgedPassageProps, 'extract' | 'onMarked'> {
  mark: keyof AnnotationFlags
  name: string
}

/**
 * One button for either flag; the caller supplies the flag to set and the word to show for it.
 */
function Mark({ extract, mark, name, onMarked }: MarkProps) {
  const { road } = useThemeDesk()
  const isOn = extract.flags[mark]
  return (
    <button
      type="button"
      aria-pressed={isOn}
      data-judgement={mark}
      onClick={() => {
        // Not awaited: a failure is left to road.fail, which is handed along for it.
        void markPassage(road.projectId, extract, mark, !isOn, road.fail)
        // Called at once, before it is known whether the mark was stored, and with the extract as
        // it was before the change.
        if (!isOn) onMarked?.(extract)
      }}
    >
      {name}
    </button>
  )
}

/**
 * Stands outside the component so that it is the same function at every render. React calls a new
 * ref function again after each render, which would pull the focus back into the field while
 * typing. The null that comes on unmounting is passed over.
 */
const takeFocus = (field: HTMLTextAreaElement | null) => field?.focus()

/**
 * Holds no draft: the value comes from the props, and every change is written to the theme under
 * the passage's id. The other notes are spread in first, so that only this one is replaced; an
 * emptied field is stored as an empty text.
 */
function NoteField({ extract, themeId = '', note = '' }: JudgedPassageProps) {
  const { road } = useThemeDesk()
  return (
    <Field
      label="Note on this passage"
      hidesLabel
      rows={2}
      ref={takeFocus}
      placeholder="What does this passage contribute, complicate or leave open?"
      value={note}
      change={(text) =>
        road.edit((state) =>
          changeTheme(state, themeId, ({ evidenceNotes }) => ({
            evidenceNotes: { ...evidenceNotes, [extract.id]: text },
          })),
        )
      }
    />
  )
}
