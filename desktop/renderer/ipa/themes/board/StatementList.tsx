/*
 * Draws the statements for the inbox and for an open theme alike. It draws only the rows that
 * `useRowsInReach` hands out, followed by the `end` element from the same hook.
 */
import type { CaseStatement } from '../../../../shared/ipa/caseStatements'
import { useRowsInReach } from '../../../frame/useRowsInReach'
import { StatementRow } from './StatementRow'
import type { BoardParts } from './ThemeBoard'

interface StatementListProps extends BoardParts {
  statements: readonly CaseStatement[]
  /**
   * Set by the inbox; lists inside a theme leave it out.
   */
  isInInbox?: boolean
}

export function StatementList({ board, work, statements, isInInbox }: StatementListProps) {
  const { rows, end } = useRowsInReach(statements)
  return (
    <>
      <ul>
        {rows.map((statement) => (
          <StatementRow
            key={statement.key}
            board={board}
            work={work}
            statement={statement}
            isInInbox={isInInbox}
          />
        ))}
      </ul>
      {end}
    </>
  )
}
