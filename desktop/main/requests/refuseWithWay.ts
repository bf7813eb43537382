import type { FailureFacts, WayToMend } from '../../bridge/messages'

/** Refuses with a button for each place where something has to be mended. */
export function refuseWithWay(sentence: string, ...ways: WayToMend[]): never {
  throw Object.assign(new Error(sentence), { ways } satisfies FailureFacts)
}

/** To where an interview is checked for names. */
export const toPseudonyms = (interviewId: string): WayToMend => ({
  label: 'Open Pseudonyms',
  address: `pseudonyms?interview=${interviewId}`,
})
