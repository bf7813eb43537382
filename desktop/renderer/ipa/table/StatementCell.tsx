import type { Annotation } from '../../../shared/coding/annotations'
import { ownStatement } from '../../../shared/ipa/ownStatement'
import { themedExtract } from '../../../shared/ipa/turnExtracts'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { heldKey } from '../heldTexts'
import type { Interview } from '../Interview'
import { openMenuUnder } from '../openMenu'
import type { StudioDesk } from '../StudioDesk'
import { addStatement, changeOwnStatement } from '../statements'
import { useHeldText } from '../useHeldText'
import { AddButton } from './AddButton'
import styles from './StatementCell.module.css'
import { StatementRow } from './StatementRow'
import { storesOnEnter } from './storesOnEnter'
import type { TableLook } from './TableLook'
import { TextBox } from './TextBox'
import { turnThemeItems } from './themeMenus'
import { wordsBeside } from './useReadPlace'

interface StatementCellProps {
  desk: StudioDesk
  interview: Interview
  turn: TranscriptSegment
  extracts: readonly Annotation[]
  statements: readonly Annotation[]
  look: TableLook
  isActive: boolean
}

/** The experiential statements on a turn, and a place for the next one. */
export function StatementCell(props: StatementCellProps) {
  const { desk, interview, turn, extracts, statements, isActive } = props
  const theme = themedExtract(extracts)?.pet
  const steady = useSteadyFocus<HTMLDivElement>(wordsBeside)
  const own = ownStatement(
    turn.experiential_statement,
    statements.map(({ note_text }) => note_text),
  )
  const hasAny = statements.length > 0 || own !== ''
  return (
    <div {...steady} className={styles.cell} data-empty={(!hasAny && !theme) || undefined}>
      {statements.map((statement) => (
        <StatementRow key={statement.id} {...props} statement={statement} />
      ))}
      {own && <OwnStatement desk={desk} interview={interview} turn={turn} text={own} />}
      {isActive ? (
        <NewStatement desk={desk} interview={interview} turn={turn} isFirst={!hasAny} />
      ) : (
        <AddButton
          desk={desk}
          cell={{ turnId: turn.id, field: 'experiential_statement' }}
          title="Add an experiential statement for this turn (highlight a phrase in the transcript to anchor one to those words)"
          label={`Add an experiential statement for turn ${turn.line_number}`}
          isLow={hasAny}
        />
      )}
      {theme && (
        <button
          type="button"
          title={`This turn as a whole is evidence for “${theme}”: click to change or remove the link`}
          className={styles.link}
          onClick={({ currentTarget }) =>
            openMenuUnder(
              desk,
              currentTarget,
              `Theme evidence · turn ${turn.line_number}`,
              turnThemeItems(desk, turn, theme, props.look),
              { hasHeading: true, control: currentTarget },
            )
          }
        >
          Turn → {theme}
        </button>
      )}
    </div>
  )
}

type TurnProps = Pick<StatementCellProps, 'desk' | 'interview' | 'turn'>

function NewStatement({ desk, interview, turn, isFirst }: TurnProps & { isFirst: boolean }) {
  const { store, onKeyDown, ...box } = useHeldText({
    desk,
    key: heldKey(interview.key, 'new statement', turn.id),
    isNew: true,
    async write(open, text) {
      if (text.trim()) await addStatement(desk, open, turn, text)
    },
  })
  return (
    <TextBox
      {...box}
      takesFocus
      rows={isFirst ? 2 : 1}
      aria-label={`Add an experiential statement for turn ${turn.line_number}`}
      title="Adds a whole-turn statement. Highlight a phrase in the transcript to add one anchored to that phrase."
      placeholder={isFirst ? 'Write a statement…' : 'Another statement about this turn…'}
      onKeyDown={storesOnEnter(store, onKeyDown)}
    />
  )
}

/** Written beside a note: it stands in the turn alone. */
function OwnStatement({ desk, interview, turn, text: before }: TurnProps & { text: string }) {
  const { store, onKeyDown, ...box } = useHeldText({
    desk,
    key: heldKey(interview.key, 'own statement', turn.id),
    stored: before,
    canRestore: true,
    write: (open, text) => changeOwnStatement(open, turn, before, text),
  })
  return (
    <div className={styles.own}>
      <TextBox
        {...box}
        rows={1}
        aria-label={`Experiential statement for turn ${turn.line_number}`}
        onKeyDown={storesOnEnter(store, onKeyDown)}
      />
    </div>
  )
}
