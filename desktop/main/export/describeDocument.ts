/*
 * Joins what a caller says of its document with the study's title, the day and the kind of names
 * used. The filter goes over the study's title alone, so a title or detail from the caller must
 * already have the right names in it.
 */
import type { LabelledText } from '../../shared/export/documentPayloads'
import type { DocumentDescription } from '../../shared/paper/paper'
import { dateInWords } from '../../shared/plain/calendarDay'
import { namesState } from '../../shared/pseudonyms/pseudonymise'
import type { TextFilter } from '../analysis/coding/exportAnnotations'
import { getProjectMeta } from '../store/projects'

interface About {
  /** Empty for the study's own. */
  title: string
  kind: string
  details?: LabelledText[]
  picture_for?: string
}

/** What a document of a study says about itself on its first page. */
export function describeDocument(
  projectId: string,
  { title, details = [], ...about }: About,
  { anonymised, filter }: { anonymised: boolean; filter: TextFilter },
  pictures: Record<string, string>,
): DocumentDescription {
  const project = getProjectMeta(projectId)
  // A blank study title gives way to the project's: spaces and "Tides" give "Tides".
  const study = filter(project.study_title.trim() || project.title.trim())
  const names = namesState(anonymised)
  return {
    title: title || study,
    ...about,
    study,
    names,
    pictures,
    details: [...details, ['Exported', dateInWords()], ['Names', names]],
  }
}
