import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import type { TurnItems } from './itemsBeside'
import { keyTokens } from './keyTokens'
import styles from './Margins.module.css'
import { NoteItem } from './NoteItem'
import type { PageLook } from './PageLook'
import { StatementItem } from './StatementItem'

interface MarginsProps {
  turn: TranscriptSegment
  items: TurnItems
  look: PageLook
  /** The personal theme that is lit. */
  family: string
  /** What is spoken now: a statement, and notes as in `PageState.liveNotes`. */
  voiced: string
  voicedNotes: string
  tabIndex: number
}

/**
 * What stands beside a turn, in one order whatever the width: so a text that is written in stays where it is while the
 * window changes. The stylesheet puts it into two margins, into one, or under the words.
 */
export function Margins(props: MarginsProps) {
  const { turn, items, look, family, voiced, voicedNotes, tabIndex } = props
  const { statements, notes } = items
  if (statements.length + notes.length === 0) return null
  const shared = { turn, look, tabIndex }
  const spoken = voicedNotes.split(' ')
  return (
    <div className={styles.margins}>
      {statements.length > 0 && (
        // biome-ignore lint/a11y/useSemanticElements: a fieldset is for fields.
        <div
          role="group"
          aria-label="Experiential statements"
          data-ipa-margin="statements"
          className={styles.statements}
        >
          {statements.map((statement) => (
            <StatementItem
              key={statement.key}
              {...shared}
              statement={statement}
              isFamily={family !== '' && statement.annotation?.pet === family}
              isVoiced={statement.key === voiced}
            />
          ))}
        </div>
      )}
      {notes.length > 0 && (
        // biome-ignore lint/a11y/useSemanticElements: a fieldset is for fields.
        <div
          role="group"
          aria-label="Exploratory notes"
          data-ipa-margin="notes"
          className={styles.notes}
        >
          {notes.map((note) => (
            <NoteItem
              key={note.key}
              {...shared}
              note={note}
              isVoiced={spoken.includes(keyTokens([note.key]))}
            />
          ))}
        </div>
      )}
    </div>
  )
}
