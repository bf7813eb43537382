import { useEffect, useState } from 'react'
import type { AnalyticMethod, AnalyticState } from '../../shared/analytic/analyticState'
import { participantNameOf } from '../../shared/speakers/participantName'
import { METHOD_TYPE_LABELS } from '../../shared/study/methodTypes'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import buttons from '../frame/controls/buttons.module.css'
import { EmptyState } from '../frame/controls/EmptyState'
import { Failure } from '../frame/controls/Failure'
import { Waiting } from '../frame/controls/Waiting'
import { InterviewSwitcher } from '../studio/InterviewSwitcher'
import { readingTitle } from '../studio/readingTitle'
import { STANDARD_TOOLS } from '../studio/standardTools'
import { useUndoKeys } from '../studio/useUndoKeys'
import { useDraft, useOpenWorkspace, useStudioRoad } from '../studio/useWorkspace'
import { WorkspaceQuestion } from '../studio/WorkspaceBar'
import type { WorkspaceController } from '../studio/WorkspaceController'
import { WorkspaceShell } from '../studio/WorkspaceShell'
import { useAnnotations, useStudyContext } from '../study/useStored'
import { AnalyticHome } from './AnalyticHome'
import { ApproachPanel } from './ApproachPanel'
import { analyticWorkspaces } from './analyticWorkspaces'
import { ReadStage } from './ReadStage'
import { type RecentPlace, readRecentPlace, writeRecentPlace } from './recentPlace'
import { isPhase, PHASES, type Stage } from './stages'
import { type OpeningHint, useStudioPlace } from './useStudioPlace'

interface AnalyticStudioProps {
  project: ProjectDetail
  initial?: OpeningHint
}

/** Where a study of grounded theory, narrative or content analysis is analysed. */
export function AnalyticStudio({ project, initial }: AnalyticStudioProps) {
  const { controller, error } = useOpenWorkspace(analyticWorkspaces, project.id)
  if (error) return <Failure error={error} />
  if (!controller) return <Waiting>Opening analysis…</Waiting>
  return <OpenStudio project={project} initial={initial} controller={controller} />
}

type OpenStudioProps = AnalyticStudioProps & { controller: WorkspaceController<AnalyticState> }

function OpenStudio({ project, initial, controller }: OpenStudioProps) {
  const method = project.method_type as AnalyticMethod
  const road = useStudioRoad(project.id, controller)
  const place = useStudioPlace(project, initial)
  const { selected, setSelected, recent } = useSelection(project, controller, place)
  const annotations = useAnnotations(project.id).value ?? []
  const question = useStudyContext(project.id).value?.research_question ?? ''
  const [isReading, setReading] = useState(false)
  useUndoKeys(road.undo, road.redo)

  function go(stage: Stage, patch?: Parameters<typeof place.go>[1]) {
    place.go(stage, patch)
    void road.retry()
  }

  function goOn({ stage, caseId, selected }: RecentPlace) {
    const isThere = project.transcripts.some(({ id }) => id === caseId)
    if (itemsOf(controller.get()).some(({ id }) => id === selected)) setSelected(selected)
    if (isPhase(method, stage)) go(stage, isThere ? { caseId } : {})
  }

  const item = useDraft(controller, (draft) => itemsOf(draft).find(({ id }) => id === selected))
  return (
    <WorkspaceShell
      project={project}
      ariaLabel={METHOD_TYPE_LABELS[method]}
      title={METHOD_TYPE_LABELS[method]}
      status={road.status}
      onRetry={road.retry}
      busy={road.busy}
      onUndo={road.undo}
      onRedo={road.redo}
      phases={PHASES[method]}
      current={place.stage}
      onPhase={(phase) => go(phase as Stage)}
      navBlob
      tools={STANDARD_TOOLS(project.id).filter(({ label }) => label !== 'Study context')}
      bar={
        <>
          <StageButton stage="home" label="Overview" current={place.stage} onOpen={go} />
          <StageButton
            stage="orientation"
            label="Study context"
            current={place.stage}
            onOpen={go}
          />
          <WorkspaceQuestion text={question} />
        </>
      }
      reflect={{
        key: `analytic:${place.stage}:${selected || place.caseId}`,
        title: reflectingOn(project, place, item?.name, annotations),
        transcript_id: place.stage === 'read' ? place.caseId : '',
        links: [],
      }}
      focus={place.stage === 'read' && isReading}
      focusSummary={
        <InterviewSwitcher
          variant="folded"
          transcripts={project.transcripts}
          annotations={annotations}
          value={place.caseId}
          onChange={(caseId) => place.change({ caseId })}
        />
      }
      error={road.error}
      notice={road.notice?.text}
      noticeAction={road.notice?.action}
      onDismissNotice={road.dismiss}
    >
      {place.stage === 'home' && (
        <AnalyticHome
          project={project}
          controller={controller}
          question={question}
          recent={recent}
          onContinue={goOn}
          onOpen={go}
        />
      )}
      {place.stage === 'orientation' && <ApproachPanel method={method} road={road} />}
      {place.stage === 'read' && (
        <ReadStage project={project} road={road} place={place} onFocusChange={setReading} />
      )}
      {isPhase(method, place.stage) && place.stage !== 'read' && (
        <EmptyState title="This part isn’t built yet.">
          What you have written in this study is kept.
        </EmptyState>
      )}
    </WorkspaceShell>
  )
}

interface StageButtonProps {
  stage: Stage
  label: string
  current: Stage
  onOpen: (stage: Stage) => void
}

const StageButton = ({ stage, label, current, onOpen }: StageButtonProps) => (
  <button
    type="button"
    className={buttons.quiet}
    aria-pressed={current === stage}
    onClick={() => onOpen(stage)}
  >
    {label}
  </button>
)

/** What the researcher develops: accounts in narrative analysis, else categories. */
const itemsOf = ({ method, accounts, categories }: AnalyticState) =>
  method === 'narrative' ? accounts : categories

/** The category or account in hand, and where the researcher last worked. */
function useSelection(
  { id, method_type }: ProjectDetail,
  controller: WorkspaceController<AnalyticState>,
  { stage, caseId }: Pick<ReturnType<typeof useStudioPlace>, 'stage' | 'caseId'>,
) {
  const method = method_type as AnalyticMethod
  const [recent, setRecent] = useState(() => readRecentPlace(method, id))
  const [selected, setSelected] = useState(() => {
    const inUse = itemsOf(controller.get()).filter(({ archived }) => !archived)
    return (inUse.find((item) => item.id === recent?.selected) ?? inUse[0])?.id ?? ''
  })
  useEffect(() => {
    if (!isPhase(method, stage)) return
    const place = { stage, caseId, selected }
    setRecent(place)
    writeRecentPlace(method, id, place)
  }, [method, id, stage, caseId, selected])
  return { selected, setSelected, recent }
}

function reflectingOn(
  { transcripts }: ProjectDetail,
  { stage, caseId }: { stage: Stage; caseId: string },
  name: string | undefined,
  annotations: Parameters<typeof participantNameOf>[2],
): string {
  if (stage !== 'read') return name ? `Reflecting on ${name}` : 'Reflecting on my analysis'
  if (!caseId) return 'Reflecting on my analysis'
  const title = transcripts.find(({ id }) => id === caseId)?.title ?? ''
  return readingTitle(participantNameOf(caseId, transcripts, annotations), title)
}
