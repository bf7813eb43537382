import { useProject } from './useStored'
import { type SaidPassage, whoSaysIn } from './whoSaysIn'

/** Who says a passage, for screens that know no more than the study. */
export function useWhoSays(projectId: string): (passage: SaidPassage) => string {
  const interviews = useProject(projectId).value?.transcripts
  return (passage) => whoSaysIn(interviews, passage)
}
