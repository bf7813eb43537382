import { NarrativeBuilder } from './accounts/NarrativeBuilder'
import type { NarrativeHost } from './NarrativeHost'
import { NarrativeTimeline } from './timeline/NarrativeTimeline'
import { useNarrativePassages } from './useNarrativePassages'

/** Accounts and their episodes, under the line of the one in hand. */
export function AccountsStage({ host }: { host: NarrativeHost }) {
  const { accounts, row } = useNarrativePassages(host)
  const chosen = accounts.find(({ id }) => id === host.selected)
  return (
    <>
      {chosen && <NarrativeTimeline host={host} account={chosen} row={row} />}
      <NarrativeBuilder host={host} accounts={accounts} row={row} />
    </>
  )
}
