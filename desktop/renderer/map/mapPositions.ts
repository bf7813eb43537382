import { mapValues } from '../../shared/plain/mapValues'
import { isRecord, readRecord, safeWrite } from '../frame/pageStorage'
import type { MapPlace, MapPlaces, MapPoint, MapPositionStore } from './MapGraph'
import { bounded, mapSpacingFactor } from './mapPreferences'

/** Pixels from the origin on which no place is kept any more. */
const FARTHEST = 20_000

export const isStorablePlace = ({ x, y }: MapPoint): boolean =>
  Math.abs(x) < FARTHEST && Math.abs(y) < FARTHEST

const positionsKey = (storageKey: string) => `${storageKey}:positions`

export function loadMapPositions(storageKey: string, spacing: number): MapPlaces {
  const record = readRecord(positionsKey(storageKey))
  // Before, each spacing had a record of its own.
  const places = record.positions ?? readRecord(`${storageKey}:spacing-${spacing}`)
  const savedSpacing = bounded(record.spacing, 0, 100, spacing)
  const ratio = mapSpacingFactor(spacing) / mapSpacingFactor(savedSpacing)
  return Object.fromEntries(
    Object.entries(isRecord(places) ? places : {}).flatMap(([id, place]) => {
      const known = placeFrom(place)
      return known ? [[id, { ...known, x: known.x * ratio, y: known.y * ratio }]] : []
    }),
  )
}

function placeFrom(place: unknown): MapPlace | undefined {
  const { x, y, parent } = isRecord(place) ? place : {}
  if (typeof x !== 'number' || typeof y !== 'number' || !isStorablePlace({ x, y })) return undefined
  return typeof parent === 'string' ? { x, y, parent } : { x, y }
}

export const saveMapPositions = (storageKey: string, spacing: number, positions: MapPlaces): void =>
  safeWrite(positionsKey(storageKey), JSON.stringify({ spacing, positions }))

/** Where the nodes of a map stood when they were last shown, scaled to this spacing. */
export const loadPlaces = (
  store: MapPositionStore | undefined,
  storageKey: string,
  spacing: number,
): MapPlaces => store?.load(spacing, storageKey) ?? loadMapPositions(storageKey, spacing)

/** Keeps where the nodes of a map stand, and with them the places of those that aren't shown now. */
export function savePlaces(
  store: MapPositionStore | undefined,
  storageKey: string,
  spacing: number,
  shown: MapPlaces,
): void {
  const places = layPlacesOver(loadPlaces(store, storageKey, spacing), shown)
  if (store) store.save(spacing, places, storageKey)
  else saveMapPositions(storageKey, spacing, places)
}

/** Who isn't shown moves along with the node that it hangs under. */
export function layPlacesOver(stored: MapPlaces, shown: MapPlaces): MapPlaces {
  const rounded = mapValues(shown, (place) => ({
    ...place,
    x: toTenth(place.x),
    y: toTenth(place.y),
  }))

  /** How far a node, or else the nearest one above it that is shown, was moved. */
  function way(id: string, below: readonly string[] = []): MapPoint {
    const [then, now] = [stored[id], rounded[id]]
    if (then && now) return { x: now.x - then.x, y: now.y - then.y }
    if (!then?.parent || below.includes(id)) return { x: 0, y: 0 }
    return way(then.parent, [...below, id])
  }
  const moved = mapValues(stored, (place, id) => {
    const { x, y } = way(id)
    return { ...place, x: toTenth(place.x + x), y: toTenth(place.y + y) }
  })
  const all = Object.entries({ ...moved, ...rounded })
  return Object.fromEntries(all.filter(([, place]) => isStorablePlace(place)))
}

/** More digits would only fill the storage. */
export const toTenth = (pixels: number): number => Math.round(pixels * 10) / 10
