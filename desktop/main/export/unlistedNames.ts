import { checkName } from '../../shared/pseudonyms/namedPeople'
import { standingParts } from '../../shared/pseudonyms/nameParts'
import { nameInTitle } from '../../shared/speakers/nameInTitle'
import { listTranscripts } from '../store/interviews'
import { listPseudonyms } from '../store/pseudonyms'
import { studyWriting } from '../store/studyWriting'
import { titlesRemover } from '../store/withoutInterview'

const NUMBERED = /^interview\s*\d*$/i

/**
 * Exports with pseudonyms give interviews numbers for titles, but a name on no list stays in what is written about it;
 * and so does "Nadia" that was written after the interviews had been checked, with only her whole name on the list.
 */
export function unlistedNames(projectId: string): string[] {
  const listed = listPseudonyms(projectId)
  const writing = studyWriting(projectId)
  const isRepeated = (name: string) => titlesRemover([name])(writing) !== writing
  const inTitles = listTranscripts(projectId)
    .map(({ title }) => nameInTitle(title) || (title ?? '').trim())
    .filter((name) => name && !NUMBERED.test(name) && checkName(name, listed).stays)
  const parts = standingParts(listed, [], writing.split('\n')).map(({ name }) => name)
  return [...new Set([...inTitles.filter(isRepeated), ...parts])]
}
