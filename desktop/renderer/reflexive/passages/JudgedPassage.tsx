import { memo, useState } from 'react'
import type { Annotation, AnnotationFlags } from '../../../shared/coding/annotations'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { changeTheme, linkPassage, quotePassage } from '../../../shared/reflexive/themeChanges'
import { Field } from '../../studio/Field'
import { useDesk, useThemeDesk } from '../themes/ThemeDesk'
import styles from './JudgedPassage.module.css'
import { markPassage } from './markPassage'
import { usePassageServices } from './PassageServices'
import { PlayPassage } from './PlayPassage'
import { Speaker } from './Speaker'

/** What can be said of a passage: nothing, that it is quoted, and more where a theme is tested against it. */
export type Judging = 'plain' | 'quote' | 'theme' | 'study'

interface JudgedPassageProps {
  extract: Annotation
  /** Seen from which theme. */
  theme?: ReflexiveTheme
  /** Why it is shown. */
  reason?: string
  mode?: Judging
  compact?: boolean
  /** What the way to its source is called. */
  opens?: string
  /** Told when a mark was set, not when it is taken off. */
  onMarked?: (extract: Annotation) => void
}

/** A passage in full, with the researcher's judgements on it. */
export const JudgedPassage = memo(function JudgedPassage(props: JudgedPassageProps) {
  const { extract, theme, reason, mode = 'plain', compact, opens = 'Read in context' } = props
  const { openSource } = usePassageServices()
  const note = theme?.evidenceNotes?.[extract.id] ?? ''
  const [isNoting, setNoting] = useState(false)
  const judges = theme && (mode === 'theme' || mode === 'study')
  return (
    <article
      data-judged-passage={extract.id}
      data-compact={compact || undefined}
      data-complicates={extract.flags.negative_case || undefined}
      data-unsure={extract.flags.uncertainty || undefined}
      className={styles.passage}
    >
      <p className={styles.source}>
        <Speaker extract={extract} />
        {reason && <span className={styles.reason}>{reason}</span>}
      </p>
      <blockquote className={styles.quote}>“{extract.quote.trim()}”</blockquote>
      {note.trim() && !isNoting && <p className={styles.note}>{note}</p>}
      <div className={styles.tools}>
        {theme && mode !== 'plain' && <QuoteToggle extract={extract} theme={theme} />}
        {judges && (
          <>
            <Mark {...props} mark="negative_case" name="Complicates" />
            <Mark {...props} mark="uncertainty" name="Unsure" />
            <button type="button" aria-expanded={isNoting} onClick={() => setNoting(!isNoting)}>
              {note.trim() ? 'Edit note' : 'Note'}
            </button>
          </>
        )}
        {theme && mode === 'study' && <LinkToggle extract={extract} theme={theme} />}
        <span className={styles.reading}>
          <PlayPassage extract={extract} />
          <button type="button" onClick={() => void openSource(extract, { autoPlay: false })}>
            {opens}
          </button>
        </span>
      </div>
      {judges && isNoting && <NoteField extract={extract} theme={theme} note={note} />}
    </article>
  )
})

interface Judged {
  extract: Annotation
  theme: ReflexiveTheme
}

function QuoteToggle({ extract, theme }: Judged) {
  const { road } = useThemeDesk()
  const busy = useDesk((desk) => desk.busy)
  const isQuoted = theme.evidenceIds.includes(extract.id)
  return (
    <button
      type="button"
      aria-pressed={isQuoted}
      data-judgement="quoted"
      disabled={busy}
      onClick={() =>
        void road.act(
          isQuoted ? 'Take a quotation out of findings' : 'Quote a passage for findings',
          (state) => quotePassage(state, theme.id, extract.id, !isQuoted),
        )
      }
    >
      {isQuoted ? 'Quoted' : 'Quote'}
    </button>
  )
}

function LinkToggle({ extract, theme }: Judged) {
  const { road } = useThemeDesk()
  const busy = useDesk((desk) => desk.busy)
  const isLinked = theme.linkedEvidenceIds?.includes(extract.id) ?? false
  return (
    <button
      type="button"
      aria-pressed={isLinked}
      disabled={busy}
      onClick={() => road.edit((state) => linkPassage(state, theme.id, extract.id, !isLinked))}
    >
      {isLinked ? 'Linked to this theme' : 'Link to this theme'}
    </button>
  )
}

interface MarkProps extends Pick<JudgedPassageProps, 'extract' | 'onMarked'> {
  mark: keyof AnnotationFlags
  name: string
}

function Mark({ extract, mark, name, onMarked }: MarkProps) {
  const { road } = useThemeDesk()
  const isOn = extract.flags[mark]
  return (
    <button
      type="button"
      aria-pressed={isOn}
      data-judgement={mark}
      onClick={() => {
        void markPassage(road.projectId, extract, mark, !isOn, road.fail)
        if (!isOn) onMarked?.(extract)
      }}
    >
      {name}
    </button>
  )
}

const takeFocus = (field: HTMLTextAreaElement | null) => field?.focus()

function NoteField({ extract, theme, note }: Judged & { note: string }) {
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
          changeTheme(state, theme.id, ({ evidenceNotes }) => ({
            evidenceNotes: { ...evidenceNotes, [extract.id]: text },
          })),
        )
      }
    />
  )
}
