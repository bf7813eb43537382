interface Turn {
  id: string
  text: string
}

/** Stands between two turns. It is a blank that nobody types: a turn can have lines of its own. */
export const TURN_END = '\u2029'

/**
 * All that an interview says, one turn after the other: splits and joins only change what stands between two words. What
 * parts turns can also have come into one with pasted words, and only ends a line there.
 */
export const spokenText = (turns: readonly Pick<Turn, 'text'>[]): string =>
  turns.map(({ text }) => text.replaceAll(TURN_END, '\n')).join(TURN_END)

export interface Row<Spoken extends Turn> {
  turn: Spoken
  /** Where it begins in all that is said. */
  start: number
}

export function rowsOf<Spoken extends Turn>(turns: readonly Spoken[]): Row<Spoken>[] {
  let next = 0
  return turns.map((turn) => {
    const start = next
    next += turn.text.length + 1
    return { turn, start }
  })
}

/** The row that a place in all that is said belongs to; none when nothing is said. */
export function rowAt<Spoken extends Turn>(
  rows: readonly Row<Spoken>[],
  place: number,
): Row<Spoken> | undefined {
  let [first, end] = [0, rows.length]
  while (end - first > 1) {
    const middle = (first + end) >> 1
    if ((rows[middle]?.start ?? 0) <= place) first = middle
    else end = middle
  }
  return rows[first]
}
