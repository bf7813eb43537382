import type { AnalyticState } from '../../../shared/analytic/analyticState'
import { askAndStore } from '../../frame/dialogs/textPrompt'
import type { MapNode } from '../../map/MapGraph'
import type { StudioRoad } from '../../studio/useWorkspace'
import type { DevelopingTheory } from './groundedGraph'

/** Asks how one category relates to another, keeps the answer, and gives it back. */
export async function nameRelation(
  { act, say, lastReason }: StudioRoad<AnalyticState>,
  { directions }: DevelopingTheory,
  from: MapNode,
  to: MapNode,
  current?: string,
): Promise<string | undefined> {
  const direction = directions.find(({ fromId, toId }) => fromId === from.id && toId === to.id)
  const [existing, another] = direction?.relations ?? []
  if (another) {
    say('Two relationships already run this way. Rename them in the table view.')
    return undefined
  }
  const question = existing
    ? 'Rename this relationship'
    : `How does ${from.label} relate to ${to.label}?`
  const store = (label: string) => {
    if (existing) {
      return act('Rename category relationship', (state) => ({
        ...state,
        relations: state.relations.map((relation) =>
          relation.id === existing.id ? { ...relation, label } : relation,
        ),
      }))
    }
    const relation = { id: crypto.randomUUID(), fromId: from.id, toId: to.id, label, memo: '' }
    return act('Describe category relationship', (state) => ({
      ...state,
      relations: [...state.relations, relation],
    }))
  }
  let stored: string | undefined
  await askAndStore(question, current ?? existing?.label ?? '', async (typed) => {
    const label = typed.trim()
    if (!label) return
    if (!(await store(label))) throw new Error(lastReason())
    stored = label
  })
  return stored
}
