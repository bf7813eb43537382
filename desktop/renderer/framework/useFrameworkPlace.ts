import { useEffect } from 'react'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { useStagePlace } from '../coding/useStagePlace'
import { safeWrite } from '../frame/pageStorage'
import type { OpeningHint, StudioRequest } from '../studio/studioRequest'
import { readRecentStage, recentStageKey } from './recentStage'
import { isStage, type Stage } from './stages'

const ASKED: Partial<Record<StudioRequest['destination'], Stage>> = {
  findings: 'compare',
  petbuilder: 'framework',
  getbuilder: 'framework',
}

const PAGES = {
  read: 'annotate',
  framework: 'getbuilder',
  chart: 'annotate',
  compare: 'findings',
} as const

/** Where the researcher is, which is where the studio opens the next time. */
export function useFrameworkPlace(project: ProjectDetail, hint: OpeningHint | undefined) {
  const key = recentStageKey(project.id)
  const place = useStagePlace<Stage>(project, {
    isStage,
    begin(request) {
      if (hint === 'themes') return 'framework'
      if (request) return ASKED[request.destination] ?? 'read'
      return readRecentStage(project.id) ?? 'read'
    },
    pageOf: (stage) => PAGES[stage],
  })
  useEffect(() => safeWrite(key, place.stage), [key, place.stage])
  return place
}
