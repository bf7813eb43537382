import type { MapPositionStore } from '../map/MapGraph'
import { layPlaces, placesAt } from './mapLayout'
import type { Revised, WorkspaceController } from './WorkspaceController'

/** Keeps the arrangement of a study's map in its workspace. */
export const workspaceMapStore = <State extends Revised>(
  controller: WorkspaceController<State>,
): MapPositionStore => ({
  load: (spacing) => placesAt(controller.get().layout, spacing),
  save: (spacing, positions) =>
    controller.arrange((stored) => layPlaces(stored, { spacing, positions })),
})
