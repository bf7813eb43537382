import type { ExportTranscript } from '../shared/export/documentPayloads'
import type { PaperSource } from '../shared/paper/paper'
import type { TranscriptSegment } from '../shared/transcript/transcriptDocument'
import { makeDocument } from './makeTurn'

/** What the pages of an interview with these turns are drawn from, with what the test is about laid over it. */
export function makePaperSource(
  turns: Partial<TranscriptSegment>[],
  fields: Partial<PaperSource> = {},
): PaperSource {
  const { segments, ...document } = makeDocument(...turns)
  const marks = { statements: [], highlights: [], in_quote_bank: false, pet: '', get: '' }
  const data: ExportTranscript = {
    ...document,
    segments: segments.map((turn) => ({ ...turn, ...marks })),
  }
  const description = { title: 'May', kind: '', study: 'Tides', names: 'Original names' } as const
  return {
    ...{ variant: 'clean', label: 'May transcript', anonymised: false, timed: true, data },
    description: { ...description, pictures: {}, details: [] },
    ...fields,
  }
}
