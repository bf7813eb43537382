import type { AnnotationFlags } from './annotations'

export type MarkId = 'strong' | 'negative' | 'key' | 'needs' | 'uncertain' | 'risk'

type Flag = keyof AnnotationFlags

interface PassageMark {
  id: MarkId
  label: string
  hint: string
  flag: Flag
  /** Marks for review and safety stay out of the saved quotations. */
  isQuotation: boolean
  confirmation: string
}

/** In the order offered; nothing for what only a saved quotation is marked as, on its card. */
const OFFERED: Record<Flag, Omit<PassageMark, 'flag'> | undefined> = {
  strong_quote: {
    id: 'strong',
    label: 'Strong quotation',
    hint: 'A quotation you may build the write-up around',
    isQuotation: true,
    confirmation: 'Marked as strong quotation.',
  },
  negative_case: {
    id: 'negative',
    label: 'Negative / divergent case',
    hint: 'Diverges from the pattern: keep it visible',
    isQuotation: true,
    confirmation: 'Marked as negative / divergent case.',
  },
  key_phrase: {
    id: 'key',
    label: 'Key phrase',
    hint: "A key phrase in the participant's own words",
    isQuotation: true,
    confirmation: 'Marked as key participant phrase.',
  },
  needs_checking: {
    id: 'needs',
    label: 'Needs review',
    hint: 'Come back to this passage',
    isQuotation: false,
    confirmation: 'Marked as needing review.',
  },
  uncertainty: {
    id: 'uncertain',
    label: 'Analytic uncertainty',
    hint: 'You are unsure of the interpretation',
    isQuotation: false,
    confirmation: 'Marked as analytic uncertainty.',
  },
  identifying_risk: {
    id: 'risk',
    label: 'Identifying detail',
    hint: 'Potentially identifying: flag for the pseudonym pass',
    isQuotation: false,
    confirmation: 'Flagged as an identifying-detail risk.',
  },
  writeup_candidate: undefined,
  favorite: undefined,
}

/** What a passage can be marked as. */
export const MARK_ITEMS = (Object.keys(OFFERED) as Flag[]).flatMap((flag): PassageMark[] => {
  const mark = OFFERED[flag]
  return mark ? [{ ...mark, flag }] : []
})

/** What stands beside a turn for its marks; empty for those of no use while one reads. */
export const MARKS: Record<Flag, string> = {
  key_phrase: 'Key phrase',
  strong_quote: 'Strong quotation',
  negative_case: 'Divergent case',
  needs_checking: 'Needs review',
  uncertainty: 'Unsure',
  identifying_risk: 'Identifying detail',
  writeup_candidate: '',
  favorite: '',
}
