import { useCallback, useState } from 'react'
import type { ReflexiveState } from '../../shared/reflexive/reflexiveState'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import type { ReaderJump } from '../coding/reader/ReaderHost'
import { useOpenSource } from '../coding/useOpenSource'
import { Failure } from '../frame/controls/Failure'
import { Waiting } from '../frame/controls/Waiting'
import { useStudySaveState } from '../frame/saving/useSaveState'
import { InterviewSwitcher } from '../studio/InterviewSwitcher'
import type { OpeningHint } from '../studio/studioRequest'
import { useUndoKeys } from '../studio/useUndoKeys'
import { useOpenWorkspace, useStudioRoad } from '../studio/useWorkspace'
import type { WorkspaceController } from '../studio/WorkspaceController'
import { WorkspaceShell } from '../studio/WorkspaceShell'
import { useAnnotations, useCodes } from '../study/useStored'
import { ReflexiveBar } from './ReflexiveBar'
import { reflectionOn } from './reflectionOn'
import { reflexiveTools } from './reflexiveTools'
import { reflexiveWorkspaces } from './reflexiveWorkspaces'
import type { StageHost } from './StageHost'
import { isOnThemes, isReading, isStage, PHASES, type Stage } from './stages'
import { STAGE_VIEWS } from './stageViews'
import { useReadingFrame } from './useReadingFrame'
import { useReflexivePlace } from './useReflexivePlace'
import { useThemeInHand } from './useThemeInHand'

interface ReflexiveStudioProps {
  project: ProjectDetail
  initial?: OpeningHint
}

/** Where codes become themes, and themes a written account. */
export function ReflexiveStudio({ project, initial }: ReflexiveStudioProps) {
  const { controller, error } = useOpenWorkspace(reflexiveWorkspaces, project.id)
  const annotations = useAnnotations(project.id)
  const codes = useCodes(project.id)
  const failure = error ?? annotations.error ?? codes.error
  if (controller && annotations.value && codes.value) {
    return <OpenStudio project={project} initial={initial} controller={controller} />
  }
  return failure ? (
    <Failure error={failure} />
  ) : (
    <Waiting>Opening reflexive thematic analysis…</Waiting>
  )
}

type OpenStudioProps = ReflexiveStudioProps & { controller: WorkspaceController<ReflexiveState> }

function OpenStudio({ project, initial, controller }: OpenStudioProps) {
  const road = useStudioRoad(project.id, controller, { offersRedo: true })
  const annotations = useAnnotations(project.id).value ?? []
  const place = useReflexivePlace(project, initial, road, annotations)
  const { stage, caseId } = place
  const inHand = useThemeInHand(project.id, controller, place)
  const reading = useReadingFrame(stage)
  const [bar, setBar] = useState<HTMLElement | null>(null)
  const others = useStudySaveState(project.id)
  useUndoKeys(road.undo, road.redo)

  function go(next: Stage, patch: { caseId?: string; jump?: ReaderJump } = {}) {
    inHand.selectCode('')
    if (next === 'findings') inHand.selectIncluded()
    place.go(next, patch)
    void road.retry()
  }
  const readInterview = (caseId: string) => {
    const lens = place.enter(caseId)
    if (lens === stage) place.change({ caseId, jump: undefined })
    else go(lens, { caseId, jump: undefined })
  }
  const { openSource, dialog } = useOpenSource(
    project,
    road,
    (transcriptId, line, annotationId) => {
      reading.closeCollection()
      go('code', { caseId: transcriptId, jump: { transcriptId, line, annotationId } })
    },
  )
  const host: StageHost = {
    ...{ project, road, stage, bar, openSource, ...inHand },
    go: (next) => go(next),
    goOn({ stage, caseId, themeId }) {
      const isThere = project.transcripts.some(({ id }) => id === caseId)
      if (controller.get().themes.some(({ id }) => id === themeId)) inHand.selectTheme(themeId)
      if (!isStage(stage)) return
      if (isReading(stage)) readInterview(isThere ? caseId : place.caseId)
      else go(stage, isThere ? { caseId } : {})
    },
    reading: {
      ...reading,
      caseId,
      readInterview,
      jump: place.jump,
      setJump: useCallback((jump) => place.change({ jump }), [place.change]),
      openCollection(codeId) {
        if (stage !== 'code') go('code')
        inHand.selectCode(codeId)
        reading.openCollection()
      },
    },
  }
  const View = STAGE_VIEWS[stage]
  const isCollecting = stage === 'code' && reading.isCollectionOpen
  return (
    <WorkspaceShell
      project={project}
      ariaLabel="Reflexive thematic analysis workspace"
      title="Reflexive thematic analysis"
      navLabel="Reflexive analysis sections"
      rtaNavigation
      rtaOwnsAudio={isReading(stage)}
      rtaTranscriptFocus={reading.isAlone}
      status={road.status === 'saved' ? others : road.status}
      onRetry={road.retry}
      busy={road.busy}
      onUndo={road.undo}
      onRedo={road.redo}
      phases={PHASES}
      current={stage === 'code' ? 'familiarise' : stage}
      onPhase={(phase) => {
        if (phase !== 'familiarise') go(phase as Stage)
        else if (!isReading(stage)) readInterview(caseId)
      }}
      tools={reflexiveTools(host)}
      bar={
        (isCollecting || isOnThemes(stage)) && <ReflexiveBar projectId={project.id} end={setBar} />
      }
      reflect={reflectionOn(host, annotations)}
      focus={isReading(stage) && !isCollecting && reading.isReadingOn && !reading.isAlone}
      focusSummary={
        <InterviewSwitcher
          variant="folded"
          transcripts={project.transcripts}
          annotations={annotations}
          value={caseId}
          onChange={readInterview}
        />
      }
      error={road.error}
      notice={road.notice?.text}
      noticeAction={road.notice?.action}
      onDismissNotice={road.dismiss}
    >
      <View {...host} />
      {dialog}
    </WorkspaceShell>
  )
}
