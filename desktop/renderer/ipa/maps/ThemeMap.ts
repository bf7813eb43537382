import type { ExpectedLinks } from '../../../shared/ipa/caseArrangements'
import { SharedState, usePart } from '../../frame/SharedState'
import type { MapTransfer } from '../../map/MapGraph'
import { type StudioDesk, useDesk } from '../StudioDesk'
import type { MapStatementDrag } from '../themes/linking/statementDrag'
import type { StatementMoves } from '../themes/linking/useStatementMoves'
import { CASE_IDS, GROUP_IDS, type MapIds } from './MapContent'
import { type KeptView, type MapMemory, mapMemory } from './mapMemory'
import type { WhyMoveRecord } from './whyMove'

export interface MapState extends KeptView {
  /** The theme in the panel takes up more statements. */
  readonly isAdding: boolean
  /** A new theme is being named. */
  readonly building?: {
    caseId: string
    links: ExpectedLinks
    /** For the statement in the panel alone. */
    isForOne?: boolean
  }
  /** Statements that were ticked in the tray, by interview. */
  readonly ticked: Readonly<Partial<Record<string, readonly string[]>>>
  /** The node of the one that was ticked last; empty for none. */
  readonly revealed: string
  /** What is on its way from the tray to the map. */
  readonly drag?: MapStatementDrag
  readonly transfer?: MapTransfer
  readonly why?: WhyMoveRecord
  /** Something is being changed from here: the map stands still until it is known what became of it. */
  readonly isChanging: boolean
}

/** The map of one interview's personal themes, or without an interview that of all themes of the study. */
export class ThemeMap extends SharedState<MapState> {
  readonly ids: MapIds
  private readonly memory: MapMemory

  constructor(
    readonly desk: StudioDesk,
    /** As the map was drawn last. */
    public moves: StatementMoves,
    readonly caseId = '',
  ) {
    const memory = mapMemory(desk.project.id, caseId)
    super({ ...memory.read(), isAdding: false, ticked: {}, revealed: '', isChanging: false })
    this.memory = memory
    this.ids = caseId ? CASE_IDS : GROUP_IDS
  }

  override set(patch: Partial<MapState>): void {
    super.set(patch)
    this.memory.keep(this.get())
  }
}

export const useMap = <Part>(map: ThemeMap, select: (state: MapState) => Part): Part =>
  usePart(map, select)

/** A new theme is being named. */
export const isBuilding = (map: ThemeMap): boolean => map.get().building !== undefined

/** Whether nothing can be changed now: something is on its way, or a new theme is being named. */
export const isBlocked = (map: ThemeMap): boolean => {
  const { isLinking, isRestoring } = map.desk.get()
  return isLinking || isRestoring || map.get().isChanging || isBuilding(map)
}

export function useIsBlocked(map: ThemeMap): boolean {
  const isBusy = useDesk(map.desk, ({ isLinking, isRestoring }) => isLinking || isRestoring)
  const isOpen = useMap(map, ({ isChanging, building }) => isChanging || building !== undefined)
  return isBusy || isOpen
}
