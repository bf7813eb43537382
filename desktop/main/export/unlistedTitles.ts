import { checkName } from '../../shared/pseudonyms/namedPeople'
import { nameInTitle } from '../../shared/speakers/nameInTitle'
import { listTranscripts } from '../store/interviews'
import { listPseudonyms } from '../store/pseudonyms'
import { studyWriting } from '../store/studyWriting'
import { titlesRemover } from '../store/withoutInterview'

const NUMBERED = /^interview\s*\d*$/i

/** Exports with pseudonyms give interviews numbers for titles, but a name on no list stays in what is written about it. */
export function unlistedTitles(projectId: string): string[] {
  const listed = listPseudonyms(projectId)
  const writing = studyWriting(projectId)
  const isRepeated = (name: string) => titlesRemover([name])(writing) !== writing
  const names = listTranscripts(projectId)
    .map(({ title }) => nameInTitle(title) || (title ?? '').trim())
    .filter((name) => name && !NUMBERED.test(name) && checkName(name, listed).stays)
  return [...new Set(names)].filter(isRepeated)
}
