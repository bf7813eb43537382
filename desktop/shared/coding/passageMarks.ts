import type { AnnotationFlags } from './annotations'

export type MarkId = 'strong' | 'negative' | 'key' | 'needs' | 'uncertain' | 'risk'

interface PassageMark {
  id: MarkId
  label: string
  hint: string
  flag: keyof AnnotationFlags
  /** Marks for review and safety stay out of the saved quotations. */
  isQuotation: boolean
  confirmation: string
}

/** What a passage can be marked as, in the order offered. */
export const MARK_ITEMS: readonly PassageMark[] = [
  {
    id: 'strong',
    label: 'Strong quotation',
    hint: 'A quotation you may build the write-up around',
    flag: 'strong_quote',
    isQuotation: true,
    confirmation: 'Marked as strong quotation.',
  },
  {
    id: 'negative',
    label: 'Negative / divergent case',
    hint: 'Diverges from the pattern: keep it visible',
    flag: 'negative_case',
    isQuotation: true,
    confirmation: 'Marked as negative / divergent case.',
  },
  {
    id: 'key',
    label: 'Key phrase',
    hint: "A key phrase in the participant's own words",
    flag: 'key_phrase',
    isQuotation: true,
    confirmation: 'Marked as key participant phrase.',
  },
  {
    id: 'needs',
    label: 'Needs review',
    hint: 'Come back to this passage',
    flag: 'needs_checking',
    isQuotation: false,
    confirmation: 'Marked as needing review.',
  },
  {
    id: 'uncertain',
    label: 'Analytic uncertainty',
    hint: 'You are unsure of the interpretation',
    flag: 'uncertainty',
    isQuotation: false,
    confirmation: 'Marked as analytic uncertainty.',
  },
  {
    id: 'risk',
    label: 'Identifying detail',
    hint: 'Potentially identifying: flag for the pseudonym pass',
    flag: 'identifying_risk',
    isQuotation: false,
    confirmation: 'Flagged as an identifying-detail risk.',
  },
]

/** What stands beside a turn for its marks; the others are of no use while one reads. */
export const MARKS: Partial<Record<keyof AnnotationFlags, string>> = {
  key_phrase: 'Key phrase',
  strong_quote: 'Strong quotation',
  negative_case: 'Divergent case',
  needs_checking: 'Needs review',
  uncertainty: 'Unsure',
  identifying_risk: 'Identifying detail',
}
