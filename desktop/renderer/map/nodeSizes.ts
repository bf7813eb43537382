import { clamp } from '../../shared/plain/clamp'
import { readRecord, safeWrite } from '../frame/pageStorage'

/** What single nodes are enlarged or reduced to, in percent, by node id. */
export type NodeSizes = Record<string, number>

const LONGEST_ID = 250
const NODE_SIZE = { min: 85, max: 155, usual: 100 } as const

const sizesKey = (viewKey: string) => `kw-map-node-sizes:${viewKey}`

const isNodeSize = (entry: [id: string, size: unknown]): entry is [string, number] =>
  entry[0].length < LONGEST_ID &&
  typeof entry[1] === 'number' &&
  entry[1] >= NODE_SIZE.min &&
  entry[1] <= NODE_SIZE.max

export const loadNodeSizes = (viewKey: string): NodeSizes =>
  Object.fromEntries(Object.entries(readRecord(sizesKey(viewKey))).filter(isNodeSize))

export const saveNodeSizes = (viewKey: string, sizes: NodeSizes): void =>
  safeWrite(sizesKey(viewKey), JSON.stringify(sizes))

/** How large a node is drawn, of its own size: both given in percent. */
export const bubbleScale = (all: number, own: number = NODE_SIZE.usual): number =>
  clamp((all * own) / 10_000, 0.85, 1.65)
