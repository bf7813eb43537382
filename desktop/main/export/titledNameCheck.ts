import { titledPeople } from '../../shared/pseudonyms/titledPeople'
import { interviewerNames } from '../store/interviewerNames'
import { listPseudonyms } from '../store/pseudonyms'
import { studyWriting } from '../store/studyWriting'
import { storedDocument } from '../store/transcriptDocuments'

/**
 * Whether a word is somebody's name that a text has from the title of an interview. Titles tell places and times too:
 * only all that was written and said knows "Anna" from "Leeds".
 */
export function titledNameCheck(
  projectId: string,
): (word: string, interviewId: string, text: string) => boolean {
  const listed = listPseudonyms(projectId)
  const askers = interviewerNames(projectId)
  const known = new Map<string, boolean>()
  let written: string[] | undefined
  return (word, interviewId, text) => {
    const isKnown = known.get(word)
    if (isKnown !== undefined) return isKnown
    written ??= studyWriting(projectId).split('\n')
    const spoken = storedDocument(projectId, interviewId)?.segments.map((turn) => turn.text) ?? []
    const isName = titledPeople([word], [text, ...written, ...spoken], listed, askers).length > 0
    known.set(word, isName)
    return isName
  }
}
