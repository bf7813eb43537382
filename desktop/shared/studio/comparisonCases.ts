/*
 * Settles the names of all cases first and labels them afterwards, since a name gets its number
 * only if another case has it too.
 */
import type { Annotation } from '../coding/annotations'
import { interviewTitle } from '../study/interviewTitle'
import type { TranscriptMeta } from '../study/projectRecords'

export interface ComparisonCase {
  /** The interview's id. */
  id: string
  label: string
}

/** The interviews of a study, then those that only annotations remember; equal titles are numbered. */
export function comparisonCases(
  transcripts: readonly Pick<TranscriptMeta, 'id' | 'title'>[],
  annotations: readonly Pick<Annotation, 'transcript_id' | 'transcript_title'>[],
): ComparisonCase[] {
  const remembered = new Map<string, string>()
  for (const { transcript_id, transcript_title } of annotations) {
    // The first title under an id stays, whatever later annotations say.
    if (transcript_id && !remembered.has(transcript_id)) {
      remembered.set(transcript_id, transcript_title)
    }
  }
  const titles = new Map(transcripts.map(({ id, title }) => [id, title]))
  // An id in both sources comes once, at its place among the interviews.
  const ids = [...new Set([...titles.keys(), ...remembered.keys()])]
  // With `||`, an empty title gives way to the remembered one just as a missing one does.
  const names = ids.map((id) => interviewTitle(titles.get(id) || remembered.get(id)))
  return ids.map((id, index) => {
    const name = names[index] as string
    // The first and last places differ only if the name occurs more than once.
    const isShared = names.indexOf(name) !== names.lastIndexOf(name)
    return { id, label: isShared ? `${name} (${index + 1})` : name }
  })
}
