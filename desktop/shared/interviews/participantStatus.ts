import type { TranscriptMeta } from '../study/projectRecords'

const LABELS = {
  'first-draft': 'First draft',
  'needs-pseudonymisation': 'Needs pseudonymisation',
  'ready-to-analyse': 'Ready to analyse',
  'in-analysis': 'In analysis',
}

type ParticipantStatusKey = keyof typeof LABELS

export interface ParticipantStatus {
  key: ParticipantStatusKey
  label: string
}

/** Where an interview has got to. Analysed means that it has annotations, and then it is no first draft. */
export function participantStatus(
  pseudonymised: boolean,
  status: TranscriptMeta['status'],
  analysed: boolean,
): ParticipantStatus {
  const key = statusKey(pseudonymised, status, analysed)
  return { key, label: LABELS[key] }
}

function statusKey(
  pseudonymised: boolean,
  status: TranscriptMeta['status'],
  analysed: boolean,
): ParticipantStatusKey {
  if (!analysed && status !== 'final') return 'first-draft'
  if (!pseudonymised) return 'needs-pseudonymisation'
  return analysed ? 'in-analysis' : 'ready-to-analyse'
}
