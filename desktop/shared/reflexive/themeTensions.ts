import type { ReflexiveTheme } from './reflexiveState'

/** Two themes that may be one idea. */
interface ThemeTension {
  a: string
  b: string
  /** The codes that both hold. */
  shared: string[]
}

/** Below as many shared codes, only small themes count as close. */
const MANY = 3

/** Pairs of themes with much in common, those that share most first. */
export const themeTensions = (
  themes: readonly Pick<ReflexiveTheme, 'id' | 'codeIds'>[],
): ThemeTension[] =>
  themes
    .flatMap((a, place) =>
      themes.slice(place + 1).flatMap((b): ThemeTension[] => {
        const held = new Set(b.codeIds)
        const shared = a.codeIds.filter((id) => held.has(id))
        const smaller = Math.min(a.codeIds.length, b.codeIds.length)
        const isClose = shared.length >= MANY || (shared.length === 2 && smaller <= 4)
        return isClose ? [{ a: a.id, b: b.id, shared }] : []
      }),
    )
    .sort((one, other) => other.shared.length - one.shared.length)

/** Names a pair, whichever way round it is given. */
export const pairKey = (...pair: [string, string]): string => pair.sort().join('|')
