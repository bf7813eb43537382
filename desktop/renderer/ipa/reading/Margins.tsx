import type { StatementSpan } from '../../../shared/coding/statementSpan'
import { onWords } from '../../coding/onWords'
import type { TurnItems } from './itemsBeside'
import { keyTokens } from './keyTokens'
import styles from './Margins.module.css'
import { NoteItem } from './NoteItem'
import type { PageComposer } from './Page'
import type { PageLook } from './PageLook'
import { StatementItem } from './StatementItem'
import { StatementLine } from './StatementLine'

interface MarginsProps {
  turnId: string
  said: string
  items: TurnItems
  look: PageLook
  /** The personal theme that is lit. */
  family: string
  /** What is spoken now: a statement, and notes as in `PageState.liveNotes`. */
  voiced: string
  voicedNotes: string
  /** The statement that is being written on this turn. */
  writing: PageComposer | undefined
  /** Says where notes gather, as long as there are none. */
  hasHint: boolean
  tabIndex: number
}

/**
 * What stands beside a turn, in one order whatever the width: so a text that is written in stays where it is while the
 * window changes. The stylesheet puts it into two margins, into one, or under the words.
 */
export function Margins(props: MarginsProps) {
  const { turnId, said, items, look, family, voiced, voicedNotes, writing, hasHint, tabIndex } =
    props
  const { statements, notes } = items
  const hasStatements = statements.length > 0 || writing !== undefined
  if (!hasStatements && notes.length === 0 && !hasHint) return null
  const shared = { turnId, look, tabIndex }
  const spoken = voicedNotes.split(' ')
  const stepsBack = ({ span, whole }: { span?: StatementSpan; whole?: boolean }) =>
    writing !== undefined && !writing.whole && !whole && !touches(span, writing)
  return (
    <div className={styles.margins}>
      {hasStatements && (
        // biome-ignore lint/a11y/useSemanticElements: a fieldset is for fields.
        <div
          role="group"
          aria-label="Experiential statements"
          data-ipa-margin="statements"
          className={styles.statements}
        >
          {writing && (
            <StatementLine
              key={writing.opening}
              page={look.page}
              composer={writing}
              who={look.who}
            />
          )}
          {statements.map((statement) => (
            <StatementItem
              key={statement.key}
              {...shared}
              statement={statement}
              about={onWords(said, statement.span)}
              isFamily={family !== '' && statement.annotation?.pet === family}
              isVoiced={statement.key === voiced}
              stepsBack={stepsBack(statement)}
            />
          ))}
        </div>
      )}
      {(notes.length > 0 || hasHint) && (
        // biome-ignore lint/a11y/useSemanticElements: a fieldset is for fields.
        <div
          role="group"
          aria-label="Exploratory notes"
          data-ipa-margin="notes"
          className={styles.notes}
        >
          {hasHint && (
            <p data-notes-hint="" className={styles.hint}>
              Your exploratory notes gather here: descriptive, <i>linguistic</i>, <u>conceptual</u>.
            </p>
          )}
          {notes.map((note) => (
            <NoteItem
              key={note.key}
              {...shared}
              note={note}
              about={onWords(said, note.span)}
              isVoiced={spoken.includes(keyTokens([note.key]))}
              stepsBack={stepsBack({ whole: !note.span, ...note })}
            />
          ))}
        </div>
      )}
    </div>
  )
}

const touches = (span: StatementSpan | undefined, words: StatementSpan): boolean =>
  span !== undefined && span.start < words.end && words.start < span.end
