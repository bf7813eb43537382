import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { reorderFindings } from '../../../shared/reflexive/themes'
import { onceDrawn } from '../../frame/motion/onceDrawn'
import type { ThemeDesk } from '../themes/ThemeDesk'
import { slideFrom } from './slideFrom'

const rowsIn = (list: ParentNode) => [...list.querySelectorAll<HTMLElement>('[data-finding]')]

/** Between two themes of the account, before the first or after the last one. */
export interface Gap {
  index: number
  /** Pixels below the top of the list. */
  y: number
}

export function findGaps(list: HTMLElement): Gap[] {
  const { top } = list.getBoundingClientRect()
  const boxes = rowsIn(list).map((row) => row.getBoundingClientRect())
  const last = boxes.at(-1)
  return [
    ...boxes.map((box, index) => ({ index, y: box.top - top - 2 })),
    ...(last ? [{ index: boxes.length, y: last.bottom - top + 2 }] : []),
  ]
}

/** Milliseconds that a row takes to its new place. */
const SLIDE = 200

/** Gives the themes of the account another order, and leaves the focus on the one that was moved. */
export async function orderFindings(
  { road }: ThemeDesk,
  order: readonly ReflexiveTheme[],
  movedId: string,
): Promise<void> {
  const before = new Map(
    rowsIn(document).map((row) => [row.dataset.finding, row.getBoundingClientRect()]),
  )
  const ids = order.map(({ id }) => id)
  const isDone = road.act('Reorder findings', (state) => ({
    ...state,
    themes: reorderFindings(state.themes, ids),
  }))
  onceDrawn(() => {
    for (const row of rowsIn(document)) {
      if (row.dataset.finding === movedId) {
        row.querySelector<HTMLElement>('[data-finding-name]')?.focus({ preventScroll: true })
      }
      slideFrom(before.get(row.dataset.finding), row, SLIDE)
    }
  })
  await isDone
}
