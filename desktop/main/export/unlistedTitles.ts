import { checkName } from '../../shared/pseudonyms/namedPeople'
import { nameInTitle } from '../../shared/speakers/nameInTitle'
import { analysisFileNames } from '../store/analysisFiles'
import { listTranscripts } from '../store/interviews'
import { writingIn } from '../store/namesInWriting'
import { readProjectFile } from '../store/projectFiles'
import { listPseudonyms } from '../store/pseudonyms'
import { titlesRemover } from '../store/withoutInterview'

const NUMBERED = /^interview\s*\d*$/i

/** Exports with pseudonyms give interviews numbers for titles, but a name on no list stays in what is written about it. */
export function unlistedTitles(projectId: string): string[] {
  const listed = listPseudonyms(projectId)
  const writing = analysisFileNames
    .filter((file) => file.endsWith('.json'))
    .map((file) => writingIn(readProjectFile(projectId, file)))
    .join('\n')
  const isRepeated = (name: string) => titlesRemover([name])(writing) !== writing
  const names = listTranscripts(projectId)
    .map(({ title }) => nameInTitle(title) || (title ?? '').trim())
    .filter((name) => name && !NUMBERED.test(name) && checkName(name, listed).stays)
  return [...new Set(names)].filter(isRepeated)
}
