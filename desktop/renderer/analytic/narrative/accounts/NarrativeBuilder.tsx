import type { DrawPassage } from '../../../coding/usePassages'
import type { NarrativeHost } from '../NarrativeHost'
import type { AccountOutline } from '../useNarrativePassages'
import { AccountsPane } from './AccountsPane'
import { MarkedPassages } from './MarkedPassages'
import styles from './NarrativeBuilder.module.css'
import { useAccountDesk } from './useAccountDesk'

interface NarrativeBuilderProps {
  host: NarrativeHost
  accounts: readonly AccountOutline[]
  row: DrawPassage
}

/** Marked passages beside the accounts that they become episodes of. */
export function NarrativeBuilder({ host, accounts, row }: NarrativeBuilderProps) {
  const desk = useAccountDesk(host, accounts)
  return (
    <div data-fills="" className={styles.builder}>
      <MarkedPassages host={host} desk={desk} row={row} />
      <AccountsPane host={host} desk={desk} row={row} />
    </div>
  )
}
