import type { MapNode } from './MapGraph'

const CODE = 'code:'

/** The code that a node stands for; nothing for a category. */
export const codeIdOf = ({ id, kind }: Pick<MapNode, 'id' | 'kind'>): string | undefined =>
  kind === 'code' ? id.slice(CODE.length) : undefined

export const codeNodeId = (codeId: string): string => CODE + codeId
