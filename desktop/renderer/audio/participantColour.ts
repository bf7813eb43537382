import { CALM_TAG_COLORS } from '../../shared/interviews/tagColours'
import type { NamedInterview } from '../../shared/study/projectRecords'

type Interview = Pick<NamedInterview, 'color' | 'participant' | 'title' | 'id'>

/** A participant's own colour, or else one that always goes with the name. */
export function participantColour({ color, participant, title, id }: Interview): string {
  if (color) return color
  const seed = participant || title || id || '·'
  let hash = 0
  for (let index = 0; index < seed.length; index++) {
    hash = (hash * 31 + seed.charCodeAt(index)) % 997
  }
  return (CALM_TAG_COLORS[hash % CALM_TAG_COLORS.length] ?? CALM_TAG_COLORS[0]).value
}
