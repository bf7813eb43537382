import type { DiaryLink } from '../../../shared/records/diary'

export const KINDS = { reflection: 'Reflection', supervision: 'For supervision' }

/** Tags that say what a reflection is about. */
export const REFLECTION_TYPES = [
  'assumptions',
  'positionality',
  'analytic decision',
  'emotional response',
  'method',
]

/** For what a link leads to, and for one whose end is gone. */
export const LINK_KIND_LABELS: Record<DiaryLink['kind'], string> = {
  quote: 'Quotation',
  pet: 'Personal theme',
  get: 'Group theme',
  code: 'Code',
  theme: 'Theme',
}

/** Something for each kind of entry. */
export type ByKind<Value> = Record<keyof typeof KINDS, Value>

export const PROMPTS: ByKind<string[]> = {
  reflection: [
    'How am I responding to this, and what in me responds?',
    'What am I taking for granted here?',
    'What surprised me, and what had I expected?',
    'Which moment stays with me, and why that one?',
    'Am I too close to this participant, or holding them away?',
    'How has my thinking changed since I began?',
    'What did I decide in the analysis, and what spoke for it?',
  ],
  supervision: [
    'What did we talk about?',
    'What did we agree?',
    'What do I want to bring next time?',
  ],
}

/** "3 Mar 2025". */
export const shortDate = (iso: string): string =>
  new Date(iso).toLocaleDateString(undefined, { day: 'numeric', month: 'short', year: 'numeric' })
