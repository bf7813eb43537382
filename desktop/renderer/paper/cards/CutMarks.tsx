import { inOrder } from '../sheets/inOrder'
import styles from './CutMarks.module.css'
import { type CardShape, cellSize, EDGE, GRID, type Grid } from './cardSizes'

interface MarksProps {
  shape: CardShape
  grid: Grid
  /** Of the grid, in millimetres from the top of the sheet. */
  top: number
  /** Which cells hold a card, row by row. */
  used: readonly boolean[]
}

/** Where the scissors go: along the cards, or round each bubble. */
export function CutMarks({ shape, grid, top, used }: MarksProps) {
  const { width, height } = cellSize(shape, grid)
  const arm = Math.min(2.4, 0.05 * width)
  return (
    <Marks>
      {shape === 'cards' ? (
        <path className={styles.cut} d={cardLines({ shape, grid, top, used })} />
      ) : (
        inOrder(cellsOf({ shape, grid, top, used }), ({ x, y }) => (
          <>
            <circle
              className={styles.cut}
              cx={x + width / 2}
              cy={y + height / 2}
              r={0.47 * width}
            />
            <path className={styles.corner} d={corners(x, y, width, height, arm)} />
          </>
        ))
      )}
      <path className={styles.tick} d={edgeTicks({ shape, grid, top, used })} />
      <path
        className={styles.scissors}
        transform={`translate(${EDGE + 4} ${top - 2.6}) scale(0.24)`}
        d="M5.5 3a2.5 2.5 0 1 1-5 0a2.5 2.5 0 1 1 5 0M5.5 11a2.5 2.5 0 1 1-5 0a2.5 2.5 0 1 1 5 0M5 4.6L14.5 12M5 9.4L14.5 2"
      />
    </Marks>
  )
}

/** On a back there is nothing to cut along: only where the cards are. */
export function BackMarks({ shape, grid, top, used }: MarksProps) {
  const { width, height } = cellSize(shape, grid)
  const arm = Math.min(2, 0.04 * width)
  const d = cellsOf({ shape, grid, top, used })
    .map(({ x, y }) => corners(x, y, width, height, arm))
    .join('')
  return (
    <Marks>
      <path className={styles.back} d={d} />
    </Marks>
  )
}

const Marks = ({ children }: { children: React.ReactNode }) => (
  <svg className={styles.marks} viewBox="0 0 210 297" aria-hidden="true">
    {children}
  </svg>
)

const line = (x1: number, y1: number, x2: number, y2: number) => `M${x1} ${y1}L${x2} ${y2}`

/** The top left corners of the cells in use. */
function cellsOf({ shape, grid, top, used }: MarksProps): { x: number; y: number }[] {
  const { width, height } = cellSize(shape, grid)
  return used.flatMap((isUsed, place) => {
    const [column, row] = [place % grid.cols, Math.floor(place / grid.cols)]
    return isUsed ? [{ x: EDGE + column * width, y: top + row * height }] : []
  })
}

/** Neighbours share their line, so that each is one cut. */
function cardLines({ shape, grid, top, used }: MarksProps): string {
  const { cols, rows } = grid
  const { width, height } = cellSize(shape, grid)
  const isUsed = (column: number, row: number) =>
    column >= 0 && column < cols && used[row * cols + column] === true
  let d = ''
  for (let row = 0; row <= rows; row++) {
    for (let column = 0; column <= cols; column++) {
      const [x, y] = [EDGE + column * width, top + row * height]
      if (isUsed(column, row) || isUsed(column - 1, row)) d += line(x, y, x, y + height)
      if (isUsed(column, row) || isUsed(column, row - 1)) d += line(x, y, x + width, y)
    }
  }
  return d
}

/** Outside the grid, for a ruler: at the ends of each line that is cut. */
function edgeTicks({ shape, grid, top, used }: MarksProps): string {
  const { cols } = grid
  const { width, height } = cellSize(shape, grid)
  const lastRow = Math.floor(used.lastIndexOf(true) / cols)
  const right = EDGE + GRID.width
  const foot = top + (lastRow + 1) * height
  const ends = new Set<string>()
  for (const [place, isUsed] of used.entries()) {
    if (!isUsed) continue
    const [column, row] = [place % cols, Math.floor(place / cols)]
    for (const x of [column, column + 1].map((at) => EDGE + at * width)) {
      if (row === 0) ends.add(line(x, top - 3.5, x, top - 1))
      if (row === lastRow) ends.add(line(x, foot + 1, x, foot + 3.5))
    }
    for (const y of [row, row + 1].map((at) => top + at * height)) {
      if (column === 0) ends.add(line(EDGE - 3.5, y, EDGE - 1, y))
      if (column === cols - 1) ends.add(line(right + 1, y, right + 3.5, y))
    }
  }
  return [...ends].join('')
}

/** Two arms along the edges at each corner. */
const corners = (x: number, y: number, width: number, height: number, arm: number): string =>
  [
    [x, y, 1, 1],
    [x + width, y, -1, 1],
    [x, y + height, 1, -1],
    [x + width, y + height, -1, -1],
  ]
    .map(
      ([cx = 0, cy = 0, right = 0, down = 0]) =>
        `M${cx + right * arm} ${cy}L${cx} ${cy}L${cx} ${cy + down * arm}`,
    )
    .join('')
