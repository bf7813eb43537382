import { finder } from '../../../shared/plain/finder'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import type { ReaderPane } from './ReaderPane'

interface Listed {
  /** What it was worked out from. */
  from: readonly unknown[]
  turns: ReadonlySet<TranscriptSegment>
}

const known = new WeakMap<ReaderPane, Listed>()

/** The turns that hold what is looked for, words and code. Every row asks for them: they are found once. */
export function listedTurns(
  pane: ReaderPane,
  { turns, byTurn } = pane.material,
): ReadonlySet<TranscriptSegment> {
  const { query, filter } = pane.get()
  const from = [turns, byTurn, query, filter]
  const last = known.get(pane)
  if (last?.from.every((part, place) => part === from[place])) return last.turns
  const isFound = finder(query)
  const isCoded = ({ id }: TranscriptSegment) =>
    byTurn[id]?.some(({ extract }) => extract.code_ids.includes(filter))
  const found = turns.filter((turn) => isFound(turn.text) && (!filter || isCoded(turn)))
  const listed = { from, turns: new Set(found) }
  known.set(pane, listed)
  return listed.turns
}

/** Whether some turns are hidden. The reflexive reader steps from place to place instead, and lists them all. */
export function isSearched(pane: ReaderPane): boolean {
  const { query, filter } = pane.get()
  return pane.host.rta === undefined && (query !== '' || filter !== '')
}

export const isListed = (pane: ReaderPane, turn: TranscriptSegment): boolean =>
  !isSearched(pane) || listedTurns(pane).has(turn)
