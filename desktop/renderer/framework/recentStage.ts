import { read } from '../frame/pageStorage'
import { isStage, type Stage } from './stages'

export const recentStageKey = (projectId: string): string => `kw-framework-phase-${projectId}`

/** Where the researcher last worked in a study. */
export function readRecentStage(projectId: string): Stage | undefined {
  const left = read(recentStageKey(projectId))
  return isStage(left) ? left : undefined
}
