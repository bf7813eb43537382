import type { StudyContextPatch } from '../../shared/records/studyContext'
import { api } from '../frame/api'
import { createSaveQueue } from '../frame/saving/createSaveQueue'
import { joinUnsavedWork } from '../frame/saving/unsavedWork'
import { useUnsaved } from '../frame/saving/useUnsaved'
import { useStudyContext } from '../study/useStored'

interface ContextEdit {
  projectId: string
  /** Only what changed, so that screens that show other fields don't undo each other's work. */
  patch: StudyContextPatch
}

/** Edits of the study context from every screen, by project. */
export const studyContextSaves = joinUnsavedWork(
  createSaveQueue(({ projectId, patch }: ContextEdit) => api.studyContext.set(projectId, patch)),
)

function edit(projectId: string, patch: StudyContextPatch): void {
  const earlier = studyContextSaves.peek(projectId)?.patch
  studyContextSaves.queue(projectId, { projectId, patch: { ...earlier, ...patch } })
}

/** For an editor with a button that saves: what can't be written stays with the editor alone. */
export async function saveStudyContext(projectId: string, patch: StudyContextPatch): Promise<void> {
  const earlier = studyContextSaves.peek(projectId)
  edit(projectId, patch)
  if (await studyContextSaves.flush(projectId)) return
  const failure = studyContextSaves.getError(projectId)
  if (earlier) studyContextSaves.queue(projectId, earlier)
  else studyContextSaves.drop(projectId)
  throw failure
}

/** A study's context as it is being written. There is none to edit until it has been read. */
export function useStudyContextDraft(projectId: string) {
  const read = useStudyContext(projectId)
  const waiting = useUnsaved(studyContextSaves, projectId)
  return {
    read,
    context: read.value && { ...read.value, ...waiting.value?.patch },
    saveError: waiting.error,
    edit: (patch: StudyContextPatch) => edit(projectId, patch),
    retry: () => void studyContextSaves.flush(projectId),
  }
}
