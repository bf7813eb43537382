import {
  EMPTY_FRAMEWORK,
  type FrameworkFinding,
  type FrameworkState,
} from '../../../shared/framework/frameworkState'
import { changeById } from '../../../shared/plain/changeById'
import { moveItem } from '../../../shared/plain/moveItem'
import type { StudioRoad } from '../../studio/useWorkspace'

type Edit = Pick<StudioRoad<FrameworkState>, 'edit'>

const change = (
  { edit }: Edit,
  label: string,
  next: (findings: FrameworkFinding[]) => FrameworkFinding[],
): void =>
  edit(
    (state) => {
      const before = state.findingsSections ?? []
      const findingsSections = next(before)
      return findingsSections === before ? state : { ...state, findingsSections }
    },
    { label },
  )

export function addFinding(road: Edit, id: string): void {
  const finding = { id, ...EMPTY_FRAMEWORK['findingsSections.*'] }
  change(road, 'Add framework finding', (findings) => [...findings, finding])
}

export const moveEarlier = (road: Edit, id: string): void =>
  change(road, 'Reorder findings', (findings) => moveItem(findings, id, -1))

export type WriteFinding = (patch: (finding: FrameworkFinding) => Partial<FrameworkFinding>) => void

export const writerOf =
  (road: Edit, id: string): WriteFinding =>
  (patch) =>
    change(road, 'Write framework finding', (findings) => changeById(findings, id, patch))
