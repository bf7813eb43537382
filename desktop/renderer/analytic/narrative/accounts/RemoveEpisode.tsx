/*
 * Takes one episode out of an account, unless a comparison lists that episode. A press either
 * sends the removal through the road or brings up a message that names the comparison and opens
 * it. The comparison is looked up on each render, so the message goes away once the episode is
 * unticked there.
 */
import { useState } from 'react'
import { accountComparisonName } from '../../../../shared/analytic/narrativeAccounts'
import buttons from '../../../frame/controls/buttons.module.css'
import { Failure } from '../../../frame/controls/Failure'
import { firstClick } from '../../../frame/firstClick'
import { removeEpisode } from '../accountChanges'
import type { NarrativeHost } from '../NarrativeHost'
import { useAccountComparisons } from '../useNarrativeSources'

interface RemoveEpisodeProps {
  host: NarrativeHost
  accountId: string
  episodeId: string
}

/** An episode that a comparison is about stays: that one is named, with the way to it. */
export function RemoveEpisode({ host, accountId, episodeId }: RemoveEpisodeProps) {
  const { road, openComparison } = host
  // Set by a press that was held back and not reset afterwards. The message needs a comparison as
  // well, so this alone shows nothing.
  const [isTried, setTried] = useState(false)
  // A comparison without episodeIds doesn't hold the episode back.
  const comparison = useAccountComparisons(road).find(({ episodeIds }) =>
    episodeIds?.includes(episodeId),
  )
  function remove() {
    if (comparison) setTried(true)
    else void road.act('Remove narrative episode', removeEpisode(accountId, episodeId))
  }
  return (
    <>
      <button type="button" className={buttons.quiet} onClick={firstClick(remove)}>
        Remove episode
      </button>
      {isTried && comparison && (
        <Failure
          error={`The comparison “${accountComparisonName(road.controller.get().accounts, comparison)}” is about this episode. Untick it there, and it can be removed.`}
          action={
            <button
              type="button"
              className={buttons.button}
              onClick={() => openComparison(comparison.id)}
            >
              Open the comparison
            </button>
          }
        />
      )}
    </>
  )
}
