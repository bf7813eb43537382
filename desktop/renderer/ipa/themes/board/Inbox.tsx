/*
 * Lists an interview's statements in two steps: the filter takes the loose ones or all of them,
 * then the query narrows that down. Both settings and the ticks are kept on the board, not in the
 * component. The same narrowed list goes to the bar for ticked statements and to the list itself.
 * Statements dropped here are taken out of their theme, and an empty list gives way to an
 * explanation with a button that leads on.
 */
import { type RefObject, useMemo, useRef } from 'react'
import type { CaseStatement } from '../../../../shared/ipa/caseStatements'
import { finder } from '../../../../shared/plain/finder'
import buttons from '../../../frame/controls/buttons.module.css'
import { EmptyState } from '../../../frame/controls/EmptyState'
import fields from '../../../frame/controls/fields.module.css'
import { Icon } from '../../../frame/controls/Icon'
import { Toggles } from '../../../frame/controls/Toggles'
import { useSteadyFocus } from '../../../frame/useSteadyFocus'
import { useKeysAfterChoice } from '../../../studio/useKeysAfterChoice'
import styles from './Board.module.css'
import { moveTo } from './boardActions'
import { StatementList } from './StatementList'
import { type BoardParts, isLoose, useBoard, useIsBlocked } from './ThemeBoard'
import { TickedBar } from './TickedBar'
import { useBoardDrop } from './useBoardDrop'

interface InboxProps extends BoardParts {
  /** Leads to the interview, where statements are written. */
  write: () => void
}

/** The statements of an interview that wait for a theme, or all of them. */
export function Inbox({ board, work, write }: InboxProps) {
  const { statements } = work
  const filter = useBoard(board, (state) => state.filter)
  const query = useBoard(board, (state) => state.query)
  const isBlocked = useIsBlocked(board)
  const field = useRef<HTMLInputElement>(null)
  const list = useKeysAfterChoice<HTMLDivElement>(
    useBoard(board, ({ ticked }) => Object.keys(ticked).length > 0),
  )
  const steady = useSteadyFocus<HTMLElement>()
  // Worked out even when all statements are listed, because the head and the toggle always show
  // how many are loose.
  const loose = useMemo(() => statements.filter((one) => isLoose(work, one)), [work, statements])
  const listed = filter === 'loose' ? loose : statements
  // The search works within the filter. With 10 statements of which 4 are loose, a query that fits
  // 1 loose and 2 others finds 1 under "loose" and 3 under "all".
  const found = useMemo(() => matching(listed, query), [listed, query])
  // Drops are handled only while loose statements are listed, since moving to the empty name means
  // belonging to no theme. Under "all" there is no handler. A dragged theme is ignored here: only
  // drags without `theme` carry statements.
  const drop = useBoardDrop(
    board,
    filter === 'loose'
      ? (drag) => void (drag.theme === undefined && moveTo(board, drag.expected, ''))
      : undefined,
  )
  return (
    <section aria-label="Experiential statements" className={styles.pane} {...steady} {...drop}>
      <header className={styles.head}>
        <h2>Experiential statements</h2>
        <p>
          {loose.length} not yet in a personal theme · {statements.length} in this interview
        </p>
        <button type="button" disabled={isBlocked} className={buttons.quiet} onClick={write}>
          <Icon name="plus" size={14} />
          Write a statement
        </button>
      </header>
      <div className={styles.tools}>
        <Toggles
          label="Statement inbox"
          names={{
            loose: `Not yet in a theme ${loose.length}`,
            all: `All statements ${statements.length}`,
          }}
          value={filter}
          onChoose={(chosen) => board.set({ filter: chosen, ticked: {} })}
        />
        <input
          ref={field}
          type="search"
          aria-label="Find experiential statements"
          placeholder="Find a statement or personal theme"
          className={fields.field}
          value={query}
          onChange={({ target }) => board.set({ query: target.value })}
        />
      </div>
      <TickedBar board={board} shown={found} />
      <div ref={list} className={styles.list}>
        <StatementList board={board} work={work} statements={found} isInInbox />
        {found.length === 0 && (
          <NothingListed board={board} work={work} write={write} field={field} />
        )}
      </div>
    </section>
  )
}

function matching(statements: readonly CaseStatement[], query: string): readonly CaseStatement[] {
  // Made once per query and used for each statement.
  const isFound = finder(query)
  // A statement is also found by the name of its theme, so that typing the name brings up what
  // belongs to it.
  return statements.filter(({ text, pet }) => isFound(text) || isFound(pet))
}

/** Why the inbox is empty, and what can be done about it. */
function NothingListed({
  board,
  work,
  write,
  field,
}: InboxProps & { field: RefObject<HTMLInputElement | null> }) {
  // Spaces alone do not count as a search, so they lead to the explanation below and not to "No
  // matching statements".
  const isSearched = useBoard(board, ({ query }) => query.trim() !== '')
  // Decides whether a wider search is offered; under "all" there is nothing wider to search.
  const isLooseOnly = useBoard(board, ({ filter }) => filter === 'loose')
  const button = (label: string, onClick: () => void) => (
    <button type="button" className={buttons.button} onClick={onClick}>
      {label}
    </button>
  )
  // Clears the ticks along with the filter, as the toggle above does, so that no selection is
  // carried from one listing into the other.
  const showAll = () => board.set({ filter: 'all', ticked: {} })
  // Has to be asked first: without any statements the later explanations would also be reached,
  // but would be misleading.
  if (work.statements.length === 0) {
    return (
      <EmptyState title="Start with a source passage" action={button('Write a statement', write)}>
        Write a statement in the transcript. It will appear here ready to work with.
      </EmptyState>
    )
  }
  // Here there are statements, yet none is listed and nothing is searched for. As a blank query
  // hides nothing, the filter must be "loose" with no loose statement left.
  if (!isSearched) {
    return (
      <EmptyState
        title="Every statement is in a personal theme"
        action={button('View all statements', showAll)}
      >
        You can keep reviewing or move statements between themes.
      </EmptyState>
    )
  }
  const clear = () => {
    board.set({ query: '' })
    // The button that was pressed vanishes with the search, so the focus goes to the search field
    // and is not lost.
    field.current?.focus()
  }
  return (
    <div className={styles.nothing}>
      <p>No matching statements</p>
      {button('Clear search', clear)}
      {isLooseOnly && button('Search all statements', showAll)}
    </div>
  )
}
