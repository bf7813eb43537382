import { useEffect, useRef } from 'react'
import type { Annotation } from '../../shared/coding/annotations'
import type { ReflexiveState } from '../../shared/reflexive/reflexiveState'
import { interviewInWords } from '../../shared/speakers/whoseInterview'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { useStagePlace } from '../coding/useStagePlace'
import { read, safeWrite } from '../frame/pageStorage'
import type { OpeningHint, StudioRequest } from '../studio/studioRequest'
import type { StudioRoad } from '../studio/useWorkspace'
import { recordIn } from '../study/recordIn'
import { markRtaInterviewRead, rtaEntryLens, rtaInterviewWorked } from './readingLens'
import { isReading, isStage, type Stage } from './stages'

/** Where another screen asks to go. Whatever else it asks for is done in an interview. */
const ASKED: Partial<Record<StudioRequest['destination'], Stage>> = {
  findings: 'findings',
  petbuilder: 'themes',
  getbuilder: 'themes',
  read: 'familiarise',
}

function pageOf(stage: Stage) {
  if (stage === 'findings') return 'findings'
  return stage === 'themes' || stage === 'review' ? 'getbuilder' : 'annotate'
}

/** Where the researcher is, which is where the studio opens the next time. */
export function useReflexivePlace(
  project: ProjectDetail,
  hint: OpeningHint | undefined,
  { controller, say }: StudioRoad<ReflexiveState>,
  annotations: readonly Annotation[],
) {
  const key = `kw-reflexive-phase-${project.id}`
  const opensNew = useRef(false)

  function entryOf(caseId: string) {
    const journal = controller.get().familiarisation?.[caseId]
    return rtaEntryLens(project.id, caseId, rtaInterviewWorked(annotations, journal, caseId))
  }
  const place = useStagePlace<Stage>(project, {
    isStage,
    begin(request, caseId) {
      const left = read(key)
      if (hint) return hint
      const asked = request && ASKED[request.destination]
      if (asked) return asked
      if (!request && !isStage(left)) return 'home'
      if (!request && isStage(left) && !isReading(left)) return left
      const { lens, firstReading } = entryOf(caseId)
      opensNew.current = firstReading
      return lens
    },
    pageOf,
  })
  const { stage, caseId } = place

  const greet = (caseId: string) =>
    say(
      `A first reading of ${interviewInWords(recordIn(project.transcripts, caseId))} opens in Read & reflect. Switch to Code when you’re ready.`,
    )
  // biome-ignore lint/correctness/useExhaustiveDependencies: only the interview that the studio opens with.
  useEffect(() => {
    if (opensNew.current && stage === 'familiarise') greet(caseId)
  }, [])
  useEffect(() => safeWrite(key, stage), [key, stage])
  useEffect(() => {
    if (isReading(stage) && caseId) markRtaInterviewRead(project.id, caseId)
  }, [project.id, stage, caseId])

  return {
    ...place,
    /** How an interview is to be read now, which is told when that isn't what was chosen last. */
    enter(caseId: string): Stage {
      const { lens, firstReading } = entryOf(caseId)
      if (firstReading) greet(caseId)
      return lens
    },
  }
}
