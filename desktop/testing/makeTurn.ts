import {
  NOTHING_NOTED,
  type TranscriptDocument,
  type TranscriptSegment,
} from '../shared/transcript/transcriptDocument'

/** A turn as it comes from a transcription, with what the test is about laid over it. */
export const makeTurn = (fields: Partial<TranscriptSegment> = {}): TranscriptSegment => ({
  id: 'turn',
  line_number: 1,
  start: 0,
  end: 10,
  speaker: 'Participant',
  text: '',
  ...NOTHING_NOTED,
  ...fields,
})

/** An interview of these turns, numbered in order; ids are turn-1, turn-2 and so on. */
export const makeDocument = (...turns: Partial<TranscriptSegment>[]): TranscriptDocument => ({
  project_id: 'project',
  project_title: 'Study',
  participant_pseudonym: 'Participant',
  audio_file: '',
  segments: turns.map((turn, index) =>
    makeTurn({ id: `turn-${index + 1}`, line_number: index + 1, ...turn }),
  ),
})
