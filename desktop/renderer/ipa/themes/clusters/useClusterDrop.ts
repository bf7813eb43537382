import { useDropOf } from '../../../frame/drags/useDropOf'
import { parseRecord } from '../../../frame/pageStorage'
import type { Clusters } from './useClusters'

export const CLUSTER_DRAG = 'application/x-kw-case-statements'

/** For a place of the arrangement that is shown: statements are dropped there. */
export const useClusterDrop = ({ work, shown, isLocked, move }: Clusters, target: string) =>
  useDropOf(
    CLUSTER_DRAG,
    !isLocked &&
      ((text) => {
        const { arrangement, keys } = parseRecord(text)
        const isKnown = (key: unknown) => work.statements.some((one) => one.key === key)
        // Another arrangement may have been chosen meanwhile.
        const isHere = arrangement === shown?.id && Array.isArray(keys) && keys.every(isKnown)
        if (isHere) move(target, keys)
      }),
  )
