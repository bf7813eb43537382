import { useMemo } from 'react'
import { useProjects } from '../../study/useStored'
import { coverFinder, type WornCover } from './projectCovers'

/** The cover of one study, which depends on those of all the others; none until they are known. */
export function useStudyCover(projectId: string | undefined): WornCover | undefined {
  const { value: projects } = useProjects()
  return useMemo(
    () => (projects && projectId ? coverFinder(projects)(projectId) : undefined),
    [projects, projectId],
  )
}
