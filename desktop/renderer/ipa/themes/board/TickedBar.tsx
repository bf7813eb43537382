import type { CaseStatement } from '../../../../shared/ipa/caseStatements'
import buttons from '../../../frame/controls/buttons.module.css'
import { Icon } from '../../../frame/controls/Icon'
import { openMenuUnder } from '../../openMenu'
import styles from './Board.module.css'
import { destinations } from './boardActions'
import { type ThemeBoard, useBoard, useIsBlocked } from './ThemeBoard'

interface TickedBarProps {
  board: ThemeBoard
  /** What the list below shows. */
  shown: readonly CaseStatement[]
}

/** What can be done with the statements that are ticked, and until then why one ticks them: the list below keeps still. */
export function TickedBar({ board, shown }: TickedBarProps) {
  const ticked = useBoard(board, (state) => state.ticked)
  const isBlocked = useIsBlocked(board)
  const count = Object.keys(ticked).length
  if (count === 0) {
    return (
      <p className={styles.ticked}>
        Select statements to build a personal theme, or drag them into an existing theme.
      </p>
    )
  }
  const outside = count - shown.filter(({ key }) => key in ticked).length
  return (
    <section aria-label="Move selected statements" className={styles.ticked}>
      <span>{count} selected</span>
      {outside > 0 && <span className={styles.quiet}>{outside} outside this list</span>}
      <button
        type="button"
        aria-label="Move statements to theme"
        disabled={isBlocked}
        className={buttons.button}
        onClick={({ currentTarget }) =>
          openMenuUnder(board.work.desk, currentTarget, 'Move to…', destinations(board, ticked))
        }
      >
        Move to…
        <Icon name="chevronDown" size={14} />
      </button>
      <button
        type="button"
        disabled={isBlocked}
        className={buttons.quiet}
        onClick={() => board.set({ ticked: {} })}
      >
        Clear
      </button>
    </section>
  )
}
