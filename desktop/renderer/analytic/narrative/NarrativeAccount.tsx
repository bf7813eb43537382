import { newNarrativeFinding } from '../../../shared/analytic/findingsSections'
import { AccountIntroduction } from '../findings/AccountIntroduction'
import { FindingsAccount } from '../findings/FindingsAccount'
import { AccountsAtHand } from './AccountsAtHand'
import type { NarrativeHost } from './NarrativeHost'
import { useNarrativePassages } from './useNarrativePassages'
import { useNarrativeSources } from './useNarrativeSources'

/** The written account of a narrative analysis. */
export function NarrativeAccount({ host }: { host: NarrativeHost }) {
  const { road } = host
  const { accounts, quote, row } = useNarrativePassages(host)
  return (
    <FindingsAccount
      {...{ road, quote, row }}
      storageKey="kw-narrative-finding-"
      newSection={newNarrativeFinding}
      introduction={
        <AccountIntroduction road={road}>
          <AccountsAtHand host={host} row={row} />
        </AccountIntroduction>
      }
      sources={useNarrativeSources(road, accounts)}
      sourcesTitle="Accounts, episodes and comparisons this section draws on"
      noSources="Accounts, episodes and comparisons appear here as you develop them."
    />
  )
}
