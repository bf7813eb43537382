import { useEffect } from 'react'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { useStagePlace } from '../coding/useStagePlace'
import { read, safeWrite } from '../frame/pageStorage'
import type { OpeningHint, StudioRequest } from '../studio/studioRequest'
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
  const key = `kw-framework-phase-${project.id}`
  const place = useStagePlace<Stage>(project, {
    isStage,
    begin(request) {
      if (hint === 'themes') return 'framework'
      if (request) return ASKED[request.destination] ?? 'read'
      const left = read(key)
      return isStage(left) ? left : 'read'
    },
    pageOf: (stage) => PAGES[stage],
  })
  useEffect(() => safeWrite(key, place.stage), [key, place.stage])
  return place
}
