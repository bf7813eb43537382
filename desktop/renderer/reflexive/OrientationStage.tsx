import { EMPTY_REFLEXIVE_ORIENTATION } from '../../shared/reflexive/reflexiveState'
import { useDraft } from '../studio/useWorkspace'
import { Orientation } from './Orientation'
import type { StageHost } from './StageHost'

/** What frames the analysis, written on as it develops. */
export const OrientationStage = ({ project, road }: StageHost) => (
  <Orientation
    projectId={project.id}
    value={useDraft(
      road.controller,
      ({ orientation }) => orientation ?? EMPTY_REFLEXIVE_ORIENTATION,
    )}
    change={(orientation) =>
      road.edit((state) => ({ ...state, orientation }), { label: 'Write analytic orientation' })
    }
  />
)
