import { type ComponentProps, useRef, useState } from 'react'
import { cellAt } from '../../shared/framework/frameworkChart'
import type { FrameworkState } from '../../shared/framework/frameworkState'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { ReadStage } from '../coding/ReadStage'
import { useOpenSource } from '../coding/useOpenSource'
import { api } from '../frame/api'
import { controlsIn } from '../frame/controlsIn'
import { takesTyping } from '../frame/takesTyping'
import { useFocusInView } from '../frame/useFocusInView'
import { InterviewSwitcher } from '../studio/InterviewSwitcher'
import { OpeningStudio } from '../studio/OpeningStudio'
import { useReflectionOn } from '../studio/reflection/useReflectionOn'
import { STANDARD_TOOLS } from '../studio/standardTools'
import type { OpeningHint } from '../studio/studioRequest'
import { useShellRoad } from '../studio/useShellRoad'
import { useDraft, useStudioRoad } from '../studio/useWorkspace'
import type { WorkspaceController } from '../studio/WorkspaceController'
import { WorkspaceShell } from '../studio/WorkspaceShell'
import { useAccountStage } from './account/useAccountStage'
import { useBuildStage } from './builder/useBuildStage'
import { useChartStage } from './chart/useChartStage'
import type { FrameworkHost, StageView } from './FrameworkHost'
import styles from './FrameworkStudio.module.css'
import { frameworkWorkspaces } from './frameworkWorkspaces'
import { PHASES, type Stage } from './stages'
import { useCategoryInHand } from './useCategoryInHand'
import { useChartPlace } from './useChartPlace'
import { useFrameworkPlace } from './useFrameworkPlace'

interface FrameworkStudioProps {
  project: ProjectDetail
  initial?: OpeningHint
}

/**
 * Where a framework is built from codes, and every case is charted in it.
 *
 * The studio of a new method can follow this one. Name its workspace in `workspaceOf` first: what then is missing
 * doesn't compile. `frameworkWorkspaces` keeps the drafts, `stages` names the stages in the order of the work,
 * `useFrameworkPlace` knows where the researcher is, and each stage is a hook in a folder of its own, which takes the
 * `FrameworkHost` and answers a `StageView`. Nothing asks for what only some methods have: data files and printed maps
 * (`studyExports`), a worked example (`ExampleStudy`) and a section of the help (`analysisSections`).
 */
export function FrameworkStudio({ project, initial }: FrameworkStudioProps) {
  return (
    <OpeningStudio
      workspaces={frameworkWorkspaces}
      projectId={project.id}
      waiting="Opening framework analysis…"
    >
      {(controller) => <OpenStudio project={project} initial={initial} controller={controller} />}
    </OpeningStudio>
  )
}

/** The reader has the framework at hand, to code with. */
const ReadAndCode = (
  props: Omit<ComponentProps<typeof ReadStage<FrameworkState>>, 'codePassage'>,
) => (
  <ReadStage
    {...props}
    framework={useDraft(props.road.controller, (draft) => draft.categories)}
    codePassage={(input) => api.framework.code(props.project.id, input)}
  />
)

type OpenStudioProps = FrameworkStudioProps & { controller: WorkspaceController<FrameworkState> }

function OpenStudio({ project, initial, controller }: OpenStudioProps) {
  const road = useStudioRoad(project.id, controller)
  const place = useFrameworkPlace(project, initial)
  const { stage, caseId } = place
  const { selected, name, select, leaveArchived } = useCategoryInHand(project.id, controller)
  const [isReading, setReading] = useState(false)
  const chart = useChartPlace(project.id, select)
  const restore = (step: () => Promise<void>) => () => void keepCell(host, step)
  const shell = useShellRoad(road, { undo: restore(road.undo), redo: restore(road.redo) })

  const go: FrameworkHost['go'] = (next, patch) => {
    if (next !== 'framework') leaveArchived()
    place.go(next, patch)
    chart.change({ cell: undefined, isCaseOpen: false })
    road.dismiss()
    void road
      .retry()
      .then(() => controller.refresh())
      .catch(road.fail)
  }
  const { openSource, dialog } = useOpenSource(
    project,
    road,
    (transcriptId, line, annotationId) => {
      const jump = { transcriptId, line, annotationId }
      go('read', { caseId: transcriptId, mode: 'code', jump })
    },
  )
  const host: FrameworkHost = { project, road, selected, select, chart, go, openSource }
  const stages: Record<Stage, StageView> = {
    read: {
      view: <ReadAndCode {...{ project, road, place, openSource }} onFocusChange={setReading} />,
    },
    framework: useBuildStage(host),
    chart: useChartStage(host),
    compare: useAccountStage(host),
  }
  const work = useRef<HTMLDivElement>(null)
  useFocusInView(`${stage} ${chart.view} ${chart.isCaseOpen}`, () => controlsIn(work.current)[0])
  const isReadStage = stage === 'read'
  const reflect = useReflectionOn(project, {
    key: `framework:${stage}:${selected || caseId}`,
    ...(isReadStage ? { interviewId: caseId } : { inHand: { id: selected, name } }),
  })
  return (
    <WorkspaceShell
      {...shell}
      project={project}
      ariaLabel="Framework analysis workspace"
      title="Framework analysis"
      phases={PHASES}
      current={stage}
      onPhase={(phase) => go(phase as Stage)}
      navLabel="Framework analysis sections"
      navBlob
      tools={STANDARD_TOOLS(project.id)}
      phaseEnd={stages[stage].tools}
      reflect={reflect}
      focus={isReadStage && isReading}
      focusSummary={
        <InterviewSwitcher
          variant="folded"
          transcripts={project.transcripts}
          value={caseId}
          onChange={(caseId) => place.change({ caseId })}
        />
      }
    >
      <div data-fills="" className={styles.stage} ref={work}>
        {stages[stage].view}
      </div>
      {dialog}
    </WorkspaceShell>
  )
}

/** An open cell is closed when its summary isn't the same afterwards, unless somebody is writing there. */
async function keepCell({ road, chart }: FrameworkHost, step: () => Promise<void>): Promise<void> {
  const { cell } = chart
  const summary = () =>
    cell && cellAt(road.controller.get().cells, cell.caseId, cell.categoryId).summary
  const before = summary()
  await step()
  const isWriting = takesTyping(document.activeElement)
  if (summary() !== before && !isWriting) chart.change({ cell: undefined })
}
