import { type Annotation, EMPTY_FLAGS, PLAIN_EXTRACT } from '../shared/coding/annotations'

/** A plain extract without words, with what the test is about laid over it. */
export const makeAnnotation = (fields: Partial<Annotation> = {}): Annotation => ({
  id: 'extract',
  project_id: 'project',
  transcript_id: 'interview',
  transcript_title: '',
  participant_pseudonym: 'Participant',
  line_number: 1,
  timestamp: '',
  speaker: 'Participant',
  quote: '',
  source: '',
  code_ids: [],
  ...PLAIN_EXTRACT,
  flags: EMPTY_FLAGS,
  created_at: '2026-01-01T00:00:00.000Z',
  updated_at: '2026-01-01T00:00:00.000Z',
  ...fields,
})
