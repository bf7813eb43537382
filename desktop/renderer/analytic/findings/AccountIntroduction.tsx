import type { ReactNode } from 'react'
import type { AnalyticState } from '../../../shared/analytic/analyticState'
import fields from '../../frame/controls/fields.module.css'
import { Field } from '../../studio/Field'
import { type StudioRoad, useDraft } from '../../studio/useWorkspace'

interface AccountIntroductionProps {
  road: StudioRoad<AnalyticState>
  /** Where it stands in the account. */
  hint?: string
  /** What there is to return to while one writes. */
  children?: ReactNode
}

/** The opening of a written account. */
export const AccountIntroduction = ({
  road,
  hint = 'This opening stays at the front of your findings. Sections follow it in the order you set.',
  children,
}: AccountIntroductionProps) => (
  <>
    <header>
      <h2>Your interpretative account</h2>
      <p className={fields.hint}>{hint}</p>
    </header>
    <Field
      prose
      label="Interpretative account"
      value={useDraft(road.controller, (draft) => draft.findings)}
      change={(findings) =>
        road.edit((state) => ({ ...state, findings }), { label: 'Write interpretative account' })
      }
    />
    {children}
  </>
)
