import { useCallback, useEffect, useState } from 'react'
import { useSearchParams } from 'react-router'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { type StudioRequest, takeStudioRequest } from '../studio/studioRequest'
import { loadStudioSession, type StudioSession, saveStudioSession } from '../studio/studioSession'
import type { Lens, ReaderJump } from './reader/ReaderHost'
import type { JournalScope } from './useJournals'

/** The interview in hand, and how it is read. */
export interface Reading {
  /** Empty while the study has no interview. */
  caseId: string
  mode: Lens
  /** Which journal lies open beside it. */
  scope: JournalScope
  /** Where the reader is to go next. */
  jump?: ReaderJump
}

/** Where one is in a studio, from one opening to the next. */
export interface StagePlace<Stage extends string> extends Reading {
  stage: Stage
}

interface StageKind<Stage extends string> {
  isStage: (value: unknown) => value is Stage
  /** Where the studio opens, unless its address names a stage, given the interview that is then in hand. */
  begin: (request: StudioRequest | undefined, caseId: string) => Stage
  /** What other screens take the stage for; those that stand beside the work are not remembered. */
  pageOf: (stage: Stage) => StudioSession['page'] | undefined
}

/** A request of another screen is used up whatever decides on the stage. */
function openingPlace<Stage extends string>(
  { id, transcripts }: ProjectDetail,
  begin: StageKind<Stage>['begin'],
): StagePlace<Stage> {
  const request = takeStudioRequest(id)
  const left = request?.caseId || loadStudioSession(id).caseId
  const interview = transcripts.find(({ id }) => id === left) ?? transcripts[0]
  const caseId = interview?.id ?? ''
  return {
    stage: begin(request, caseId),
    caseId,
    mode: request?.destination === 'annotate' ? 'code' : 'familiarise',
    scope: 'source',
  }
}

export function useStagePlace<Stage extends string>(
  project: ProjectDetail,
  { isStage, begin, pageOf }: StageKind<Stage>,
) {
  const [query, setQuery] = useSearchParams()
  const [place, setPlace] = useState(() => openingPlace(project, begin))
  const asked = query.get('phase')
  const stage = isStage(asked) ? asked : place.stage
  // An address that names no stage, such as that of the studio itself, leads nowhere else.
  if (stage !== place.stage) setPlace((now) => ({ ...now, stage }))
  const { caseId, mode, jump, scope } = place

  const go = useCallback(
    (next: Stage, patch: Partial<Reading> = {}) => {
      setPlace((now) => ({ ...now, ...patch }))
      setQuery({ phase: next }, { replace: true })
    },
    [setQuery],
  )
  const change = useCallback(
    (patch: Partial<Reading>) => setPlace((now) => ({ ...now, ...patch })),
    [],
  )

  const page = pageOf(stage)
  useEffect(() => {
    if (!page) return
    const viewMode = mode === 'familiarise' ? 'read' : 'matrix'
    saveStudioSession(project.id, { ...loadStudioSession(project.id), caseId, page, viewMode })
  }, [project.id, page, caseId, mode])

  return { stage, caseId, mode, jump, scope, go, change }
}
