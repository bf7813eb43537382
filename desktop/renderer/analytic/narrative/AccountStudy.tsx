import { useRef } from 'react'
import buttons from '../../frame/controls/buttons.module.css'
import { EmptyState } from '../../frame/controls/EmptyState'
import { TopControl } from '../../frame/controls/TopControl'
import { Field } from '../../studio/Field'
import findings from '../../studio/findings/account.module.css'
import { ReviewSections } from '../../studio/ReviewSections'
import { useDraft } from '../../studio/useWorkspace'
import { AccountChooser } from './AccountChooser'
import styles from './AccountStudy.module.css'
import { editAccount } from './accountChanges'
import type { NarrativeHost } from './NarrativeHost'
import { NarrativeTimeline } from './timeline/NarrativeTimeline'
import { useNarrativePassages } from './useNarrativePassages'

/** One account interpreted as a whole, under the line of its episodes. */
export function AccountStudy({ host }: { host: NarrativeHost }) {
  const { accounts, row } = useNarrativePassages(host)
  const account = accounts.find(({ id }) => id === host.selected)
  return (
    <div data-fills="" className={findings.account}>
      <AccountChooser host={host} accounts={accounts} />
      <section aria-label="Narrative interpretation" className={styles.study}>
        {account ? (
          <>
            <NarrativeTimeline host={host} account={account} row={row} />
            <Interpretation key={account.id} host={host} accountId={account.id} />
          </>
        ) : (
          <EmptyState title="Interpret within the account">
            Create an account first. Your episodes and source context remain alongside your writing.
          </EmptyState>
        )}
      </section>
    </div>
  )
}

function Interpretation({ host, accountId }: { host: NarrativeHost; accountId: string }) {
  const pane = useRef<HTMLDivElement>(null)
  const account = useDraft(host.road.controller, ({ accounts }) =>
    accounts.find(({ id }) => id === accountId),
  )
  if (!account) return null
  const write = (name: 'voice' | 'interpretation') => ({
    value: account[name],
    change: (text: string) => editAccount(host.road, accountId, { [name]: text }),
  })
  return (
    <div ref={pane} className={findings.scroller}>
      <ReviewSections scroller={pane} watch={accountId} />
      <div className={findings.page}>
        <h2 className={styles.name}>{account.name}</h2>
        <section data-review-section="Voice">
          <Field
            label="Voice, audience and telling"
            placeholder="How is this story told, to whom, and within what interaction?"
            {...write('voice')}
          />
        </section>
        <section data-review-section="Interpretation">
          <Field prose label="Interpretation of the account" {...write('interpretation')} />
        </section>
        <button
          type="button"
          aria-label={`Compare this account: ${account.name}`}
          className={`${buttons.button} ${styles.compare}`}
          onClick={() => host.compare(accountId)}
        >
          Compare this account
        </button>
      </div>
      <TopControl />
    </div>
  )
}
