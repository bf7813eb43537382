import { memo, useMemo, useRef } from 'react'
import type { Annotation, ExploratoryNoteKind } from '../../../shared/coding/annotations'
import { NOTE_FIELDS } from '../../../shared/coding/noteFields'
import { NOTE_KINDS } from '../../../shared/coding/noteKinds'
import { placedNotes } from '../../../shared/ipa/pageNotes'
import { memoedExtract, statementSpans, statementsOn } from '../../../shared/ipa/turnExtracts'
import { alignSegment } from '../../../shared/transcript/alignSegment'
import { isLong } from '../../transcript/lineGroups'
import { SpokenInk } from '../../transcript/SpokenInk'
import { useDesk } from '../StudioDesk'
import { familyOf, type StudioState, type TurnField } from '../StudioState'
import { turnAnchor } from '../showTurn'
import { useTurn } from '../useInterview'
import { CodeLight } from './CodeLight'
import { CodesCell, MemoCell, ThemeCell } from './CodingCells'
import { NoteCell } from './NoteCell'
import { StatementCell } from './StatementCell'
import styles from './TableRow.module.css'
import type { TurnRowProps } from './TurnGroups'
import { TurnHead } from './TurnHead'
import { TurnWords } from './TurnWords'

const NONE: readonly never[] = []

/** In words, as the stylesheet asks for them; the field that is written in goes by its name. */
function stateOf(now: StudioState, turnId: string, statements: readonly Annotation[]): string {
  const { activeCell, hotStatement, liveStatement } = now
  const lit = familyOf(now)
  return [
    now.turnId === turnId && 'selected',
    activeCell?.turnId === turnId && activeCell.field,
    statements.some(({ id }) => id === hotStatement || id === liveStatement) && 'hot',
    lit && (statements.some(({ pet }) => pet === lit) ? 'family' : 'rest'),
  ]
    .filter(Boolean)
    .join(' ')
}

/** A press beside the field of a note or a memo is meant for it. */
function writeBeside(pressed: Element) {
  if (pressed.closest('textarea, button')) return
  const cell = pressed.closest(`td:not(.${styles.statements})`)
  cell?.querySelector('textarea')?.focus({ preventScroll: true })
}

/** A turn, and the work on it. */
export const TableRow = memo(function TableRow(props: TurnRowProps) {
  const { desk, interview, turnId, look, isHeard, isPlaying } = props
  const turn = useTurn(interview, turnId)
  const extracts = interview.withNotes(props.extracts ?? NONE)
  const statements = useMemo(() => statementsOn(extracts), [extracts])
  // All in one: thousands of rows are asked at every move of the pointer.
  const state = useDesk(desk, (now) => stateOf(now, turnId, statements)).split(' ')
  const isActive = (field: TurnField['field']) => state.includes(field)
  const words = useRef<HTMLParagraphElement>(null)
  if (!turn) return null
  const select = () => desk.set({ turnId })
  const sound = { isHeard, isPlaying }
  const notesOf = (kind: ExploratoryNoteKind) => (
    <NoteCell
      key={kind}
      desk={desk}
      turn={turn}
      kind={kind}
      isActive={isActive(NOTE_FIELDS[kind])}
    />
  )

  return (
    <tr
      id={turnAnchor(interview.id, turn.line_number)}
      aria-current={state.includes('selected') || undefined}
      data-playing={isPlaying || undefined}
      data-long={isLong(turn) || undefined}
      data-state={state.join(' ')}
      className={styles.row}
      onClick={({ target }) => {
        select()
        writeBeside(target as Element)
      }}
      onFocus={select}
    >
      {look.showIpa && (
        <td className={styles.statements}>
          <StatementCell
            desk={desk}
            interview={interview}
            turn={turn}
            extracts={extracts}
            statements={statements}
            look={look}
            isActive={isActive('experiential_statement')}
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
          notes={look.showIpa ? placedNotes(turn, extracts) : NONE}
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
        NOTE_KINDS.map((kind) => <td key={kind}>{notesOf(kind)}</td>)
      ) : (
        <>
          <td>
            <CodesCell desk={desk} turnId={turnId} extracts={extracts} look={look} />
            <CodeLight
              desk={desk}
              turnId={turnId}
              text={turn.text}
              extracts={extracts}
              look={look}
              words={words}
            />
          </td>
          <td>
            <ThemeCell desk={desk} extracts={extracts} look={look} />
          </td>
          <td>
            <div className={styles.written}>
              <MemoCell
                desk={desk}
                interview={interview}
                turn={turn}
                memo={memoedExtract(extracts)?.memo ?? ''}
                isActive={isActive('memo')}
              />
              {NOTE_KINDS.filter(
                (kind) => turn[NOTE_FIELDS[kind]] || isActive(NOTE_FIELDS[kind]),
              ).map(notesOf)}
            </div>
          </td>
        </>
      )}
    </tr>
  )
})
