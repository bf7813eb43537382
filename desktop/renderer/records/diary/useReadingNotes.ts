import { useEffect, useMemo, useState } from 'react'
import type { FamiliarisationJournal } from '../../../shared/studio/methodWorkspace'
import type { ProjectDetailForScreens } from '../../../shared/study/projectRecords'
import { api } from '../../frame/api'
import { flushProject } from '../../frame/saving/unsavedWork'
import { readingNotes } from './readingNotes'

/** Only a reflexive thematic analysis has them. Without its workspace there are none, and nothing is said. */
export function useReadingNotes(
  project: ProjectDetailForScreens | undefined,
  interviewName: (transcriptId: string) => string,
) {
  const [journals, setJournals] = useState<Record<string, FamiliarisationJournal>>()
  const projectId = project?.method_type === 'reflexive_ta' ? project.id : undefined
  useEffect(() => {
    if (!projectId) return
    let isHere = true
    // The last words of the studio may still be on their way.
    void flushProject(projectId)
      .catch(() => undefined)
      .then(() => api.reflexive.read(projectId))
      .then(
        ({ familiarisation }) => isHere && setJournals(familiarisation),
        () => undefined,
      )
    return () => {
      isHere = false
    }
  }, [projectId])
  return useMemo(() => readingNotes(journals ?? {}, interviewName), [journals, interviewName])
}
