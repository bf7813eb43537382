import type { MapNode } from './MapGraph'
import type { MapHost } from './MapHost'

/** The screen asks for the name and stores it, and says it itself when that fails. */
export async function askForLinkName(
  { nameLink }: MapHost,
  source: MapNode,
  target: MapNode,
  current?: string,
): Promise<void> {
  try {
    await nameLink?.(source, target, current)
  } catch {}
}
