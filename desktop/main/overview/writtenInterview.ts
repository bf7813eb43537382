/*
 * Stores an interview that exists only as text. writtenDocument numbers the turns from 1, gives
 * each a fresh id and zero times, and lays the turn's own values over those of NOTHING_NOTED, so
 * that what a turn leaves out stays empty; addWrittenInterview then files the document under a new
 * transcript id.
 */
import { randomUUID } from 'node:crypto'
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import {
  NOTHING_NOTED,
  type TranscriptDocument,
  type TranscriptSegment,
} from '../../shared/transcript/transcriptDocument'
import { getTranscriptMeta, insertTranscript } from '../store/interviews'
import { getProjectMeta } from '../store/projects'
import { saveTranscript, syncTranscriptMirrors } from '../store/transcriptDocuments'

/** A turn as somebody writes it down. Whatever it leaves out is empty. */
export type WrittenTurn = Pick<TranscriptSegment, 'speaker' | 'text'> &
  Partial<Omit<TranscriptSegment, 'id' | 'line_number'>>

/** An interview that was never recorded. */
export const writtenDocument = (
  projectId: string,
  participant: string,
  turns: readonly WrittenTurn[],
): TranscriptDocument => ({
  project_id: projectId,
  project_title: getProjectMeta(projectId).title,
  participant_pseudonym: participant,
  audio_file: '',
  segments: turns.map((turn, index) => ({
    id: randomUUID(),
    line_number: index + 1,
    start: 0,
    end: 0,
    ...NOTHING_NOTED,
    ...turn,
  })),
})

export function addWrittenInterview(
  document: TranscriptDocument,
  { title, model_size }: { title: string; model_size: string },
): TranscriptMeta {
  const [id, project_id] = [randomUUID(), document.project_id]
  const json_path = `transcripts/${id}.json`
  const row = { id, project_id, json_path, title, model_size }
  // There is no recording to point at, so the audio id is null, just as audio_file is empty in a
  // written document.
  insertTranscript({ ...row, audio_file_id: null, language: 'en' })
  saveTranscript(project_id, id, document)
  syncTranscriptMirrors(id, document)
  // The row was inserted above under this same id, so the result is cast instead of being checked
  // for absence.
  return getTranscriptMeta(id) as TranscriptMeta
}
