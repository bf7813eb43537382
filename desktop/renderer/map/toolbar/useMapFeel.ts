/*
 * Holds the map's preferences, the nodes' own sizes and the scope of the size slider, and has
 * changes to the first two saved. A change shows at once through state, while its saving waits in
 * useAtRest until the slider rests. Scope is never saved and starts at 'all'.
 */
import { useState } from 'react'
import { loadMapPreferences, type MapPreferences, saveMapPreferences } from '../mapPreferences'
import { loadNodeSizes, type NodeSizes, saveNodeSizes } from '../nodeSizes'
import { useAtRest } from './useAtRest'

/** Which nodes the size slider works on. */
export type SizeScope = 'all' | 'themes' | 'statements' | 'selected'

/** How this person likes to see a map. */
export interface MapFeel {
  preferences: MapPreferences
  sizes: NodeSizes
  change: (patch: Partial<MapPreferences>) => void
  changeSizes: (sizes: NodeSizes) => void
  scope: SizeScope
  setScope: (scope: SizeScope) => void
}

export function useMapFeel(feelKey: string | undefined, viewKey: string): MapFeel {
  const [preferences, setPreferences] = useState(() => loadMapPreferences(feelKey))
  const [own, setOwn] = useState(() => ({ viewKey, sizes: loadNodeSizes(viewKey) }))
  // Set during rendering, so React renders again before anything below sees the former view's
  // sizes. Preferences have no such step: they're loaded once, for the first feelKey.
  if (own.viewKey !== viewKey) setOwn({ viewKey, sizes: loadNodeSizes(viewKey) })
  const [scope, setScope] = useState<SizeScope>('all')
  // Two separate waits, since newer work replaces older: with a shared one, a size change soon
  // after a spacing change would drop the saving of the spacing.
  const [keepPreferences, keepSizes] = [useAtRest(), useAtRest()]

  function change(patch: Partial<MapPreferences>) {
    const next = { ...preferences, ...patch }
    setPreferences(next)
    keepPreferences(() => saveMapPreferences(next, feelKey))
  }

  // Takes the whole set, not a patch. The view's key is captured with it, so a late save still
  // goes to the view it was made in.
  function changeSizes(sizes: NodeSizes) {
    setOwn({ viewKey, sizes })
    keepSizes(() => saveNodeSizes(viewKey, sizes))
  }

  return { preferences, sizes: own.sizes, change, changeSizes, scope, setScope }
}
