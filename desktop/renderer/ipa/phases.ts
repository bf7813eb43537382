import type { WorkspacePhase } from '../studio/PhaseNavigation'
import type { StudioDesk } from './StudioDesk'
import type { StudioState } from './StudioState'

export type PhaseId = 'read' | 'pets' | 'gets' | 'write' | 'codes' | 'themes'

/** Where one can work, given the interview at hand; empty in a study without interviews. */
export const phasesOf = (showIpa: boolean, caseId: string): WorkspacePhase[] =>
  showIpa
    ? [
        { id: 'read', label: 'Read and annotate', disabled: !caseId },
        { id: 'pets', label: 'Personal themes', disabled: !caseId },
        { id: 'gets', label: 'Group themes' },
        { id: 'write', label: 'Write and export' },
      ]
    : [
        { id: 'read', label: 'Read and code', disabled: !caseId },
        { id: 'codes', label: 'Codes' },
        { id: 'themes', label: 'Themes' },
        { id: 'write', label: 'Write and export' },
      ]

/** The phase that what is shown belongs to, if any. `isOwnPet` says that a personal theme is of the interview at hand. */
export function phaseOf(
  { selection, crossTab }: Pick<StudioState, 'selection' | 'crossTab'>,
  isOwnPet: boolean,
): PhaseId | '' {
  switch (selection?.kind) {
    case 'transcript':
      return 'read'
    case 'petbuilder':
      return 'pets'
    case 'pet':
      return isOwnPet ? 'pets' : ''
    case 'get':
      return 'gets'
    case 'matrix':
      return crossTab === 'build' ? 'gets' : 'write'
    default:
      return ''
  }
}

/** Screens beside the studio, for general coding. */
const SCREENS: Partial<Record<PhaseId, string>> = {
  codes: 'codebook',
  themes: 'themes',
  write: 'export',
}

/** Goes to a phase; answers the screen that it is on when that is none of the studio's. */
export function goToPhase(desk: StudioDesk, phase: PhaseId, caseId: string): string | undefined {
  if (phase === 'read') {
    desk.showView(desk.project.method_type === 'ipa' ? desk.preferredView() : 'matrix')
    desk.select({ kind: 'transcript', id: caseId })
  } else if (!desk.showIpa) return SCREENS[phase]
  else if (phase === 'pets') desk.select({ kind: 'petbuilder', id: caseId })
  else desk.selectAll(phase === 'gets' ? 'build' : 'matrix')
}
