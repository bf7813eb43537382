import type { WayToMend } from '../../../bridge/messages'
import { type Annotation, WRITTEN_ON_EXTRACT } from '../../../shared/coding/annotations'
import { isNoteKind } from '../../../shared/coding/noteFields'
import { isStatement } from '../../../shared/ipa/caseStatements'
import { countOf } from '../../../shared/plain/countOf'
import { type MethodType, methodShowsIpaTools } from '../../../shared/study/methodTypes'
import {
  type DoomedInterview,
  type FindUses,
  type InterviewUse,
  isBlank,
  usesNamed,
} from './interviewUses'

/**
 * An extract on which nothing can be seen any more goes with its interview. So does a mark, such as "Needs review": it
 * says something about the words alone.
 */
export const usedExtracts: FindUses = (content, interview) => {
  const { id, method } = interview
  const own = (content as Annotation[]).filter(({ transcript_id }) => transcript_id === id)
  const toText = {
    label: 'Show them in the text',
    // There it would open as it was read last, which can be without a mark.
    address: method === 'reflexive_ta' ? 'studio?phase=code&side=passages' : 'studio',
    interviewId: id,
  }
  const shows = methodShowsIpaTools(method) ? isStatement : isCoded
  return [
    ...counted(own.filter(shows), 'coded passage or statement', toText),
    ...counted(
      own.filter((extract) => isNoted(extract, method)),
      'note or memo',
      toText,
    ),
    ...passagesInThemes(own, interview, toText),
    ...counted(
      own.filter(({ in_quote_bank }) => in_quote_bank),
      'saved quotation',
      { label: 'Open saved quotations', address: 'quotes?view=participant' },
    ),
  ]
}

const SEVERAL = {
  'coded passage or statement': 'coded passages or statements',
  'note or memo': 'notes or memos',
  'saved quotation': 'saved quotations',
}

const counted = (
  { length }: readonly Annotation[],
  one: keyof typeof SEVERAL,
  way: WayToMend,
): InterviewUse[] => (length > 0 ? [{ what: countOf(length, one, SEVERAL[one]), way }] : [])

const isCoded = ({ code_ids }: Annotation) => !isBlank(code_ids)

type Shows = (extract: Annotation, method: MethodType) => boolean

/** Each method shows notes of its own kinds. Themes are looked for by themselves. */
const SHOWS: Record<(typeof WRITTEN_ON_EXTRACT)[number], Shows> = {
  note_text: ({ note_kind }, method) =>
    isNoteKind(note_kind) || (note_kind === 'voice' && method === 'narrative'),
  memo: (_extract, method) => !methodShowsIpaTools(method),
  pet: () => false,
  get: () => false,
  theme: () => false,
}

const isNoted: Shows = (extract, method) =>
  WRITTEN_ON_EXTRACT.some((field) => SHOWS[field](extract, method) && !isBlank(extract[field]))

/** Among the themes of general coding, or the personal themes of other interviews. */
function passagesInThemes(
  extracts: readonly Annotation[],
  { method, otherThemes }: DoomedInterview,
  toText: WayToMend,
): InterviewUse[] {
  const inThemes = (field: 'pet' | 'theme') =>
    extracts.filter((extract) => otherThemes.has(extract[field]))
  if (method === 'general') {
    const names = new Set(inThemes('theme').map(({ theme }) => theme))
    return usesNamed('passages in the themes', [...names], String, toText)
  }
  const [linked] = methodShowsIpaTools(method) ? inThemes('pet') : []
  return usesNamed('a passage in the personal theme', linked ? [linked.pet] : [], String, {
    label: 'Open the theme’s passage',
    address: `studio?kind=quote&ref=${linked?.id}`,
  })
}
