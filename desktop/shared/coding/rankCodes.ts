import { fold } from '../plain/fold'
import type { Code } from './codes'

type Named = Pick<Code, 'id' | 'name'>

export interface RankingOptions {
  /** When each code was last used, by id; 0 for never. */
  recency?: ReadonlyMap<string, number>
  /** Ids of codes already used in the interview being read. */
  inSource?: ReadonlySet<string>
  exclude?: ReadonlySet<string>
}

export interface RankedCode<Ranked extends Named = Code> {
  code: Ranked
  /** The stretch of the name that was typed, end exclusive. */
  match?: { start: number; end: number }
  score: number
}

/** The codes to offer for what was typed, best first; all of them when nothing was. */
export function rankCodes<Ranked extends Named>(
  codes: readonly Ranked[],
  query: string,
  { recency = new Map(), inSource, exclude }: RankingOptions = {},
): RankedCode<Ranked>[] {
  const typed = fold(query)
  const bonusAt = recencyBonus([...recency.values()])
  const ranked = codes.flatMap((code): RankedCode<Ranked>[] => {
    if (exclude?.has(code.id)) return []
    const bonus = bonusAt(recency.get(code.id) ?? 0)
    const isHere = inSource?.has(code.id) ?? false
    if (!typed) return [{ code, score: 10 * bonus + (isHere ? 100 : 0) }]
    const name = fold(code.name)
    const fit = fitOf(name, typed)
    if (!fit) return []
    const at = name.indexOf(typed)
    // Folding can change the length: then the place would not fit the name as it is written.
    const shows = at >= 0 && name.length === code.name.length
    return [
      {
        code,
        ...(shows && { match: { start: at, end: at + typed.length } }),
        score: fit + bonus + (isHere ? 20 : 0),
      },
    ]
  })
  return ranked.sort((a, b) => b.score - a.score || a.code.name.localeCompare(b.code.name))
}

/** How well a folded name fits what was typed; 0 when it doesn't. */
function fitOf(name: string, typed: string): number {
  const at = name.indexOf(typed)
  if (name === typed) return 1000
  if (at === 0) return 800
  if (name[at - 1] === ' ') return 600
  const [words, wanted] = [name.split(' '), typed.split(' ')]
  const startsAll = wanted.every((start) => words.some((word) => word.startsWith(start)))
  if (wanted.length > 1 && startsAll) return 400
  return at > 0 ? 200 : 0
}

/** 60 for the code used last, less for each one used later, and never below 20 once it was used. */
function recencyBonus(times: number[]): (time: number) => number {
  const latest = times.sort((a, b) => b - a).slice(0, 5)
  return (time) => {
    if (!time) return 0
    const later = latest.filter((other) => other > time).length
    return Math.min(60, 20 + Math.max(0, 40 - 8 * later))
  }
}

/** The code that the typed text already names. */
export function exactCode<Ranked extends Named>(
  codes: readonly Ranked[],
  query: string,
): Ranked | undefined {
  const typed = fold(query)
  return typed ? codes.find(({ name }) => fold(name) === typed) : undefined
}
