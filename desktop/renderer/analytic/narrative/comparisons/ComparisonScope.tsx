/*
 * Offers the episodes of both accounts as checkboxes and stores the ticked ones as the
 * comparison's episodeIds. No ticked state is kept here: a box calls choose, the change goes
 * through the road, and the box shows what the record then holds.
 */
import type {
  NarrativeAccountRecord,
  NarrativeComparisonRecord,
} from '../../../../shared/analytic/analyticState'
import fields from '../../../frame/controls/fields.module.css'
import { useBusy } from '../../../studio/useWorkspace'
import { recordIn } from '../../../study/recordIn'
import type { NarrativeHost } from '../NarrativeHost'
import styles from './ComparisonScope.module.css'
import { changeAccountComparison } from './comparisonChanges'

interface ComparisonScopeProps {
  host: NarrativeHost
  accounts: readonly NarrativeAccountRecord[]
  comparison: NarrativeComparisonRecord
}

/** Which episodes a comparison is about, where it isn't the whole accounts. */
export function ComparisonScope({ host, accounts, comparison }: ComparisonScopeProps) {
  const { road } = host
  // One list serves both accounts, so an episode of either side is ticked and unticked in the same
  // way.
  const { id: comparisonId, leftAccountId, rightAccountId, episodeIds = [] } = comparison
  // An undo can take the episode away.
  const isBusy = useBusy(road.controller)
  // The list is taken from the record as the change is applied and not from this render, so a
  // second tick builds on the first.
  const choose = (episodeId: string, isChosen: boolean) =>
    road.edit(
      changeAccountComparison(comparisonId, ({ episodeIds = [] }) => {
        // The id is taken out first in either case, which keeps it from being listed twice. From
        // e1 and e2, ticking e3 gives e1, e2, e3, and unticking e1 gives e2.
        const others = episodeIds.filter((id) => id !== episodeId)
        // A newly ticked episode goes last, so the order is that of ticking and not of the
        // narration.
        return { episodeIds: isChosen ? [...others, episodeId] : others }
      }),
      { label: 'Choose the episodes a comparison is about' },
    )
  return (
    <div className={styles.scope}>
      <p className={fields.hint}>
        Leave every episode unticked while the comparison is about the whole accounts.
      </p>
      {[leftAccountId, rightAccountId].map((accountId) => {
        // An account that can't be found gets no fieldset, and its ticked ids stay in the record.
        const account = recordIn(accounts, accountId)
        return (
          account && (
            <fieldset key={accountId}>
              <legend className={fields.label}>{account.name}</legend>
              {account.episodes.map(({ id, name }) => (
                <label key={id}>
                  <input
                    type="checkbox"
                    checked={episodeIds.includes(id)}
                    disabled={isBusy}
                    onChange={({ target }) => choose(id, target.checked)}
                  />
                  {name}
                </label>
              ))}
              {account.episodes.length === 0 && (
                <p className={fields.hint}>No episodes arranged in this account yet.</p>
              )}
            </fieldset>
          )
        )
      })}
    </div>
  )
}
