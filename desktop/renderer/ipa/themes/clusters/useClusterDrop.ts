import { type DragEvent, useState } from 'react'
import { parseRecord } from '../../../frame/pageStorage'
import type { Clusters } from './useClusters'

export const CLUSTER_DRAG = 'application/x-kw-case-statements'

/** For a place of the arrangement that is shown: statements are dropped there. */
export function useClusterDrop({ work, shown, isLocked, move }: Clusters, target: string) {
  const [isOver, setOver] = useState(false)
  if (isLocked) return {}
  return {
    'data-over': isOver || undefined,
    onDragOver(event: DragEvent) {
      if (!event.dataTransfer.types.includes(CLUSTER_DRAG)) return
      event.preventDefault()
      event.dataTransfer.dropEffect = 'move'
      setOver(true)
    },
    onDragLeave({ currentTarget, relatedTarget }: DragEvent) {
      if (!currentTarget.contains(relatedTarget as Node | null)) setOver(false)
    },
    onDrop(event: DragEvent) {
      setOver(false)
      if (!event.dataTransfer.types.includes(CLUSTER_DRAG)) return
      event.preventDefault()
      const { arrangement, keys } = parseRecord(event.dataTransfer.getData(CLUSTER_DRAG))
      const isKnown = (key: unknown) => work.statements.some((one) => one.key === key)
      // Another arrangement may have been chosen meanwhile.
      if (arrangement === shown?.id && Array.isArray(keys) && keys.every(isKnown))
        move(target, keys)
    },
  }
}
