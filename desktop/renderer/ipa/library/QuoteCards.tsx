/*
 * Draws passages as cards, each with its quote, source, themes and marks, and with buttons that
 * lead to the transcript or to the passage's own page. QuoteCards draws only the rows that
 * useRowsInReach gives it out of all passages, and puts that hook's end element after the list.
 * Marks is exported by itself, for words that come from elsewhere.
 */
import { memo } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import { isStatement } from '../../../shared/ipa/caseStatements'
import buttons from '../../frame/controls/buttons.module.css'
import { LongText } from '../../frame/controls/LongText'
import { useRowsInReach } from '../../frame/useRowsInReach'
import { languageOf } from '../../study/languageOf'
import { useHeardAt } from '../../study/useHeardAt'
import { saidIn } from '../../study/whoSaysIn'
import { personColour } from '../personColour'
import type { StudioDesk } from '../StudioDesk'
import { Dot } from './Dot'
import { flagsOf } from './flagsOf'
import styles from './QuoteCards.module.css'

interface QuoteCardsProps {
  desk: StudioDesk
  /**
   * Drawn in the order given. Ids must be unique, as they are the keys of the cards.
   */
  passages: readonly Annotation[]
  /** How some get here, while there are none. */
  none: string
}

/** What was said, with all that was made of it and the way back to it. */
export function QuoteCards({ desk, passages, none }: QuoteCardsProps) {
  // Called before the early return, because hooks have to run on each render, with an empty list
  // too.
  const { rows, end } = useRowsInReach(passages)
  if (passages.length === 0) return <p className={styles.none}>{none}</p>
  return (
    <>
      <ul className={styles.cards}>
        {rows.map((passage) => (
          <QuoteCard key={passage.id} desk={desk} passage={passage} />
        ))}
      </ul>
      {end}
    </>
  )
}

/** What a passage was marked as. */
export const Marks = ({ marks }: { marks: readonly string[] }) => (
  <p className={styles.marks}>
    {marks.map((mark) => (
      <span key={mark}>{mark}</span>
    ))}
  </p>
)

/**
 * Memoised, so when more rows come into reach the cards already there are skipped. This works only
 * as long as an unchanged passage stays the same object.
 */
const QuoteCard = memo(function QuoteCard({
  desk,
  passage,
}: {
  desk: StudioDesk
  passage: Annotation
}) {
  const { id, quote, transcript_id, line_number, pet, get, note_text } = passage
  // These are labels, not flag names, and Marks uses them as keys, so no two flags may share a
  // label.
  const marks = flagsOf(passage)
  // Each entry is the text shown and its tooltip, in a fixed order. The text is also the React
  // key, and the prefix keeps entries apart: a personal and a group theme both called "Loss"
  // become "Personal theme: Loss" and "Group theme: Loss".
  const themes: [name: string, title: string | undefined][] = []
  // For a statement, the note's text is what gets shown as the statement.
  if (isStatement(passage)) themes.push([`Statement: ${note_text}`, undefined])
  if (pet) themes.push([`Personal theme: ${pet}`, 'Personal Experiential Theme'])
  if (get) themes.push([`Group theme: ${get}`, 'Group Experiential Theme'])
  return (
    <li>
      <LongText text={quote}>
        {(cut) => (
          <blockquote lang={languageOf(passage)} className={cut}>
            “{quote}”
          </blockquote>
        )}
      </LongText>
      <PassageSource desk={desk} passage={passage} />
      {themes.length > 0 && (
        <p>
          {themes.map(([name, title], index) => (
            <span key={name} title={title}>
              {index > 0 && ' · '}
              {name}
            </span>
          ))}
        </p>
      )}
      {marks.length > 0 && <Marks marks={marks} />}
      <div className={styles.ways}>
        <button
          type="button"
          className={buttons.quiet}
          onClick={() => desk.openTranscriptAt(transcript_id, line_number, id)}
        >
          Read in context
        </button>
        <button
          type="button"
          className={buttons.quiet}
          onClick={() => desk.select({ kind: 'quote', id })}
        >
          Details
        </button>
      </div>
    </li>
  )
})

/** Who said it, and where. */
function PassageSource({ desk, passage }: { desk: StudioDesk; passage: Annotation }) {
  const { who, where } = saidIn(desk.project.transcripts, passage)
  const time = useHeardAt(desk.project.id)(passage)
  // A line number of 12 gives "turn 12", or "turn 12 [03:15]" when the time is 03:15. The
  // passage's own page calls this same number a line.
  const turn = `turn ${passage.line_number}${time && ` [${time}]`}`
  return (
    <p>
      <Dot colour={personColour(desk, passage.transcript_id)} />
      {[who, where, turn].filter(Boolean).join(' · ')}
    </p>
  )
}
