import { useEffect } from 'react'
import { useUnsaved } from '../../frame/saving/useUnsaved'
import { migrateStudioDraft } from '../../notes/migrateStudioDrafts'
import { useStudioNote } from '../../study/useStored'
import { type ReflectionContext, reflectionDraftKey } from './ReflectionContext'
import { reflectionId, reflectionSaves, writeReflection } from './reflectionSaves'

/** The words in the box for one place of work: what waits to be stored, else what is stored. */
export function useReflectionDraft(projectId: string, context: ReflectionContext) {
  const { transcript_id } = context
  const draftKey = reflectionDraftKey(context)
  const id = reflectionId(projectId, draftKey)
  const stored = useStudioNote(projectId, draftKey).value?.text ?? ''
  const { value: waiting, error } = useUnsaved(reflectionSaves, id)
  const text = waiting?.text ?? stored

  useEffect(() => {
    if (transcript_id) void migrateStudioDraft(projectId, transcript_id)
  }, [projectId, transcript_id])

  return {
    text,
    error,
    write: (typed: string) => writeReflection({ projectId, draftKey, text: typed }, text),
    flush: () => void reflectionSaves.flush(id),
  }
}
