import { useEffect, useState } from 'react'
import { api } from '../../frame/api'
import { coversWithoutChoice, defaultCoverFor, projectCovers } from './projectCovers'

export interface StudyCover {
  projectId: string
  id: string
  /** What the study would wear without a choice. */
  derived: string
}

/** The cover of one study, which depends on those of all the others; none until they are known. */
export function useStudyCover(
  projectId: string | undefined,
  chosen: string | null | undefined,
): StudyCover | undefined {
  const [cover, setCover] = useState<StudyCover>()
  // biome-ignore lint/correctness/useExhaustiveDependencies: another choice gives another cover.
  useEffect(() => {
    if (!projectId) return
    let wanted = true
    api.project.list().then(
      (projects) => {
        const id = projectCovers(projects).get(projectId) ?? defaultCoverFor(projectId)
        const derived = coversWithoutChoice(projects).get(projectId) ?? id
        if (wanted) setCover({ projectId, id, derived })
      },
      () => wanted && setCover(undefined),
    )
    return () => {
      wanted = false
    }
  }, [projectId, chosen])
  return cover?.projectId === projectId ? cover : undefined
}
