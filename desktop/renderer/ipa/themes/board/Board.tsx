/*
 * Shows the inbox of statements beside the personal themes and owns the one `ThemeBoard` that both
 * work on. The board is made on the first render and keeps state such as the filter, the ticks and
 * the open theme; the components read it through `useBoard`. After each render it is handed the
 * latest work and moves, so that actions given just the board act on current data. A status line
 * tells of the last move and offers to undo it.
 */
import { useInsertionEffect, useState } from 'react'
import { countOf } from '../../../../shared/plain/countOf'
import buttons from '../../../frame/controls/buttons.module.css'
import { Failure } from '../../../frame/controls/Failure'
import text from '../../../frame/controls/text.module.css'
import { useSteadyFocus } from '../../../frame/useSteadyFocus'
import { useDesk } from '../../StudioDesk'
import { type StatementMoves, useStatementMoves } from '../linking/useStatementMoves'
import type { CaseWork } from '../useCaseWork'
import styles from './Board.module.css'
import { undoMove } from './boardActions'
import { Inbox } from './Inbox'
import { PetList } from './PetList'
import { ThemeBoard, useBoard, useIsBlocked, useWorkOnBoard } from './ThemeBoard'

interface BoardProps {
  work: CaseWork
  /** Leads to the interview, where statements are written. */
  write: () => void
  /** Shows where statements are sorted before they are themes. */
  openClusters: () => void
}

/** The statements of an interview beside its personal themes. */
export function Board({ work: stored, write, openClusters }: BoardProps) {
  // The second argument words the notice shown in the status line, from the list of statements
  // that were moved.
  const moves = useStatementMoves(
    stored.desk,
    (moved) => `${countOf(moved.length, 'statement')} moved.`,
  )
  // The initialiser runs once, so the board and its state outlast later renders. A changed
  // `stored` does not make a new board; it gets there through the effect below.
  const [board] = useState(() => new ThemeBoard(stored, moves))
  // The panes are drawn from this, which takes the board into account, and not from the `stored`
  // prop directly.
  const work = useWorkOnBoard(board, stored)
  // Before any other effect, so that all of them find the latest.
  useInsertionEffect(() => {
    // There is no dependency list, so this runs after every render of the component. Otherwise
    // handlers that reach through the board would go on using the work and moves of the first
    // render.
    board.work = work
    board.moves = moves
  })
  const steady = useSteadyFocus<HTMLDivElement>()
  const showsQuotes = useBoard(board, (state) => state.showsQuotes)
  const isBlocked = useIsBlocked(board)
  return (
    <section aria-label="Your personal themes" className={styles.board}>
      <div {...steady} className={styles.top}>
        <Done board={board} moves={moves} />
        <label>
          <input
            type="checkbox"
            checked={showsQuotes}
            onChange={({ target }) => board.set({ showsQuotes: target.checked })}
          />
          Quotations
        </label>
      </div>
      <Failure error={moves.error} />
      <div className={styles.panes}>
        <Inbox board={board} work={work} write={write} />
        <PetList board={board} work={work} />
      </div>
      <footer className={styles.foot}>
        Try relationships before naming a personal theme
        <button type="button" disabled={isBlocked} className={buttons.quiet} onClick={openClusters}>
          Working clusters
        </button>
      </footer>
    </section>
  )
}

/** What was done last, and the way back. */
function Done({ board, moves }: { board: ThemeBoard; moves: StatementMoves }) {
  // While a link is being saved, a notice gives way to "Saving move…" and the undo button is
  // disabled, so a move cannot be taken back before it is settled. The tooltip keeps the notice
  // itself.
  const isLinking = useDesk(board.work.desk, (state) => state.isLinking)
  const isBlocked = useIsBlocked(board)
  return (
    <span role="status" className={styles.done}>
      <span title={moves.notice} className={text.oneLine}>
        {isLinking && moves.notice ? 'Saving move…' : moves.notice}
      </span>
      {moves.undo && (
        <button
          type="button"
          disabled={isBlocked || isLinking}
          className={buttons.quiet}
          onClick={() => void undoMove(board)}
        >
          Undo move
        </button>
      )}
    </span>
  )
}
