import { useMemo } from 'react'
import { mapValues } from '../../../shared/plain/mapValues'
import { codeNodeId } from '../../map/codeNodes'
import type { MapPositionStore } from '../../map/MapGraph'
import type { MapArrangement } from '../../map/MapHost'
import { loadMapPositions, saveMapPositions } from '../../map/mapPositions'
import { mapSpacingFactor } from '../../map/mapPreferences'
import { useThemeDesk } from '../themes/ThemeDesk'
import { arrangeThemes } from './arrangement/arrangeThemes'
import { orderThemes } from './arrangement/orderThemes'
import { earlierPlaces } from './earlierPlaces'
import type { MapContent } from './MapContent'

interface Places {
  storageKey: string
  positionStore: MapPositionStore
  arrangement: MapArrangement
}

/**
 * Where themes stand: as they were left on this computer, which has a place for each when they are sorted and when
 * they are not, or else in the order in which they are read.
 */
export function useMapPlaces(content: MapContent): Places {
  const { projectId, controller } = useThemeDesk().road
  const { themes, codes, level } = content
  const key = `kw-rta-map-v1:${projectId}`
  const arrangement = useMemo(() => arrangementOf(content), [content])

  /** Until any theme was placed on this map, those of an earlier one begin where they were there. */
  function load(spacing: number, storageKey: string) {
    const saved = loadMapPositions(storageKey, spacing)
    if (storageKey !== key || themes.some(({ id }) => saved[id])) return saved
    const factor = mapSpacingFactor(spacing)
    const earlier = earlierPlaces(themes, codes, controller.get().layout.positions) ?? {}
    return { ...saved, ...mapValues(earlier, ({ x, y }) => ({ x: x * factor, y: y * factor })) }
  }
  return {
    storageKey: level === 'codes' ? `${key}:codes` : key,
    positionStore: {
      load,
      save: (spacing, places, storageKey) => saveMapPositions(storageKey, spacing, places),
    },
    arrangement,
  }
}

function arrangementOf({ themes, codes, holders }: MapContent): MapArrangement {
  const known = new Set(codes.map(({ id }) => id))
  const read = orderThemes(
    themes.map((theme) => ({ ...theme, codeIds: theme.codeIds.filter((id) => known.has(id)) })),
  )
  return arrangeThemes({
    order: read.map(({ id }) => id),
    holders: new Map(
      [...holders].map(([codeId, themes]) => [codeNodeId(codeId), themes.map(({ id }) => id)]),
    ),
    parents: new Map(themes.flatMap(({ id, parentId }) => (parentId ? [[id, parentId]] : []))),
    relations: themes.flatMap(({ id, relations = [] }) =>
      relations.map(({ targetId, label }) => ({ from: id, to: targetId, label })),
    ),
  })
}
