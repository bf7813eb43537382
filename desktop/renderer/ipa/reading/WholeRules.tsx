import type { CSSProperties } from 'react'
import type { TurnItems } from './itemsBeside'
import { keyTokens } from './keyTokens'
import type { PageLook } from './PageLook'
import styles from './PageTurn.module.css'
import { statementColours } from './statementColours'

/** More would come too far out into the margin. */
const MOST = 3

interface WholeRulesProps {
  items: TurnItems
  look: PageLook
  /** The personal theme whose statements are lit. */
  family: string
}

/** Lines beside a turn's text, for what is written about all of it. */
export function WholeRules({ items, look, family }: WholeRulesProps) {
  const whole = items.statements.filter((statement) => statement.whole).slice(0, MOST)
  const hasWholeNote = items.notes.some(({ span }) => !span)
  return (
    <>
      {whole.map((statement, step) => (
        <span
          key={statement.key}
          aria-hidden="true"
          data-statement-ids={keyTokens([statement.key])}
          data-family={(family !== '' && statement.annotation?.pet === family) || undefined}
          className={styles.rule}
          style={
            {
              '--step': step,
              '--dot': statementColours(statement, look).dot || 'var(--ink-faint)',
            } as CSSProperties
          }
        />
      ))}
      {hasWholeNote && <span aria-hidden="true" className={styles.noteRule} />}
    </>
  )
}
