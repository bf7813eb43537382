import type { RefObject } from 'react'
import type { AnalyticState } from '../../../../shared/analytic/analyticState'
import type { ComparisonSide } from '../../../../shared/analytic/groundedComparisons'
import type { DrawPassage } from '../../../coding/usePassages'
import buttons from '../../../frame/controls/buttons.module.css'
import fields from '../../../frame/controls/fields.module.css'
import type { StudioRoad } from '../../../studio/useWorkspace'
import styles from './GroundedComparisons.module.css'
import { ItemPicker } from './ItemPicker'
import type { GroundedMaterial } from './useGroundedMaterial'

/** What stands on either side so far. */
export type Picked = [first: ComparisonSide | undefined, second: ComparisonSide | undefined]

interface NewComparisonProps {
  road: StudioRoad<AnalyticState>
  material: GroundedMaterial
  picked: Picked
  onPick: (picked: Picked) => void
  onBegin: (items: [ComparisonSide, ComparisonSide]) => void
  quote: DrawPassage
  openCategory: (categoryId: string) => void
  /** The search of the first side. */
  picker: RefObject<HTMLInputElement | null>
  starter: RefObject<HTMLButtonElement | null>
}

/** Two pieces of material are chosen, and then compared. */
export function NewComparison(props: NewComparisonProps) {
  const { road, material, picked, onPick, onBegin, quote, openCategory, picker, starter } = props
  const [first, second] = picked
  const isSame = first?.id === second?.id && first?.kind === second?.kind
  return (
    <>
      <header>
        <h2>Bring two pieces together</h2>
        <p className={fields.hint}>
          Compare incidents, an incident with a category, or two categories.
        </p>
      </header>
      <div className={`${styles.pair} ${styles.picking}`}>
        <ItemPicker
          {...{ material, quote, openCategory }}
          projectId={road.projectId}
          side="First"
          item={first}
          other={second}
          onPick={(item) => onPick([item, second])}
          search={picker}
        />
        <ItemPicker
          {...{ material, quote, openCategory }}
          projectId={road.projectId}
          side="Second"
          item={second}
          other={first}
          onPick={(item) => onPick([first, item])}
        />
      </div>
      <div>
        <button
          ref={starter}
          type="button"
          className={buttons.primary}
          disabled={!first || !second || isSame}
          onClick={() => first && second && onBegin([first, second])}
        >
          Start comparison
        </button>
      </div>
    </>
  )
}
