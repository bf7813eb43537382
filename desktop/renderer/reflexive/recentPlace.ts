import { textOf } from '../../shared/plain/textOf'
import { readRecord, safeWrite } from '../frame/pageStorage'

/** Where the researcher last worked in a reflexive study. */
export interface RecentPlace {
  stage: string
  /** An interview; empty for none. */
  caseId: string
  /** Of the theme that was chosen; empty for none. */
  themeId: string
}

const keyOf = (projectId: string) => `kw-rta-recent-${projectId}`

export function readRecentPlace(projectId: string): RecentPlace | undefined {
  const { stage, caseId, themeId } = readRecord(keyOf(projectId))
  if (stage === undefined) return undefined
  return { stage: textOf(stage), caseId: textOf(caseId), themeId: textOf(themeId) }
}

export const writeRecentPlace = (projectId: string, place: RecentPlace): void =>
  safeWrite(keyOf(projectId), JSON.stringify(place))
