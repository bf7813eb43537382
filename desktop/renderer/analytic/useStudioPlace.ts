import { useCallback, useEffect, useState } from 'react'
import { useSearchParams } from 'react-router'
import type { AnalyticMethod } from '../../shared/analytic/analyticState'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import type { Lens, ReaderJump } from '../coding/reader/ReaderHost'
import { takeStudioRequest } from '../studio/studioRequest'
import { loadStudioSession, saveStudioSession } from '../studio/studioSession'
import { isStage, type Stage } from './stages'

/** Where a route asks the studio to open. */
export type OpeningHint = 'themes' | 'findings'

/** The stage, the interview and how it is read, from one opening of the studio to the next. */
export interface StudioPlace {
  stage: Stage
  /** The interview being read; empty while the study has none. */
  caseId: string
  mode: Lens
  /** Where the reader is to go next. */
  jump?: ReaderJump
}

const HINTED: Record<OpeningHint, Stage> = { themes: 'organise', findings: 'write' }

function openingPlace(
  { id, transcripts }: ProjectDetail,
  hint: OpeningHint | undefined,
): StudioPlace {
  const request = takeStudioRequest(id)
  const hinted = hint ? HINTED[hint] : 'read'
  const caseId = request?.caseId || loadStudioSession(id).caseId
  return {
    stage: request
      ? request.destination === 'findings'
        ? 'write'
        : hinted
      : hint
        ? hinted
        : 'home',
    caseId: transcripts.some((interview) => interview.id === caseId)
      ? caseId
      : (transcripts[0]?.id ?? ''),
    mode: request?.destination === 'annotate' ? 'code' : 'familiarise',
  }
}

export function useStudioPlace(project: ProjectDetail, hint: OpeningHint | undefined) {
  const method = project.method_type as AnalyticMethod
  const [query, setQuery] = useSearchParams()
  const [place, setPlace] = useState(() => openingPlace(project, hint))
  const asked = query.get('phase')
  const stage = isStage(method, asked) ? asked : place.stage
  const { caseId, mode, jump } = place

  const go = useCallback(
    (next: Stage, patch: Partial<StudioPlace> = {}) => {
      setPlace((now) => ({ ...now, ...patch, stage: next }))
      setQuery({ phase: next }, { replace: true })
    },
    [setQuery],
  )
  const change = useCallback(
    (patch: Partial<StudioPlace>) => setPlace((now) => ({ ...now, ...patch })),
    [],
  )

  useEffect(() => {
    if (stage === 'home' || stage === 'orientation') return
    const page = stage === 'write' ? 'findings' : stage === 'read' ? 'annotate' : 'petbuilder'
    const viewMode = mode === 'familiarise' ? 'read' : 'matrix'
    saveStudioSession(project.id, { ...loadStudioSession(project.id), caseId, page, viewMode })
  }, [project.id, stage, caseId, mode])

  return { stage, caseId, mode, jump, go, change }
}
