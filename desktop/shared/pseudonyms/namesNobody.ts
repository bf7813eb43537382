import { isStandInName } from '../speakers/isStandInName'

/** "Participant", "Speaker 2", and what only tells people apart: "Participant B", "P3". */
export const namesNobody = (label: string): boolean =>
  isStandInName(label.replace(/\s+(?:\d+|\p{L})$/u, '')) || /^p\d+$/i.test(label)
