import type { CSSProperties } from 'react'
import type { PageStatement } from '../../../shared/ipa/pageStatements'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { openMenuUnder } from '../openMenu'
import { statementItems, themeTagItems } from '../table/themeMenus'
import styles from './Margins.module.css'
import type { PageLook } from './PageLook'
import { statementColours, themeOf } from './statementColours'

interface StatementItemProps {
  turn: TranscriptSegment
  statement: PageStatement
  look: PageLook
  isFamily: boolean
  isVoiced: boolean
  tabIndex: number
}

/** An experiential statement in its margin. */
export function StatementItem(props: StatementItemProps) {
  const { turn, statement, look, isFamily, isVoiced, tabIndex } = props
  const { key, annotation, text, span, whole, lost } = statement
  const { desk } = look.page
  const theme = themeOf(statement, look)
  const { dot } = statementColours(statement, look)
  return (
    <div
      data-margin-key={key}
      data-kind="statement"
      data-from={span?.start}
      data-whole={whole || undefined}
      data-lost={lost || undefined}
      data-unheld={dot === '' || undefined}
      data-family={isFamily || undefined}
      data-voiced={isVoiced || undefined}
      className={styles.item}
      style={{ '--dot': dot || undefined } as CSSProperties}
    >
      <button
        type="button"
        tabIndex={tabIndex}
        aria-label={`Actions for statement: ${text}`}
        aria-haspopup="menu"
        className={styles.statement}
        onClick={({ currentTarget }) =>
          annotation &&
          openMenuUnder(
            desk,
            currentTarget,
            'Statement actions',
            statementItems(desk, turn, annotation, look.pets),
          )
        }
      >
        {text}
        {/* Not on a line of its own. */}
        <span aria-hidden="true" className={styles.dot}>
          {'\u00a0●'}
        </span>
      </button>
      {theme && annotation && (
        <button
          type="button"
          tabIndex={tabIndex}
          aria-label={`Personal theme: ${theme.name}`}
          aria-haspopup="menu"
          title={theme.name}
          className={styles.theme}
          style={{ '--hue': theme.hue } as CSSProperties}
          onClick={({ currentTarget }) =>
            openMenuUnder(
              desk,
              currentTarget,
              'Personal theme',
              themeTagItems(desk, annotation, look.pets),
            )
          }
        >
          <small aria-hidden="true">PET</small> <span>{theme.name}</span>
        </button>
      )}
      {lost && <small className={styles.lost}>words changed</small>}
    </div>
  )
}
