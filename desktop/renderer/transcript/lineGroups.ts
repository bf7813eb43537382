/** Lines that the browser draws or skips together: in every frame it looks at each group, not at each line. */
export interface LineGroup {
  readonly key: string
  /** The ids of turns. */
  readonly lines: readonly string[]
}

const LINES = 25

/** How many rows the texts of a group fill, with about so many letters in each: until it is drawn, that says how tall it is. */
export const rowsOf = (texts: readonly (string | undefined)[], letters: number): number =>
  texts.reduce((rows, text = '') => rows + Math.max(1, Math.ceil(text.length / letters)), 0)

/**
 * The turns in groups, as far as possible in those they were in: a new turn joins the one above it. So no field
 * moves to another place in the page, where it would lose the focus.
 */
export function groupLines(
  order: readonly string[],
  before: readonly LineGroup[] = [],
): readonly LineGroup[] {
  let place = 0
  const isSame = before.every(({ lines }) => lines.every((id) => id === order[place++]))
  if (isSame && place === order.length) return before

  const known = new Map(before.flatMap((group) => group.lines.map((id) => [id, group] as const)))
  const groups: { key: string; lines: string[]; from: LineGroup | undefined }[] = []
  for (const id of order) {
    const from = known.get(id)
    const last = groups.at(-1)
    const joins = last && (from ? from === last.from : last.from || last.lines.length < LINES)
    if (joins) last.lines.push(id)
    else groups.push({ key: from?.key ?? id, lines: [id], from })
  }
  // A group that is as it was stays the same object, and its lines aren't looked at again.
  return groups.map(({ from, key, lines }) =>
    from?.lines.length === lines.length && lines.every((id, index) => id === from.lines[index])
      ? from
      : { key, lines },
  )
}

/** Whether a turn can fill a small window. */
export const isLong = ({ text }: { text: string }): boolean => text.length > 700
