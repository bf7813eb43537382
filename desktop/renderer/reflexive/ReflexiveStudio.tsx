/*
 * Opens the analysis and puts the view of the present stage into the workspace shell.
 * `ReflexiveStudio` waits for a controller, then `OpenStudio` builds one host from it, which the
 * tools, the reflection and the view all work from. Passages, audio and the theme desk go down as
 * contexts, so components deep in a stage can reach them without props. The stage decides which
 * frame parts show: the bar, the folded frame and the current phase.
 */
import type { ReflexiveState } from '../../shared/reflexive/reflexiveState'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { usePart } from '../frame/SharedState'
import { useFocusInView } from '../frame/useFocusInView'
import { InterviewSwitcher } from '../studio/InterviewSwitcher'
import { OpeningStudio } from '../studio/OpeningStudio'
import type { OpeningHint } from '../studio/studioRequest'
import { useShellRoad } from '../studio/useShellRoad'
import type { WorkspaceController } from '../studio/WorkspaceController'
import { WorkspaceShell } from '../studio/WorkspaceShell'
import {
  PassageAudioContext,
  PassageServicesContext,
  useServices,
} from './passages/PassageServices'
import { ReflexiveBar } from './ReflexiveBar'
import { reflexiveTools } from './reflexiveTools'
import { reflexiveWorkspaces } from './reflexiveWorkspaces'
import { isOnThemes, isReading, PHASES, phaseOf, type Stage } from './stages'
import { STAGE_VIEWS } from './stageViews'
import { placeInHand } from './themes/showTheme'
import { ThemeDeskContext } from './themes/ThemeDesk'
import { ThemeMenu } from './themes/ThemeMenu'
import { useReflection } from './useReflection'
import { useStageHost } from './useStageHost'

interface ReflexiveStudioProps {
  project: ProjectDetail
  initial?: OpeningHint
}

/** Where codes become themes, and themes a written account. */
export function ReflexiveStudio({ project, initial }: ReflexiveStudioProps) {
  return (
    <OpeningStudio
      workspaces={reflexiveWorkspaces}
      projectId={project.id}
      waiting="Opening reflexive thematic analysis…"
    >
      {(controller) => <OpenStudio project={project} initial={initial} controller={controller} />}
    </OpeningStudio>
  )
}

type OpenStudioProps = ReflexiveStudioProps & { controller: WorkspaceController<ReflexiveState> }

/**
 * A component of its own because its hooks need the controller, which exists only once
 * `OpeningStudio` calls its child function.
 */
function OpenStudio({ project, initial, controller }: OpenStudioProps) {
  // `setBar` receives the element at the end of `ReflexiveBar`. A stage's tools are drawn into it
  // through the host's `bar`, and not at all while that is null.
  const { host, audio, sourceDialog, setBar } = useStageHost(project, initial, controller)
  const { stage, road, go, reading, openSource } = host
  const services = useServices({
    ...{ project, controller, openSource },
    showsClocks: isOnThemes(stage),
  })
  const shell = useShellRoad(road)
  const compared = usePart(host.desk, (state) => state.compared)
  // Joined into one string because a new array would differ at every render, while equal parts
  // give an equal string. A change of stage, theme, code or comparison changes it.
  useFocusInView(
    [stage, host.isMap, host.themeId, host.codeId, compared, reading.isCollectionOpen].join(),
    () => placeInHand(host.themeId),
  )

  // Capitalised so that JSX takes it for a component. Going to a stage with another view unmounts
  // the old one, along with its local state.
  const View = STAGE_VIEWS[stage]
  // An open collection counts in the `code` stage alone. It brings the bar, and keeps the frame
  // from folding away as it does for reading.
  const isCollecting = stage === 'code' && reading.isCollectionOpen
  return (
    <WorkspaceShell
      {...shell}
      project={project}
      ariaLabel="Reflexive thematic analysis workspace"
      title="Reflexive thematic analysis"
      navLabel="Reflexive analysis sections"
      phasesInHeader
      playsItself={isReading(stage)}
      hidesFrame={reading.isAlone}
      phases={PHASES}
      current={phaseOf(stage)}
      onPhase={(phase) => {
        // The cast holds only while each phase other than `familiarise` shares its id with a
        // stage. `familiarise` goes by the interview in hand, and does nothing if a reading stage
        // is already open, so the researcher isn't moved.
        if (phase !== 'familiarise') go(phase as Stage)
        else if (!isReading(stage)) reading.readInterview(reading.caseId)
      }}
      tools={reflexiveTools(host)}
      bar={
        (isCollecting || isOnThemes(stage)) && <ReflexiveBar projectId={project.id} end={setBar} />
      }
      reflect={useReflection(host)}
      focus={isReading(stage) && !isCollecting && reading.isReadingOn && !reading.isAlone}
      focusSummary={
        <InterviewSwitcher
          variant="folded"
          transcripts={project.transcripts}
          value={reading.caseId}
          onChange={reading.readInterview}
        />
      }
    >
      <PassageServicesContext value={services}>
        <PassageAudioContext value={audio}>
          <ThemeDeskContext value={host.desk}>
            <View {...host} />
            <ThemeMenu />
          </ThemeDeskContext>
        </PassageAudioContext>
      </PassageServicesContext>
      {sourceDialog}
    </WorkspaceShell>
  )
}
