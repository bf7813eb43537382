import { useEffect, useState } from 'react'
import type { ProjectMeta } from '../../../shared/projectRecords'
import { api } from '../../frame/api'
import type { ClothAndPrint } from './coverParts'
import { coversWithoutChoice, defaultCoverFor, projectCovers } from './projectCovers'

interface Worn {
  projectId: string
  coverId: ClothAndPrint
  /** What the study would wear without a choice. */
  derivedCoverId: ClothAndPrint
}

/** The cover of one study, which depends on all of them; none until they have been read. */
export function useProjectCover(
  project: Pick<ProjectMeta, 'id' | 'cover_id'> | undefined,
): Worn | undefined {
  const [worn, setWorn] = useState<Worn>()
  const projectId = project?.id

  // biome-ignore lint/correctness/useExhaustiveDependencies: another choice is worn once all have been read again.
  useEffect(() => {
    if (!projectId) return
    let latest = true
    api.project.list().then(
      (projects) => {
        if (!latest) return
        const coverId = projectCovers(projects).get(projectId) ?? defaultCoverFor(projectId)
        const derivedCoverId = coversWithoutChoice(projects).get(projectId) ?? coverId
        setWorn({ projectId, coverId, derivedCoverId })
      },
      () => latest && setWorn(undefined),
    )
    return () => {
      latest = false
    }
  }, [projectId, project?.cover_id])

  return worn?.projectId === projectId ? worn : undefined
}
