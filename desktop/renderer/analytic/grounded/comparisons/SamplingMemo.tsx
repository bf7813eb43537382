import type { AnalyticState } from '../../../../shared/analytic/analyticState'
import { Fold } from '../../../frame/controls/Fold'
import { Field } from '../../../studio/Field'
import { type StudioRoad, useDraft } from '../../../studio/useWorkspace'

/** What the researcher seeks next: the same text beside every comparison. */
export const SamplingMemo = ({ road }: { road: StudioRoad<AnalyticState> }) => (
  <Fold title="Theoretical sampling memo">
    <Field
      label="Questions and sampling decisions"
      placeholder="What should you seek next, why, and how might it test or develop your categories?"
      value={useDraft(road.controller, (draft) => draft.sampling)}
      change={(sampling) =>
        road.edit((state) => ({ ...state, sampling }), {
          label: 'Write theoretical sampling memo',
        })
      }
    />
  </Fold>
)
