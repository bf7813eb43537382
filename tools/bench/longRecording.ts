import { loadTranscript } from '../../desktop/main/store/transcriptDocuments'
import type { AudioFileRow } from '../../desktop/shared/study/projectRecords'
import { makeRecording } from '../study/recordings'
import { largeStudy } from './largeStudy'

let made: AudioFileRow | undefined

/** A WAV of about 90 minutes in the large study. */
export function longRecording(): AudioFileRow {
  const { projectId, interviewIds } = largeStudy()
  if (made?.project_id === projectId) return made
  const { segments } = loadTranscript(projectId, interviewIds[0] as string)
  const turns = segments.map((segment) => ({ segment }))
  made = makeRecording(projectId, 'long.wav', turns)
  return made
}
