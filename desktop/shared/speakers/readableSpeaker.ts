/** The label of a turn that speaker identification could give to no voice. */
export const NEEDS_REVIEW = 'Needs review'

/** Speaker identification counts from 0, "SPEAKER_00"; people read "Speaker 1". */
export function readableSpeaker(label: string): string {
  const number = /^SPEAKER_(\d+)$/.exec(label)?.[1]
  return number === undefined ? label : `Speaker ${Number(number) + 1}`
}
