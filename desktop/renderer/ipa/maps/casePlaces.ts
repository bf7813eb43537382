import type { MapPositionStore } from '../../map/MapGraph'
import { layPlacesOver, loadMapPositions, saveMapPositions } from '../../map/mapPositions'

interface CasePlaces {
  storageKey: string
  positionStore: MapPositionStore
}

/**
 * Keeps one arrangement for each level of an interview's map. Once, each open theme had its own: what hasn't been on
 * the level since then begins where it stood there.
 */
export function casePlaces(
  projectId: string,
  caseId: string,
  showsAll: boolean,
  openTheme: string,
): CasePlaces {
  const map = `kw-case-map-v6:${projectId}:${caseId}`
  const positionStore: MapPositionStore = {
    load(spacing, storageKey) {
      const places = loadMapPositions(storageKey, spacing)
      if (showsAll || !openTheme) return places
      return layPlacesOver(loadMapPositions(`${map}:${openTheme}`, spacing), places)
    },
    save: (spacing, places, storageKey) => saveMapPositions(storageKey, spacing, places),
  }
  return { storageKey: `${map}:${showsAll ? 'all' : 'pets'}`, positionStore }
}
