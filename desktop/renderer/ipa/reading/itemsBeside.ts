import type { Annotation } from '../../../shared/coding/annotations'
import { type PageNote, pageNotes } from '../../../shared/ipa/pageNotes'
import { type PageStatement, pageStatements } from '../../../shared/ipa/pageStatements'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import type { PageLook } from './PageLook'

/** What stands beside a turn. */
export interface TurnItems {
  statements: PageStatement[]
  notes: PageNote[]
}

/** What is to be seen of the work on a turn. A note that is rewritten stays, whatever its kind becomes. */
export function itemsBeside(
  turn: TranscriptSegment,
  extracts: readonly Annotation[],
  { preferences, pass, isFresh = () => true }: Omit<PageLook, 'page'>,
  edited = '',
): TurnItems {
  if (preferences.style === 'hidden') return { statements: [], notes: [] }
  return {
    statements: pageStatements(turn, extracts).filter(({ key }) => isFresh(key)),
    notes: pageNotes(turn, extracts).filter(
      ({ key, kind }) => (pass === 'all' || pass === kind || key === edited) && isFresh(key),
    ),
  }
}
