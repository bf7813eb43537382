import type { FrameworkCaseGroup, FrameworkState } from '../../../shared/framework/frameworkState'
import { renameCase } from '../../../shared/framework/renameCase'
import { changeById } from '../../../shared/plain/changeById'
import { recordIn } from '../../study/recordIn'
import type { FrameworkHost } from '../FrameworkHost'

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
export function caseGroupChanges({ road, project }: Pick<FrameworkHost, 'road' | 'project'>) {
  const change = (
    label: string,
    next: (groups: FrameworkCaseGroup[]) => FrameworkCaseGroup[],
    follow = (state: FrameworkState) => state,
  ) =>
    road.act(label, (state) => ({ ...follow(state), caseGroups: next(state.caseGroups ?? []) }), {
      movesPassages: true,
    })

  /** What was written about a grouping calls it by its new name. */
  const renamed = (id: string, title: string) => (state: FrameworkState) => {
    const { caseGroups = [] } = state
    const earlier = recordIn(caseGroups, id)?.name
    if (!earlier || earlier === title) return state
    const others = caseGroups.filter((group) => group.id !== id).map(({ name }) => name)
    const titles = project.transcripts.map((interview) => interview.title)
    return renameCase(state, {
      id,
      earlier,
      title,
      isShared: [...others, ...titles].includes(earlier),
    })
  }

  return {
    save({ id, name, transcriptIds, isOfPassages, annotationIds }: GroupDraft) {
      const fields = {
        name: name.trim(),
        transcriptIds,
        annotationIds: isOfPassages ? annotationIds : undefined,
      }
      if (id) {
        const update = (groups: FrameworkCaseGroup[]) => changeById(groups, id, () => fields)
        return change('Update case interviews', update, renamed(id, fields.name))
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
