import type { FailureFacts, WayToMend } from '../../bridge/messages'

/** Refuses with a button that leads to what has to be mended. */
export function refuseWithWay(sentence: string, way: WayToMend): never {
  throw Object.assign(new Error(sentence), { way } satisfies FailureFacts)
}
