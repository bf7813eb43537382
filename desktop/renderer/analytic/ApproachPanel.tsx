/*
 * Draws the form where a researcher describes the approach, the scope and, for content analysis,
 * the coding unit. The text lives in the shared draft: fields take their values from its
 * orientation and send changes back through the road as labelled edits. Given onClose, the panel
 * moves focus in when it mounts and hands it back when it unmounts; without it, a link to the
 * study details takes the place of the Close button.
 */
import { useEffect, useRef, useState } from 'react'
import { Link } from 'react-router'
import type { AnalyticMethod, AnalyticState } from '../../shared/analytic/analyticState'
import buttons from '../frame/controls/buttons.module.css'
import { giveFocusBack } from '../frame/dialogs/returnFocus'
import { Field } from '../studio/Field'
import { type StudioRoad, useDraft } from '../studio/useWorkspace'
import styles from './ApproachPanel.module.css'
import { ReviewsAtStake } from './content/ReviewsAtStake'

const APPROACH: Record<AnalyticMethod, string> = {
  grounded_theory:
    'Describe your grounded theory tradition and your role in constructing the analysis.',
  narrative: 'Describe your narrative approach, such as thematic, structural or dialogic.',
  content_analysis:
    'Describe how categories are developed, such as from the material or a prior theory.',
}

interface ApproachPanelProps {
  method: AnalyticMethod
  road: StudioRoad<AnalyticState>
  /** Only where the panel stands above other work. */
  onClose?: () => void
}

/** How the study is analysed, and what it covers. */
export function ApproachPanel({ method, road, onClose }: ApproachPanelProps) {
  const orientation = useDraft(road.controller, (draft) => draft.orientation)
  // Spread into a Field, this gives it both value and change handler. For example, write('Define
  // coding unit', 'unit') reads orientation.unit and replaces only that key.
  const write = (label: string, name: keyof typeof orientation) => ({
    value: orientation[name],
    // Builds on the draft passed in and not on the orientation of this render, so text written to
    // another key in between is kept.
    change: (text: string) =>
      road.edit((draft) => ({ ...draft, orientation: { ...draft.orientation, [name]: text } }), {
        label,
      }),
  })
  // Stays null for the other methods, which draw no coding unit field; the focus call below then
  // does nothing.
  const unit = useRef<HTMLTextAreaElement>(null)
  // Asked for in the middle of other work, it is about the unit; and that work goes on where it was left.
  const [opener] = useState(() => (onClose ? document.activeElement : undefined))
  // The opener is read once, during the first render, because after this effect has moved focus
  // the active element would be the coding unit field itself.
  useEffect(() => {
    if (!opener) return
    unit.current?.focus()
    // Runs on unmount, so focus returns however the panel goes away, not just by its Close button.
    return () => giveFocusBack(opener)
  }, [opener])

  return (
    <section aria-label="Methodological approach" className={styles.panel}>
      <header>
        <h2>Approach and scope</h2>
        {onClose ? (
          <button type="button" className={buttons.quiet} onClick={onClose}>
            Close
          </button>
        ) : (
          <Link to={`/projects/${road.projectId}/context`}>
            Research question and study details
          </Link>
        )}
      </header>
      {method === 'content_analysis' && <ReviewsAtStake road={road} />}
      <Field
        label="Methodological approach"
        placeholder={APPROACH[method]}
        {...write('Describe methodological approach', 'approach')}
      />
      {method === 'content_analysis' && (
        <Field
          ref={unit}
          label="Coding unit"
          placeholder="What counts as one unit, and how do you retain its surrounding context?"
          {...write('Define coding unit', 'unit')}
        />
      )}
      <Field
        label="Context and scope"
        placeholder="What material and questions are you working with?"
        {...write('Describe analysis scope', 'context')}
      />
    </section>
  )
}
