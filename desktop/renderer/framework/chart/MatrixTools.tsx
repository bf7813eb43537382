/*
 * Draws the controls above the matrix: search, category filter, choice of look, and a button to
 * open a case. It holds no state of its own, since each control reads its value from the matrix
 * and sends changes back to it. The note at the end follows the look, with a legend for heat and a
 * hint for summaries.
 */
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import { Select } from '../../frame/controls/Select'
import { Toggles } from '../../frame/controls/Toggles'
import { HeatSample } from '../../studio/HeatSample'
import heat from '../../studio/heat.module.css'
import { useOutline } from '../../studio/useWorkspace'
import type { FrameworkHost } from '../FrameworkHost'
import { namesInUse } from '../namesInUse'
import styles from './MatrixTools.module.css'
import { MATRIX_VIEWS, type Matrix } from './useMatrix'

interface MatrixToolsProps {
  host: FrameworkHost
  matrix: Matrix
  /** Reads the case in hand, or the first one, across the framework. None without cases. */
  onOpenCase?: () => void
}

/** What the matrix shows, and how. */
export function MatrixTools({ host, matrix, onOpenCase }: MatrixToolsProps) {
  // Also decides what the filter displays. If parentId is not among these, as after its category
  // was removed, the select shows "All categories" instead of a value without an option; the
  // matrix's own parentId is not changed by that.
  const categories = useOutline(host.road.controller, namesInUse)
  return (
    <header className={styles.tools}>
      <input
        type="search"
        aria-label="Find a case in the matrix"
        placeholder="Find a case"
        className={`${fields.field} ${styles.search}`}
        value={matrix.search}
        onChange={({ target }) => matrix.find(target.value)}
      />
      <Select
        aria-label="Filter matrix categories"
        className={styles.columns}
        value={categories.some(({ id }) => id === matrix.parentId) ? matrix.parentId : ''}
        onChange={({ target }) => matrix.showWithin(target.value)}
      >
        <option value="">All categories</option>
        {categories.map(({ id, name }) => (
          <option key={id} value={id}>
            {name}
          </option>
        ))}
      </Select>
      <Toggles
        label="Matrix view"
        names={MATRIX_VIEWS}
        value={matrix.look}
        onChoose={matrix.setLook}
      />
      <button type="button" className={buttons.quiet} disabled={!onOpenCase} onClick={onOpenCase}>
        Open case
      </button>
      {matrix.look === 'heat' ? (
        <HeatLegend />
      ) : (
        <p className={fields.hint}>Blank cells have no summary yet.</p>
      )}
    </header>
  )
}

/**
 * The samples use fixed steps, 0 for no material and 3 for more, and do not depend on the counts
 * in the matrix. The last two explain marks that a cell can carry on top of its tint.
 */
const HeatLegend = () => (
  <section aria-label="Reading the heat view" className={heat.legend}>
    <HeatSample step={0}>No coded material</HeatSample>
    <HeatSample step={3}>More coded material</HeatSample>
    <HeatSample step={1} className={styles.charted}>
      Summary charted
    </HeatSample>
    <HeatSample attention>Read again</HeatSample>
  </section>
)
