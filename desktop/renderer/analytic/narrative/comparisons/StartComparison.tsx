import type { RefObject } from 'react'
import type { NarrativeAccountRecord } from '../../../../shared/analytic/analyticState'
import { inUse } from '../../../../shared/coding/codeCategories'
import type { DrawPassage } from '../../../coding/usePassages'
import buttons from '../../../frame/controls/buttons.module.css'
import fields from '../../../frame/controls/fields.module.css'
import type { NarrativeHost } from '../NarrativeHost'
import { AccountPicker } from './AccountPicker'
import styles from './ComparisonDesk.module.css'

export type Sides = readonly [first: string, second: string]

interface StartComparisonProps {
  host: NarrativeHost
  accounts: readonly NarrativeAccountRecord[]
  quote: DrawPassage
  /** Ids of the accounts chosen so far. */
  sides: Sides
  onSides: (sides: Sides) => void
  onStart: () => void
  starter: RefObject<HTMLButtonElement | null>
}

/** Chooses the two accounts of a new comparison. */
export function StartComparison(props: StartComparisonProps) {
  const { host, accounts, quote, sides, onSides, onStart, starter } = props
  const [first, second] = sides
  const current = inUse(accounts)
  return (
    <div className={styles.desk}>
      <header>
        <h2>Compare two accounts</h2>
        <p className={fields.hint}>Keep each telling, its context and episode sequence in view.</p>
      </header>
      <div className={styles.pair}>
        <AccountPicker
          label="First"
          {...{ host, quote }}
          accounts={current.filter(({ id }) => id !== second)}
          value={first}
          onChoose={(id) => onSides([id, second])}
        />
        <AccountPicker
          label="Second"
          {...{ host, quote }}
          accounts={current.filter(({ id }) => id !== first)}
          value={second}
          onChoose={(id) => onSides([first, id])}
        />
      </div>
      <footer className={fields.row}>
        <button
          ref={starter}
          type="button"
          className={buttons.primary}
          disabled={!first || !second || first === second}
          onClick={onStart}
        >
          Start comparison
        </button>
        {current.length < 2 && (
          <p className={fields.hint}>
            Create two accounts in Accounts and episodes to compare them.
          </p>
        )}
      </footer>
    </div>
  )
}
