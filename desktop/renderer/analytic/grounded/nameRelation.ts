import type { AnalyticState } from '../../../shared/analytic/analyticState'
import { textPrompt } from '../../frame/dialogs/textPrompt'
import type { MapNode } from '../../map/MapGraph'
import type { StudioRoad } from '../../studio/useWorkspace'
import type { DevelopingTheory } from './groundedGraph'

/** Asks how one category relates to another, keeps the answer, and gives it back. */
export async function nameRelation(
  { act, say }: StudioRoad<AnalyticState>,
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
  const label = (await textPrompt(question, current ?? existing?.label))?.trim()
  if (!label) return undefined
  if (existing) {
    await act('Rename category relationship', (state) => ({
      ...state,
      relations: state.relations.map((relation) =>
        relation.id === existing.id ? { ...relation, label } : relation,
      ),
    }))
    return label
  }
  const relation = { id: crypto.randomUUID(), fromId: from.id, toId: to.id, label, memo: '' }
  await act('Describe category relationship', (state) => ({
    ...state,
    relations: [...state.relations, relation],
  }))
  return label
}
