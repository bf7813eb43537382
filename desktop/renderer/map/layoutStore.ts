import { keepEqual } from '../../shared/plain/keepEqual'
import { mapValues } from '../../shared/plain/mapValues'
import type { StudioMapLayout } from '../../shared/studio/methodWorkspace'
import type { MapPlaces, MapPositionStore } from './MapGraph'
import { isStorablePlace } from './mapPositions'
import { mapSpacingFactor } from './mapPreferences'

interface ArrangedWorkspace<State extends { layout?: StudioMapLayout }> {
  get(): State
  edit(change: (state: State) => State, options: { label: string }): void
}

/** Keeps the places of a map in the workspace of its study. */
export const layoutStore = <State extends { layout?: StudioMapLayout }>(
  workspace: ArrangedWorkspace<State>,
  /** Of a change that only arranges. */
  label: string,
): MapPositionStore => ({
  load: (spacing) => {
    const { layout } = workspace.get()
    return layout && scaled(layout, spacing)
  },
  save: (spacing, positions) => workspace.edit(layPlaces({ spacing, positions }), { label }),
})

/** Lays places over those that a workspace has. What isn't on the map now keeps its own for when it returns. */
export const layPlaces =
  ({ spacing, positions: shown }: StudioMapLayout) =>
  <State extends { layout?: StudioMapLayout }>(state: State): State => {
    const known = state.layout ? scaled(state.layout, spacing) : {}
    const rounded = mapValues({ ...known, ...shown }, (place) => ({
      ...place,
      x: Math.round(place.x),
      y: Math.round(place.y),
    }))
    // One place too far away, and the store would refuse the whole study.
    const storable = Object.entries(rounded).filter(([, place]) => isStorablePlace(place))
    const positions = Object.fromEntries(storable)
    const layout = keepEqual(state.layout, { spacing, positions })
    // A map that settles where it was changes nothing.
    return layout === state.layout ? state : { ...state, layout }
  }

function scaled(layout: StudioMapLayout, spacing: number): MapPlaces {
  const ratio = mapSpacingFactor(spacing) / mapSpacingFactor(layout.spacing)
  return mapValues(layout.positions, ({ x, y, ...place }) => ({
    ...place,
    x: x * ratio,
    y: y * ratio,
  }))
}
