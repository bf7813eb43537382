import { inUse } from '../../../../shared/coding/codeCategories'
import { Fold } from '../../../frame/controls/Fold'
import { ArchiveOrRevise } from '../../../studio/ArchiveOrRevise'
import { changeAccount } from '../accountChanges'
import type { NarrativeHost } from '../NarrativeHost'
import type { AccountOutline } from '../useNarrativePassages'
import { useAccountComparisons } from '../useNarrativeSources'
import type { AccountDesk } from './useAccountDesk'

interface AccountOptionsProps {
  host: NarrativeHost
  desk: AccountDesk
  account: AccountOutline
}

/** The ways to end the use of an account, or to begin it anew. */
export function AccountOptions({ host, desk, account }: AccountOptionsProps) {
  const { act } = host.road
  const { id } = account
  const isCompared = inUse(useAccountComparisons(host.road)).some(
    ({ leftAccountId, rightAccountId }) => [leftAccountId, rightAccountId].includes(id),
  )
  const archive = (archived: boolean) =>
    act(
      archived ? 'Archive account' : 'Restore account',
      changeAccount(id, () => ({ archived })),
    )
  return (
    <Fold title="Account options">
      <ArchiveOrRevise
        kind="account"
        item={account}
        others={desk.current.filter((other) => other.id !== id)}
        hint={[
          'The account you revise is archived with its writing. The new one keeps its interviews and its episodes with the passages they link.',
          isCompared &&
            'Comparisons stay with the archived account: archive them too before you export.',
        ]
          .filter(Boolean)
          .join(' ')}
        onArchive={(archived) => void archive(archived)}
        onToggle={() => desk.setMessage('')}
        onRevise={(name, partnerId) => desk.revise(id, name, partnerId)}
      />
    </Fold>
  )
}
