import type { MapNode } from './MapGraph'
import type { MapHost } from './MapHost'

/** Answers whether the link has a name now. The screen asks and stores it, and says it itself when that fails. */
export async function askForLinkName(
  { nameLink }: MapHost,
  source: MapNode,
  target: MapNode,
  current?: string,
): Promise<boolean> {
  try {
    return Boolean(await nameLink?.(source, target, current))
  } catch {
    return false
  }
}
