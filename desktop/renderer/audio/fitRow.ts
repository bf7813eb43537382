interface Row {
  /** Pixels: what the player has, between its children, and of all of them but the thread. */
  inner: number
  gap: number
  controls: number
  /** How many controls there are. */
  count: number
  /** Of the quiet summary that can be set aside, with the gap before it; 0 for none. */
  lean: number
  /** Set aside, it is not among the controls that were measured. */
  isLeanAside: boolean
}

export interface RowFit {
  /** The thread has a row of its own. */
  twoRows: boolean
  leanAside: boolean
}

/** Pixels below which a thread can't be read. */
const THREAD = 160

/** Sets the summary aside first; only when that is not enough does the thread go to a row of its own. */
export function fitRow({ inner, gap, controls, count, lean, isLeanAside }: Row): RowFit {
  const full = controls + (isLeanAside ? lean : 0)
  const fits = (width: number) => width + gap * count + THREAD <= inner
  if (fits(full)) return { twoRows: false, leanAside: false }
  if (lean && fits(full - lean)) return { twoRows: false, leanAside: true }
  return { twoRows: true, leanAside: lean > 0 && full + gap * (count - 1) > inner }
}
