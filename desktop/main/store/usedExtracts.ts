/*
 * Tells which passages of an interview still speak against deleting it. The interview's own
 * annotations are picked out first, then tested for writing, a place among the saved quotations,
 * marks and themes other than its own. Each test that finds something adds a use with a way to
 * open it; an empty list means that no extract holds the interview. One extract can count under
 * several uses.
 */
import type { WayToMend } from '../../bridge/messages'
import type { Annotation } from '../../shared/coding/annotations'
import { countOf } from '../../shared/plain/countOf'
import { workspaceOf } from '../../shared/studio/workspaceOf'
import { methodShowsIpaTools } from '../../shared/study/methodTypes'
import {
  type DoomedInterview,
  type FindUses,
  type InterviewUse,
  isBlank,
  usesNamed,
} from './interviewUses'

/** An extract on which nothing can be seen any more goes with its interview. */
export const usedExtracts: FindUses = (content, interview) => {
  const { id, method } = interview
  const own = (content as Annotation[]).filter(({ transcript_id }) => transcript_id === id)
  const written = own.filter((extract) => isWritten(extract, interview))
  const saved = own.filter(({ in_quote_bank }) => in_quote_bank)
  // Only these studies have a page for each passage, where marks and themes are taken off.
  const onPages = workspaceOf(method) ? [] : own
  // The address below takes the first marked passage. With none it would hold "undefined", but
  // counted() then returns nothing.
  const marked = onPages.filter(({ flags }) => !isBlank(flags))
  return [
    ...counted(written, 'coded passage or statement', 'coded passages or statements', {
      label: 'Show them in the text',
      address: 'studio',
      interviewId: id,
    }),
    ...counted(saved, 'saved quotation', 'saved quotations', {
      label: 'Open saved quotations',
      address: 'quotes',
    }),
    ...counted(marked, 'marked passage', 'marked passages', {
      label: 'Open the marked passage',
      address: `studio?kind=quote&ref=${marked[0]?.id}`,
    }),
    ...passagesInThemes(onPages, interview),
  ]
}

const counted = (
  { length }: readonly Annotation[],
  one: string,
  several: string,
  way: WayToMend,
): InterviewUse[] => (length > 0 ? [{ what: countOf(length, one, several), way }] : [])

function isWritten(
  { code_ids, note_kind, note_text, memo }: Annotation,
  { method }: DoomedInterview,
): boolean {
  // A condition that fails leaves false in place of the text: an experiential note counts only
  // where the IPA tools are shown, and a memo by itself only in the general method.
  const showsNote = note_kind !== 'experiential' || methodShowsIpaTools(method)
  // Elsewhere a memo is only read beside a code.
  return !isBlank([code_ids, showsNote && note_text, method === 'general' && memo])
}

function passagesInThemes(
  extracts: readonly Annotation[],
  { otherThemes }: DoomedInterview,
): InterviewUse[] {
  // Only the first match of each kind is used, so the name and the address belong to the same
  // passage.
  const ofPet = extracts.find(({ pet }) => otherThemes.has(pet))
  const ofTheme = extracts.find(({ theme }) => otherThemes.has(theme))
  const toPet = {
    label: 'Open the personal theme',
    address: `studio?kind=pet&ref=${encodeURIComponent(ofPet?.pet ?? '')}`,
  }
  const toPassage = {
    label: 'Open the theme’s passage',
    address: `studio?kind=quote&ref=${ofTheme?.id}`,
  }
  return [
    ...usesNamed('passages in the personal theme', ofPet ? [ofPet.pet] : [], String, toPet),
    ...usesNamed('passages in the theme', ofTheme ? [ofTheme.theme] : [], String, toPassage),
  ]
}
