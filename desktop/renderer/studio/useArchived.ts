import { useMemo, useState } from 'react'
import { inUse } from '../../shared/coding/codeCategories'

interface Archivable {
  archived?: boolean
}

export interface ArchiveSwitch {
  hasArchived: boolean
  showsArchived: boolean
  showArchived: (shows: boolean) => void
}

/** A list shows either what is in use or what is archived; the latter only for as long as there is any. */
export function useArchived<Item extends Archivable>(
  items: readonly Item[],
  startsArchived = false,
): ArchiveSwitch & { current: Item[]; shown: Item[] } {
  const [showsArchived, showArchived] = useState(startsArchived)
  const current = useMemo(() => inUse(items), [items])
  const hasArchived = current.length < items.length
  if (showsArchived && !hasArchived) showArchived(false)
  const shown = useMemo(
    () => (showsArchived ? items.filter(({ archived }) => archived) : current),
    [items, current, showsArchived],
  )
  return { hasArchived, showsArchived, showArchived, current, shown }
}
