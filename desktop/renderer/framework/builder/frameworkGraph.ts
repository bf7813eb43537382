import type { Code } from '../../../shared/coding/codes'
import type { FrameworkCategory } from '../../../shared/framework/frameworkState'
import { byId } from '../../../shared/plain/byId'
import { countOf } from '../../../shared/plain/countOf'
import { codeNodeId } from '../../map/codeNodes'
import type { MapGraph, MapLink, MapNode, MapPoint } from '../../map/MapGraph'

type Category = Pick<FrameworkCategory, 'id' | 'name' | 'codeIds' | 'parentId'>
type NamedCode = Pick<Code, 'id' | 'name'>

/** Between one level of categories and the next, and between neighbours on it. */
const LEVEL = 330
const APART = 340
const LOOSE = 205
/** From a category to the codes below it. */
const FAN = 225

/** The categories in use as a tree, each with its codes below it, and the codes of none of them in a last row. */
export function frameworkGraph(
  categories: readonly Category[],
  codes: readonly NamedCode[],
): MapGraph {
  const [known, inUse] = [byId(codes), byId(categories)]
  const own = categories.map(({ codeIds, ...category }) => ({
    ...category,
    codeIds: codeIds.filter((id) => known.has(id)),
  }))
  const places = placesOf(own, inUse)
  const deepest = Math.max(0, ...[...places.values()].map(({ y }) => y))
  const nodes = own.map((category): MapNode => {
    const { id, name: label, codeIds, parentId } = category
    const size = parentId ? 166 : 186
    const badge = codeIds.length > 0 ? countOf(codeIds.length, 'code') : 'No codes yet'
    const place = places.get(id) as MapPoint
    return { id, kind: 'theme', label, ...place, width: size, height: size, badge }
  })
  const parents = own.flatMap(({ id, parentId }): MapLink[] =>
    parentId && inUse.has(parentId) ? [{ source: parentId, target: id, length: 330 }] : [],
  )
  const held = own.flatMap(({ id, codeIds }) =>
    codeIds.map((codeId): MapLink => ({ source: id, target: codeNodeId(codeId), length: 250 })),
  )
  return {
    nodes: [...nodes, ...codeNodes(codes, own, places, deepest + LEVEL + 130)],
    links: [...parents, ...held],
  }
}

/** Each level in the order of the framework, around the middle. */
function placesOf(
  categories: readonly Category[],
  inUse: ReadonlyMap<string, Category>,
): Map<string, MapPoint> {
  const levels: Category[][] = []
  for (const category of categories) {
    const depth = depthOf(category, inUse)
    levels[depth] = [...(levels[depth] ?? []), category]
  }
  return new Map(
    levels.flatMap((level, depth) =>
      level.map(({ id }, index): [string, MapPoint] => [
        id,
        { x: around(index, level.length) * APART, y: depth * LEVEL },
      ]),
    ),
  )
}

const around = (index: number, count: number) => index - (count - 1) / 2

function depthOf({ parentId }: Category, inUse: ReadonlyMap<string, Category>): number {
  let depth = 0
  let parent = inUse.get(parentId ?? '')
  for (; parent && depth < 60; parent = inUse.get(parent.parentId ?? '')) depth += 1
  return depth
}

/** A code stands below the first category that holds it. */
function codeNodes(
  codes: readonly NamedCode[],
  categories: readonly Category[],
  places: ReadonlyMap<string, MapPoint>,
  bottom: number,
): MapNode[] {
  const hosts = new Map<string, Category>()
  for (const category of [...categories].reverse()) {
    for (const id of category.codeIds) hosts.set(id, category)
  }
  const loose = codes.filter(({ id }) => !hosts.has(id))
  return codes.map((code) => {
    const host = hosts.get(code.id)
    const place = host
      ? below(places.get(host.id), host.codeIds.indexOf(code.id), host.codeIds.length)
      : { x: around(loose.indexOf(code), loose.length) * LOOSE, y: bottom }
    const size = host ? 184 : 146
    const id = codeNodeId(code.id)
    return { id, kind: 'code', label: code.name, ...place, width: size, height: size }
  })
}

/** In a fan, from the lower right to the lower left. */
function below({ x, y }: MapPoint = { x: 0, y: 0 }, index: number, count: number): MapPoint {
  const angle = Math.PI * (count === 1 ? 0.5 : 0.22 + (0.56 * index) / (count - 1))
  return { x: x + FAN * Math.cos(angle), y: y + FAN * Math.sin(angle) }
}
