import { useState } from 'react'
import type { AnalyticMethod, AnalyticState } from '../../shared/analytic/analyticState'
import { METHOD_TYPE_LABELS } from '../../shared/study/methodTypes'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { ReadStage } from '../coding/ReadStage'
import { useOpenSource } from '../coding/useOpenSource'
import { api } from '../frame/api'
import { InterviewSwitcher } from '../studio/InterviewSwitcher'
import { OpeningStudio } from '../studio/OpeningStudio'
import { useReflectionOn } from '../studio/reflection/useReflectionOn'
import { STUDY_RECORDS } from '../studio/standardTools'
import type { OpeningHint } from '../studio/studioRequest'
import { useShellRoad } from '../studio/useShellRoad'
import { useDraft, useStudioRoad } from '../studio/useWorkspace'
import type { WorkspaceController } from '../studio/WorkspaceController'
import { WorkspaceShell } from '../studio/WorkspaceShell'
import { AnalyticBar } from './AnalyticBar'
import { AnalyticHome } from './AnalyticHome'
import type { AnalyticHost, MethodStages, StageView } from './AnalyticHost'
import { ApproachPanel } from './ApproachPanel'
import { analyticWorkspaces } from './analyticWorkspaces'
import { useContentStages } from './content/useContentStages'
import { useGroundedStages } from './grounded/useGroundedStages'
import { useNarrativeStages } from './narrative/useNarrativeStages'
import type { RecentPlace } from './recentPlace'
import { isPhase, PHASES, type Phase, type Stage } from './stages'
import { itemsOf, useSelection } from './useSelection'
import { useStudioPlace } from './useStudioPlace'

interface AnalyticStudioProps {
  project: ProjectDetail
  initial?: OpeningHint
}

/** Where a study of grounded theory, narrative or content analysis is analysed. */
export function AnalyticStudio({ project, initial }: AnalyticStudioProps) {
  return (
    <OpeningStudio
      workspaces={analyticWorkspaces}
      projectId={project.id}
      waiting="Opening analysis…"
    >
      {(controller) => <OpenStudio project={project} initial={initial} controller={controller} />}
    </OpeningStudio>
  )
}

/** A study keeps its method for as long as its studio is open. */
const METHODS: { [Method in AnalyticMethod]: (host: AnalyticHost) => MethodStages<Method> } = {
  grounded_theory: useGroundedStages,
  narrative: useNarrativeStages,
  content_analysis: useContentStages,
}

/** Accounts are made of passages, not of codes. */
const MARKING = { codes: 'Mark passages', purpose: 'passage', voiceLayer: true } as const

type OpenStudioProps = AnalyticStudioProps & { controller: WorkspaceController<AnalyticState> }

function OpenStudio({ project, initial, controller }: OpenStudioProps) {
  const method = project.method_type as AnalyticMethod
  const road = useStudioRoad(project.id, controller)
  const place = useStudioPlace(project, initial)
  const { stage, caseId } = place
  const { selected, select, recent } = useSelection(project, controller, place)
  const [isReading, setReading] = useState(false)
  const [showsApproach, setShowsApproach] = useState(false)
  const shell = useShellRoad(road)

  const go: AnalyticHost['go'] = (stage, patch) => {
    place.go(stage, patch)
    void road.retry()
  }
  const { openSource, dialog } = useOpenSource(
    project,
    road,
    (transcriptId, line, annotationId) => {
      const jump = { transcriptId, line, annotationId }
      go('read', { caseId: transcriptId, mode: 'code', jump })
    },
  )
  const chooseCase = (caseId: string) => place.change({ caseId })
  const openApproach = () => setShowsApproach(true)
  const useStages = METHODS[method]
  const stages: Partial<Record<Stage, StageView>> = {
    ...useStages({
      ...{ project, road, selected, select, caseId, chooseCase, go, openSource, openApproach },
    }),
    read: {
      view: (
        <ReadStage
          {...{ project, road, place, openSource }}
          {...(method === 'narrative' && MARKING)}
          onFocusChange={setReading}
          codePassage={(input) => api.analytic.code(project.id, input)}
        />
      ),
    },
  }

  function goOn({ stage, caseId, selected }: RecentPlace) {
    const isThere = project.transcripts.some(({ id }) => id === caseId)
    if (itemsOf(controller.get()).some(({ id }) => id === selected)) select(selected)
    if (isPhase(method, stage)) go(stage, isThere ? { caseId } : {})
  }

  const name = useDraft(
    controller,
    (draft) => itemsOf(draft).find(({ id }) => id === selected)?.name,
  )
  const reflect = useReflectionOn(project, {
    key: `analytic:${stage}:${selected || caseId}`,
    ...(stage === 'read' ? { interviewId: caseId } : { inHand: { id: selected, name } }),
  })
  return (
    <WorkspaceShell
      {...shell}
      project={project}
      ariaLabel={METHOD_TYPE_LABELS[method]}
      title={METHOD_TYPE_LABELS[method]}
      phases={PHASES[method]}
      current={stage}
      onPhase={(phase) => go(phase as Phase)}
      navBlob
      tools={STUDY_RECORDS(project.id)}
      bar={
        <AnalyticBar
          projectId={project.id}
          stage={stage}
          onOpen={go}
          tools={stages[stage]?.tools}
        />
      }
      reflect={reflect}
      focus={stage === 'read' && isReading}
      focusSummary={
        <InterviewSwitcher
          variant="folded"
          transcripts={project.transcripts}
          value={caseId}
          onChange={chooseCase}
        />
      }
    >
      {stage === 'home' && (
        <AnalyticHome
          project={project}
          controller={controller}
          recent={recent}
          onContinue={goOn}
          onOpen={go}
        />
      )}
      {(stage === 'orientation' || showsApproach) && (
        <ApproachPanel
          method={method}
          road={road}
          onClose={stage === 'orientation' ? undefined : () => setShowsApproach(false)}
        />
      )}
      {stages[stage]?.view}
      {dialog}
    </WorkspaceShell>
  )
}
