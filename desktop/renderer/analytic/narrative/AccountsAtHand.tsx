import { Fragment } from 'react'
import { accountComparisonName } from '../../../shared/analytic/narrativeAccounts'
import { inUse } from '../../../shared/coding/codeCategories'
import type { DrawPassage } from '../../coding/usePassages'
import buttons from '../../frame/controls/buttons.module.css'
import { LazyFold } from '../../frame/controls/LazyFold'
import text from '../../frame/controls/text.module.css'
import { useDraft } from '../../studio/useWorkspace'
import styles from './AccountsAtHand.module.css'
import type { NarrativeHost } from './NarrativeHost'
import { useAccountComparisons } from './useNarrativeSources'

interface AccountsAtHandProps {
  host: NarrativeHost
  row: DrawPassage
}

/** Every account and comparison, to return to while the findings are written. */
export function AccountsAtHand({ host, row }: AccountsAtHandProps) {
  const accounts = useDraft(host.road.controller, (draft) => draft.accounts)
  const comparisons = useAccountComparisons(host.road)
  return (
    <div>
      {inUse(accounts).map(({ id, name, interpretation, episodes }) => (
        <LazyFold key={id} title={name}>
          {() => (
            <div className={styles.content}>
              <p className={styles.written}>{interpretation || 'No account interpretation yet.'}</p>
              {episodes.map(({ id, name, evidenceIds }) => (
                <section key={id}>
                  <h3>{name}</h3>
                  {evidenceIds.map((passageId) => (
                    <Fragment key={passageId}>{row(passageId)}</Fragment>
                  ))}
                </section>
              ))}
            </div>
          )}
        </LazyFold>
      ))}
      {inUse(comparisons).map((comparison) => (
        <LazyFold key={comparison.id} title={accountComparisonName(accounts, comparison)}>
          {() => (
            <div className={styles.content}>
              <p className={styles.written}>
                {comparison.memo || 'No comparison memo written yet.'}
              </p>
              {comparison.question && <p className={text.quiet}>{comparison.question}</p>}
              <button
                type="button"
                className={buttons.button}
                onClick={() => host.openComparison(comparison.id)}
              >
                Open account comparison
              </button>
            </div>
          )}
        </LazyFold>
      ))}
    </div>
  )
}
