import type { AnalyticCategory, CategoryRelation } from '../../../shared/analytic/analyticState'
import type { Code } from '../../../shared/coding/codes'
import { countOf } from '../../../shared/plain/countOf'
import { codeNodeId } from '../../map/codeNodes'
import type { MapGraph, MapLink, MapNode } from '../../map/MapGraph'

const CATEGORY_SIZE = 184
const CODE_SIZE = 146

/** The categories in use with their codes, and how the researcher relates them. */
export interface DevelopingTheory {
  categories: readonly AnalyticCategory[]
  directions: readonly Direction[]
  codes: readonly Pick<Code, 'id' | 'name' | 'short_definition'>[]
}

/** All that runs from one category to another. */
export interface Direction {
  fromId: string
  toId: string
  relations: readonly [CategoryRelation, ...CategoryRelation[]]
}

/** Relationships with an archived category stay stored, and off the map. */
export function directionsOf(
  relations: readonly CategoryRelation[],
  categories: readonly AnalyticCategory[],
): Direction[] {
  const inUse = new Set(categories.map(({ id }) => id))
  const drawn = relations.filter(({ fromId, toId }) => inUse.has(fromId) && inUse.has(toId))
  const byEnds = new Map<string, [CategoryRelation, ...CategoryRelation[]]>()
  for (const relation of drawn) {
    const ends = `${relation.fromId}>${relation.toId}`
    const others = byEnds.get(ends)
    if (others) others.push(relation)
    else byEnds.set(ends, [relation])
  }
  return [...byEnds.values()].map((relations) => {
    const [{ fromId, toId }] = relations
    return { fromId, toId, relations }
  })
}

export function groundedGraph({ categories, directions, codes }: DevelopingTheory): MapGraph {
  const known = new Set(codes.map(({ id }) => id))
  const nodes = [...categories.map(categoryNode), ...codes.map(codeNode)]
  const links = categories.flatMap(({ id, codeIds }) =>
    [...new Set(codeIds)]
      .filter((codeId) => known.has(codeId))
      .map((codeId): MapLink => ({ source: id, target: codeNodeId(codeId), length: 240 })),
  )
  return { nodes, links: [...links, ...directions.map(directionLink)] }
}

function categoryNode({ id, name, codeIds, memo }: AnalyticCategory, index: number): MapNode {
  const badge = countOf(codeIds.length, 'code') + (memo.trim() && ' · memo')
  const [width, height] = [CATEGORY_SIZE, CATEGORY_SIZE]
  return { id, kind: 'theme', label: name, x: 300 * index, y: 0, width, height, badge }
}

const codeNode = ({ id, name }: Pick<Code, 'id' | 'name'>, index: number): MapNode => ({
  id: codeNodeId(id),
  kind: 'code',
  label: name,
  x: 205 * (index % 7),
  y: 300 + 205 * Math.floor(index / 7),
  width: CODE_SIZE,
  height: CODE_SIZE,
})

const directionLink = ({ fromId, toId, relations }: Direction): MapLink => ({
  source: fromId,
  target: toId,
  length: 300,
  label: relations.map(({ label }) => label).join(' · '),
  kind: relations.some(({ memo }) => memo.trim()) ? 'relation-memo' : 'relation',
})
