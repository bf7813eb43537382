/*
 * Draws the header row of the matrix: a fixed corner for the cases, then a button and a resize
 * handle for each column in view. Widths go to the matrix under the category's id, so they belong
 * to the category and not to its position on the page.
 */
import { ColumnResize } from '../../frame/controls/ColumnResize'
import text from '../../frame/controls/text.module.css'
import styles from './ChartMatrix.module.css'
import { COLUMN_WIDTH, type Matrix } from './useMatrix'

interface ChartHeadProps {
  /** Those in view. */
  columns: readonly { id: string; name: string }[]
  matrix: Matrix
  onCompare: (categoryId: string) => void
}

/**
 * One pair of bounds serves all columns, in pixels as the matrix lays them out. A reset does not
 * consult them but sets COLUMN_WIDTH.
 */
const LIMITS = { min: 170, max: 480 }

/** The categories above their columns, each of which can be drawn wider or narrower. */
export const ChartHead = ({ columns, matrix, onCompare }: ChartHeadProps) => (
  <thead>
    <tr>
      <th scope="col">Case</th>
      {columns.map(({ id, name }) => (
        <th key={id} scope="col" aria-label={name}>
          <button
            type="button"
            title="Compare this category across cases"
            className={styles.head}
            onClick={() => onCompare(id)}
          >
            <span className={text.twoLines}>{name}</span>
          </button>
          <ColumnResize
            label={name}
            limits={() => LIMITS}
            onResize={(width) => matrix.setWidth(id, width)}
            onReset={() => matrix.setWidth(id, COLUMN_WIDTH)}
          />
        </th>
      ))}
    </tr>
  </thead>
)
