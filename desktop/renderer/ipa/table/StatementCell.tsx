import type { ComponentProps, CSSProperties } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import { statementFill } from '../../../shared/coding/statementColors'
import { statementDot } from '../../../shared/coding/statementDot'
import { ownStatement } from '../../../shared/ipa/ownStatement'
import { themedExtract } from '../../../shared/ipa/turnExtracts'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { heldKey } from '../heldTexts'
import type { Interview } from '../Interview'
import { openMenuUnder } from '../openMenu'
import type { StudioDesk } from '../StudioDesk'
import { addStatement, changeOwnStatement } from '../statements'
import { useHeldText, useIsRefused } from '../useHeldText'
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
  const newKey = heldKey(interview.key, 'new statement', turn.id)
  const isWriting = useIsRefused(newKey) || isActive
  const cell = { turnId: turn.id, field: 'experiential_statement' } as const
  return (
    <div
      {...steady}
      className={styles.cell}
      data-empty={!(hasAny || theme || isWriting) || undefined}
    >
      {statements.map((statement) => (
        <StatementRow key={statement.id} {...props} statement={statement} />
      ))}
      {own && <OwnStatement desk={desk} interview={interview} turn={turn} text={own} />}
      {isWriting ? (
        <NewStatement
          desk={desk}
          turn={turn}
          textKey={newKey}
          isFirst={!hasAny}
          takesFocus={isActive}
          onFocus={() => desk.set({ activeCell: cell })}
        />
      ) : (
        <AddButton
          desk={desk}
          cell={cell}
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

interface NewStatementProps
  extends Pick<TurnProps, 'desk' | 'turn'>,
    Pick<ComponentProps<typeof TextBox>, 'takesFocus' | 'onFocus'> {
  textKey: string
  isFirst: boolean
}

function NewStatement({ desk, turn, textKey, isFirst, ...focus }: NewStatementProps) {
  const { store, onKeyDown, ...box } = useHeldText({
    desk,
    key: textKey,
    isNew: true,
    async write(open, text) {
      if (text.trim()) await addStatement(desk, open, turn, text)
    },
  })
  return (
    <TextBox
      {...box}
      {...focus}
      rows={isFirst ? 2 : 1}
      aria-label={`Add an experiential statement for turn ${turn.line_number}`}
      title="Adds a whole-turn statement. Highlight a phrase in the transcript to add one anchored to that phrase."
      placeholder={isFirst ? 'Write a statement…' : 'Another statement about this turn…'}
      onKeyDown={storesOnEnter(store, onKeyDown)}
    />
  )
}

/** As on the reading page. */
const OWN_COLOUR = { '--marker': statementDot(statementFill()) } as CSSProperties

/** Written beside a note: it stands in the turn alone. */
function OwnStatement({ desk, interview, turn, text }: TurnProps & { text: string }) {
  const { store, onKeyDown, ...box } = useHeldText({
    desk,
    key: heldKey(interview.key, 'own statement', turn.id),
    stored: text,
    canRestore: true,
    write: (open, typed) => changeOwnStatement(open, turn, typed),
  })
  return (
    <div className={styles.own} style={OWN_COLOUR}>
      <TextBox
        {...box}
        rows={1}
        aria-label={`Experiential statement for turn ${turn.line_number}`}
        onKeyDown={storesOnEnter(store, onKeyDown)}
      />
    </div>
  )
}
