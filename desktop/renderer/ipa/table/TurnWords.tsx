import { type CSSProperties, type Ref, useMemo } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import { statementFill } from '../../../shared/coding/statementColors'
import { statementDot } from '../../../shared/coding/statementDot'
import { statementSpans } from '../../../shared/ipa/turnExtracts'
import { markTurn, type NotedPiece, type PlacedNote } from '../../../shared/ipa/turnMarks'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { interviewLanguage } from '../../study/languageOf'
import { type StudioDesk, useDesk } from '../StudioDesk'
import styles from './TurnWords.module.css'

interface TurnWordsProps {
  ref?: Ref<HTMLParagraphElement>
  desk: StudioDesk
  turn: Pick<TranscriptSegment, 'id' | 'text' | 'speaker'>
  statements: readonly Annotation[]
  /** Those on some of its words. */
  notes: readonly PlacedNote[]
  title?: string
  className?: string
}

/** What was said in a turn, and nothing else: places in it are counted in its letters. */
export const TurnWords = ({ ref, turn, title, className, ...marks }: TurnWordsProps) => (
  <p
    ref={ref}
    // biome-ignore lint/a11y/noNoninteractiveTabindex: its keys choose words.
    tabIndex={0}
    data-source-segment={turn.id}
    data-find-text={turn.id}
    lang={interviewLanguage(marks.desk.project.id, marks.desk.open?.interview.id)}
    title={title}
    aria-description={`${turn.speaker}. Shift with the arrow keys chooses words, and Enter annotates them.`}
    className={`${styles.words} ${className ?? ''}`}
  >
    {marks.statements.length + marks.notes.length > 0 ? (
      <MarkedWords turn={turn} {...marks} />
    ) : (
      turn.text
    )}
  </p>
)

/** Statements lie over the words as colour, and notes under them in pencil. */
function MarkedWords({ desk, turn, statements, notes }: TurnWordsProps) {
  const { id, text } = turn
  const runs = useMemo(
    () => markTurn(text, statementSpans(statements, text), notes),
    [text, statements, notes],
  )
  const isHere = (statementId: string) =>
    statements.some((statement) => statement.id === statementId)
  const hot = useDesk(desk, ({ hotStatement }) => (isHere(hotStatement) ? hotStatement : ''))
  const live = useDesk(desk, ({ liveStatement }) => (isHere(liveStatement) ? liveStatement : ''))
  const firm = useDesk(
    desk,
    ({ pointedNotes }) => pointedNotes?.turnId === id && pointedNotes.kinds,
  )
  return runs.map((run) => {
    const words = run.pieces.map((piece) => (
      <Pencilled key={piece.start} desk={desk} turn={turn} piece={piece} firm={firm || []} />
    ))
    const covering = run.statementIds.flatMap(
      (statementId) => statements.find((statement) => statement.id === statementId) ?? [],
    )
    if (covering.length === 0) return words
    return (
      <Mark key={run.start} desk={desk} statements={covering} hot={hot} live={live}>
        {words}
      </Mark>
    )
  })
}

interface MarkProps {
  desk: StudioDesk
  statements: readonly Annotation[]
  hot: string
  live: string
  children: React.ReactNode
}

/** Words of one or more statements, in the colour of the one that is pointed at, spoken, or first. */
function Mark({ desk, statements, hot, live, children }: MarkProps) {
  const find = (id: string) => statements.find((statement) => statement.id === id)
  const lead = find(hot) ?? find(live) ?? (statements[0] as Annotation)
  const [second, third] = statements.filter((statement) => statement !== lead)
  const others = statements.length - 1
  const point = () => desk.set({ hotStatement: lead.id })
  const leave = () => {
    if (desk.get().hotStatement === lead.id) desk.set({ hotStatement: '' })
  }
  return (
    // biome-ignore lint/a11y/useSemanticElements: words in a text, which can be selected across it.
    <span
      role="button"
      tabIndex={0}
      aria-description={`Passage for the statement “${lead.note_text}”${others > 0 ? ` and ${others} more` : ''}`}
      title={others > 0 ? `${statements.length} statements share these words` : undefined}
      className={styles.mark}
      data-hot={lead.id === hot || undefined}
      data-live={(lead.id === live && lead.id !== hot) || undefined}
      style={
        {
          '--fill': statementFill(lead.color),
          '--marker': statementDot(lead.color),
          ...(second && { '--second': statementDot(second.color) }),
          ...(third && { '--third': statementDot(third.color) }),
        } as CSSProperties
      }
      onPointerEnter={point}
      onPointerLeave={leave}
      onFocus={point}
      onBlur={leave}
    >
      {children}
    </span>
  )
}

interface PencilledProps {
  desk: StudioDesk
  turn: TurnWordsProps['turn']
  piece: NotedPiece
  /** The kinds of note that are pointed at in this turn. */
  firm: readonly string[]
}

function Pencilled({ desk, turn: { id, text }, piece, firm }: PencilledProps) {
  const { start, end, kinds } = piece
  const words = text.slice(start, end)
  if (kinds.length === 0) return words
  return (
    <span
      className={styles.pencilled}
      data-note-kinds={kinds.join(' ')}
      data-firm={kinds.some((kind) => firm.includes(kind)) || undefined}
      onPointerEnter={() => desk.set({ pointedNotes: { turnId: id, kinds } })}
      onPointerLeave={() => {
        if (desk.get().pointedNotes?.turnId === id) desk.set({ pointedNotes: undefined })
      }}
    >
      {words}
    </span>
  )
}
