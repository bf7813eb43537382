import type { FrameworkCaseGroup, FrameworkState } from '../../../shared/framework/frameworkState'
import { changeById } from '../../../shared/plain/changeById'
import type { StudioRoad } from '../../studio/useWorkspace'

/** A grouping as its form has it. */
export interface GroupDraft {
  /** Empty for a new case. */
  id: string
  name: string
  transcriptIds: string[]
  /** Only the chosen passages make up the case. */
  isOfPassages: boolean
  annotationIds: string[]
}

export const NEW_CASE: GroupDraft = {
  id: '',
  name: '',
  transcriptIds: [],
  isOfPassages: false,
  annotationIds: [],
}

export const draftOf = (group: FrameworkCaseGroup): GroupDraft => ({
  id: group.id,
  name: group.name,
  transcriptIds: group.transcriptIds,
  isOfPassages: group.annotationIds !== undefined,
  annotationIds: group.annotationIds ?? [],
})

export const isComplete = ({ name, transcriptIds, isOfPassages, annotationIds }: GroupDraft) =>
  name.trim() !== '' && transcriptIds.length > 0 && (!isOfPassages || annotationIds.length > 0)

/**
 * Groupings move passages from one case to another, and with them what was reviewed: each is a step of its own, after
 * which the study is read anew.
 */
export function caseGroupChanges({ act }: Pick<StudioRoad<FrameworkState>, 'act'>) {
  const change = (label: string, next: (groups: FrameworkCaseGroup[]) => FrameworkCaseGroup[]) =>
    act(label, (state) => ({ ...state, caseGroups: next(state.caseGroups ?? []) }), {
      movesPassages: true,
    })

  return {
    save({ id, name, transcriptIds, isOfPassages, annotationIds }: GroupDraft) {
      const fields = {
        name: name.trim(),
        transcriptIds,
        annotationIds: isOfPassages ? annotationIds : undefined,
      }
      if (id) {
        return change('Update case interviews', (groups) => changeById(groups, id, () => fields))
      }
      const group = { id: crypto.randomUUID(), ...fields }
      return change('Group interviews as a case', (groups) => [...groups, group])
    },
    archive: (id: string, archived: boolean) =>
      change(archived ? 'Separate case interviews' : 'Restore case grouping', (groups) =>
        changeById(groups, id, () => ({ archived })),
      ),
  }
}
