import { useEffect, useState } from 'react'
import { api } from '../../frame/api'
import { coverFinder, type WornCover } from './projectCovers'

export interface StudyCover extends WornCover {
  projectId: string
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
      (projects) => wanted && setCover({ projectId, ...coverFinder(projects)(projectId) }),
      () => wanted && setCover(undefined),
    )
    return () => {
      wanted = false
    }
  }, [projectId, chosen])
  return cover?.projectId === projectId ? cover : undefined
}
