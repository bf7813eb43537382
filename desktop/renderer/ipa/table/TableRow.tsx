import { memo, useMemo, useRef } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import { NOTE_FIELDS } from '../../../shared/coding/noteFields'
import { NOTE_KINDS } from '../../../shared/coding/noteKinds'
import { statementSpans, statementsOn } from '../../../shared/ipa/turnExtracts'
import { alignSegment } from '../../../shared/transcript/alignSegment'
import { SpokenInk } from '../../transcript/SpokenInk'
import type { Interview } from '../Interview'
import { type StudioDesk, useDesk } from '../StudioDesk'
import { familyOf } from '../StudioState'
import { turnAnchor } from '../showTurn'
import { useTurn } from '../useInterview'
import { CodesCell, MemoCell, ThemeCell } from './CodingCells'
import { NoteCell } from './NoteCell'
import type { TurnSound } from './playTurn'
import { StatementCell } from './StatementCell'
import type { TableLook } from './TableLook'
import styles from './TableRow.module.css'
import { TurnHead } from './TurnHead'
import { TurnWords } from './TurnWords'

interface TableRowProps extends TurnSound {
  desk: StudioDesk
  interview: Interview
  turnId: string
  /** What is saved on the turn. */
  extracts: readonly Annotation[] | undefined
  look: TableLook
}

const NONE: readonly never[] = []

/** A turn, and the work on it. */
export const TableRow = memo(function TableRow(props: TableRowProps) {
  const { desk, interview, turnId, extracts = NONE, look, isHeard, isPlaying } = props
  const turn = useTurn(interview, turnId)
  const statements = useMemo(() => statementsOn(extracts), [extracts])
  const isSelected = useDesk(desk, (state) => state.turnId === turnId)
  const active = useDesk(desk, ({ activeCell }) =>
    activeCell?.turnId === turnId ? activeCell.field : undefined,
  )
  const isHot = useDesk(desk, ({ hotStatement, liveStatement }) =>
    statements.some(({ id }) => id === hotStatement || id === liveStatement),
  )
  const family = useDesk(desk, (state) => {
    const lit = familyOf(state)
    return lit && (statements.some(({ pet }) => pet === lit) ? 'own' : 'rest')
  })
  const words = useRef<HTMLParagraphElement>(null)
  if (!turn) return null
  const select = () => desk.set({ turnId })
  const sound = { isHeard, isPlaying }

  return (
    <tr
      id={turnAnchor(interview.id, turn.line_number)}
      aria-current={isSelected || undefined}
      data-playing={isPlaying || undefined}
      data-hot={isHot || undefined}
      data-family={family || undefined}
      className={styles.row}
      onClick={select}
      onFocus={select}
    >
      {look.showIpa && (
        <td className={styles.statements}>
          <StatementCell
            desk={desk}
            turn={turn}
            extracts={extracts}
            statements={statements}
            look={look}
            isActive={active === 'experiential_statement'}
          />
        </td>
      )}
      <td className={styles.said}>
        <TurnHead
          desk={desk}
          turn={turn}
          look={look}
          sound={sound}
          savedId={extracts.find(({ in_quote_bank }) => in_quote_bank)?.id ?? ''}
        />
        <TurnWords
          ref={words}
          desk={desk}
          turn={turn}
          statements={look.showIpa ? statements : NONE}
          notes={NONE}
          title="Highlight a passage to annotate it: right-click gives the same menu"
        />
        {isHeard && look.src && (
          <SpokenInk
            words={words}
            src={look.src}
            aligned={alignSegment(turn)}
            spans={statementSpans(statements, turn.text)}
            onLive={(id = '') => desk.set({ liveStatement: id })}
          />
        )}
      </td>
      {look.showIpa ? (
        NOTE_KINDS.map((kind) => (
          <td key={kind}>
            <NoteCell desk={desk} turn={turn} kind={kind} isActive={active === NOTE_FIELDS[kind]} />
          </td>
        ))
      ) : (
        <>
          <td>
            <CodesCell extracts={extracts} look={look} />
          </td>
          <td>
            <ThemeCell extracts={extracts} />
          </td>
          <td>
            <MemoCell
              desk={desk}
              turn={turn}
              memo={extracts[0]?.memo ?? ''}
              isActive={active === 'memo'}
            />
          </td>
        </>
      )}
    </tr>
  )
})
