/*
 * Works out where a study's studio was left and which address leads back there. The method picks a
 * workspace, whose entry in STAGES_LEFT reads its own remembered place and turns the stage id into
 * a label. placeLeft adds the page from the studio session and leaves the sentence to
 * whereYouWere.
 */
import type { AnalyticMethod } from '../../shared/analytic/analyticState'
import { type WorkspaceName, workspaceOf } from '../../shared/studio/workspaceOf'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { readRecentPlace } from '../analytic/recentPlace'
import { isPhase, PHASES } from '../analytic/stages'
import { readRecentStage } from '../framework/recentStage'
import { PHASES as FRAMEWORK_PHASES } from '../framework/stages'
import { readRecentPlace as readReflexivePlace } from '../reflexive/recentPlace'
import {
  isOnThemes,
  isStage as isReflexiveStage,
  phaseOf,
  PHASES as REFLEXIVE_PHASES,
} from '../reflexive/stages'
import { loadStudioSession } from '../studio/studioSession'
import { type StudioPlace, whereYouWere } from './resumeWords'
import type { OverviewSummary } from './useOverviewSummary'

type ThemeNames = OverviewSummary['themeNames']

interface StageLeft extends Omit<StudioPlace, 'method' | 'studioPage'> {
  /** For a studio that opens at its home page unless it is asked for a stage. */
  phase?: string
}

/** None for reading, which is said without the name of its stage. */
const nameOf = (phases: readonly { id: string; label: string }[], stage?: string) =>
  stage === 'read' ? undefined : phases.find(({ id }) => id === stage)?.label

const STAGES_LEFT: Record<
  WorkspaceName,
  (project: ProjectDetail, themeNames: ThemeNames) => StageLeft
> = {
  analytic({ id, method_type }) {
    const method = method_type as AnalyticMethod
    const stage = readRecentPlace(method, id)?.stage
    return {
      stageName: nameOf(PHASES[method], stage),
      phase: isPhase(method, stage) ? stage : undefined,
    }
  },
  framework: ({ id }) => ({ stageName: nameOf(FRAMEWORK_PHASES, readRecentStage(id)) }),
  reflexive({ id }, themeNames) {
    const { stage, themeId = '' } = readReflexivePlace(id) ?? {}
    // A missing or unknown stage gives no names, which whereYouWere words as reading.
    if (!isReflexiveStage(stage)) return {}
    // The stored stage is mapped to its phase for the label, but isOnThemes looks at the stage
    // itself. A theme that is not in themeNames is simply not mentioned.
    return {
      stageName: nameOf(REFLEXIVE_PHASES, phaseOf(stage)),
      themeName: isOnThemes(stage) ? themeNames?.get(themeId) : undefined,
    }
  },
}

/** Where a study's studio was left, in words, and the address that leads back there. */
export function placeLeft(project: ProjectDetail, themeNames: ThemeNames) {
  const { id, method_type: method } = project
  const workspace = workspaceOf(method)
  // A method without a workspace has no stage to name, so its sentence rests on the studio page
  // alone.
  const left: StageLeft = workspace ? STAGES_LEFT[workspace](project, themeNames) : {}
  const studio = `/projects/${id}/studio`
  return {
    where: whereYouWere({ ...left, method, studioPage: loadStudioSession(id).page }),
    to: left.phase ? `${studio}?phase=${left.phase}` : studio,
  }
}
