import type { Annotation } from '../../../shared/coding/annotations'
import text from '../../frame/controls/text.module.css'
import type { Material } from './useMaterial'

/** Whether the words of a passage in this interview stand there no longer, or more than once. */
export function isAdrift(
  { transcript, interview, turnOf, byTurn }: Material,
  extract: Annotation,
): boolean {
  if (!transcript.value || extract.transcript_id !== interview?.id) return false
  const passages = byTurn[turnOf(extract)?.id ?? '']
  return !passages?.some((passage) => passage.extract.id === extract.id && passage.span)
}

export const SourceLinkNote = () => (
  <p className={text.small}>
    This passage’s link to the source needs review. Open the source to check its current wording.
  </p>
)
