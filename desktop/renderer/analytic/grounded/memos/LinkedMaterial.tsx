import type { AnalyticState } from '../../../../shared/analytic/analyticState'
import { comparedNames } from '../../../../shared/analytic/groundedComparisons'
import type { GroundedMemoRow } from '../../../../shared/analytic/groundedMemos'
import type { DrawPassage } from '../../../coding/usePassages'
import buttons from '../../../frame/controls/buttons.module.css'
import { Failure } from '../../../frame/controls/Failure'
import { Fold } from '../../../frame/controls/Fold'
import fields from '../../../frame/controls/fields.module.css'
import text from '../../../frame/controls/text.module.css'
import { Paged } from '../../../studio/Paged'
import type { StudioRoad } from '../../../studio/useWorkspace'
import { recordIn } from '../../../study/recordIn'
import { useAnnotations } from '../../../study/useStored'
import styles from './LinkedMaterial.module.css'

interface LinkedMaterialProps {
  road: StudioRoad<AnalyticState>
  state: AnalyticState
  memo: GroundedMemoRow
  quote: DrawPassage
  openCategory: (categoryId: string) => void
}

/** The categories and passages that a memo is about. */
export function LinkedMaterial(props: LinkedMaterialProps) {
  const { state, memo, quote, openCategory } = props
  const { categoryIds, evidenceIds } = memo
  return (
    <div className={styles.material}>
      <Compared {...props} />
      {categoryIds.map((id) => (
        <LinkedCategory key={id} id={id} state={state} onOpen={() => openCategory(id)} />
      ))}
      {categoryIds.length + evidenceIds.length === 0 && (
        <p className={fields.hint}>No material is linked to this memo yet.</p>
      )}
      {evidenceIds.length > 0 && (
        <section aria-label="Memo source passages">
          <Paged items={evidenceIds} label="Memo sources" idOf={String} draw={(id) => quote(id)} />
        </section>
      )}
    </div>
  )
}

/** What a comparison that has a name of its own compares. */
function Compared({ road, state, memo }: LinkedMaterialProps) {
  const annotations = useAnnotations(road.projectId).value
  const comparison = memo.kind === 'comparison' ? recordIn(state.comparisons, memo.id) : undefined
  if (!comparison?.title?.trim()) return null
  const names = comparedNames(comparison, {
    category: (id) => recordIn(state.categories, id),
    extract: (id) => recordIn(annotations, id),
  })
  return <p>{names}</p>
}

interface LinkedCategoryProps {
  id: string
  state: AnalyticState
  onOpen: () => void
}

function LinkedCategory({ id, state, onOpen }: LinkedCategoryProps) {
  const category = recordIn(state.categories, id)
  if (!category) return <Failure error="A linked category is unavailable." />
  const { name, archived, definition, properties, dimensions } = category
  return (
    <article className={styles.category}>
      <h3>{name}</h3>
      {archived && <small className={text.small}>Archived category</small>}
      <p>{definition || 'No category definition written yet.'}</p>
      {properties && (
        <Fold title="Properties">
          <p>{properties}</p>
        </Fold>
      )}
      {dimensions && (
        <Fold title="Dimensions and variation">
          <p>{dimensions}</p>
        </Fold>
      )}
      <button type="button" className={buttons.button} onClick={onOpen}>
        Open category
      </button>
    </article>
  )
}
