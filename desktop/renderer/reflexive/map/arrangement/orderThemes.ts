import type { ReflexiveTheme } from '../../../../shared/reflexive/reflexiveState'

type Ordered = Pick<ReflexiveTheme, 'id' | 'parentId' | 'codeIds'>

/** Of several, the one with the most; of those, the first. */
function most<Item>(items: readonly Item[], count: (item: Item) => number): Item | undefined {
  let best: { item: Item; count: number } | undefined
  for (const item of items) {
    const own = count(item)
    if (!best || own > best.count) best = { item, count: own }
  }
  return best?.item
}

/** The order in which themes are read: each is followed by a part of it, or by the one it has most in common with. */
export function orderThemes<Theme extends Ordered>(themes: readonly Theme[]): Theme[] {
  const left = new Set(themes)
  const ordered: Theme[] = []
  const independent = themes.filter(({ parentId }) => !parentId)
  let next = most(independent, ({ codeIds }) => codeIds.length) ?? themes[0]
  while (next) {
    const last = next
    ordered.push(last)
    left.delete(last)
    const held = new Set(last.codeIds)
    const rest = [...left]
    next =
      rest.find(({ parentId }) => parentId === last.id) ??
      most(rest, ({ codeIds }) => codeIds.filter((id) => held.has(id)).length)
  }
  return ordered
}
