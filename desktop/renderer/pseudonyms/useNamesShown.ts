/*
 * Builds the wording for a screen that must hide real names: a text replacer, the interviews under
 * neutral titles, and a way to name a speaker. The three rest on one another, since whoSays looks
 * its turn up among the prepared interviews and sends the result through the same replacer. They
 * are rebuilt together when the project, the list or the switch changes.
 */
import { useMemo } from 'react'
import { byId } from '../../shared/plain/byId'
import {
  mayTellName,
  saidByWhereTold,
  withOriginalName,
} from '../../shared/pseudonyms/namesInExports'
import { anonymiseText } from '../../shared/pseudonyms/pseudonymise'
import { personSaying } from '../../shared/speakers/whoSays'
import { neutralTitles } from '../../shared/study/neutralTitles'
import type { NamedInterview, ProjectDetail } from '../../shared/study/projectRecords'
import { usePseudonymList } from '../study/useStored'

/** How a screen speaks of a study and its people. */
export interface NamesShown {
  text: (text: string) => string
  interviews: ReadonlyMap<string, NamedInterview>
  whoSays: (turn: { speaker: string; transcript_id: string }) => string
}

/** As documents with pseudonyms do; nothing while the screen shows the real names. */
export function useNamesShown(
  project: ProjectDetail | null,
  hasPseudonyms: boolean,
): NamesShown | undefined {
  const { value: listed } = usePseudonymList(project?.id)
  return useMemo(() => {
    if (!hasPseudonyms) return undefined
    // Until the list has been read an empty one stands in, so the interviews can be prepared while
    // text still answers with "…".
    const transcripts = project?.transcripts.map((one) => withOriginalName(one, listed ?? [])) ?? []
    const askers = [project?.researcher_name ?? '', project?.interviewer_name ?? '']
    const mayTell = mayTellName(listed ?? [], askers)
    // Without the list, nobody knows what would be a name.
    const text = (words: string) => (listed ? anonymiseText(words, listed) : '…')
    const titles = neutralTitles(transcripts)
    const interviews = byId(
      transcripts.map((one) => ({
        ...one,
        title: titles.get(one.id) ?? '',
        participant: mayTell(one.participant, one) ? one.participant : '',
      })),
    )
    return {
      text,
      interviews,
      // An interview that isn't in the map gives undefined here, and the words still go through
      // text.
      whoSays: (turn) =>
        text(personSaying(saidByWhereTold(mayTell, turn, interviews.get(turn.transcript_id)))),
    }
  }, [project, listed, hasPseudonyms])
}
