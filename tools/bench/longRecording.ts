import { loadTranscript } from '../../desktop/main/store/transcriptDocuments'
import type { AudioFileRow } from '../../desktop/shared/study/projectRecords'
import { makeRecording } from '../study/recordings'
import { largeStudy } from './largeStudy'

let made: AudioFileRow | undefined

/** A WAV of about 90 minutes in the large study. */
export function longRecording(): AudioFileRow {
  if (made?.project_id !== largeStudy().projectId) made = recordFirstInterview()
  return made
}

/** A WAV that begins like the first interview, and is as long or goes on in silence. */
export function recordFirstInterview(seconds = 0): AudioFileRow {
  const { projectId, interviewIds } = largeStudy()
  const { segments } = loadTranscript(projectId, interviewIds[0] as string)
  const turns = segments.map((segment) => ({ segment }))
  const last = turns.at(-1)?.segment
  if (last) last.end = Math.max(last.end, seconds)
  return makeRecording(projectId, 'long.wav', turns)
}
