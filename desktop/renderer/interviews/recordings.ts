import { formatTimestamp } from '../../shared/plain/formatTimestamp'
import type { AudioFileRow, ProjectDetailForScreens } from '../../shared/study/projectRecords'

const MEGABYTE = 1024 ** 2

/** "12 KB", "1.0 MB", "1700.0 MB". */
export const recordingSize = (bytes: number): string =>
  bytes < MEGABYTE ? `${Math.round(bytes / 1024)} KB` : `${(bytes / MEGABYTE).toFixed(1)} MB`

export const recordingLength = ({ duration_seconds }: AudioFileRow): string =>
  duration_seconds === null ? '' : formatTimestamp(duration_seconds)

/** What its import could not measure is often no recording at all. */
export const unreadWords = ({ duration_seconds }: AudioFileRow): string =>
  duration_seconds === null ? 'Its length could not be read. The file may be damaged.' : ''

type Lists = Pick<ProjectDetailForScreens, 'audioFiles' | 'transcripts' | 'transcribing'>

/** The recordings that a transcription is working on. */
export const heldRecordings = ({ transcribing }: Lists): ReadonlySet<string | null> =>
  new Set(transcribing.map((interview) => interview.audio_file_id))

/** The recordings that no interview was made from, and none is being made from. */
export function pendingRecordings(project: Lists): AudioFileRow[] {
  const held = heldRecordings(project)
  const used = new Set(project.transcripts.map((interview) => interview.audio_file_id))
  return project.audioFiles.filter(({ id }) => !used.has(id) && !held.has(id))
}

/** Whether interviews are to come: a recording is being transcribed, or waits to be. */
export const awaitsInterviews = (project: Lists): boolean =>
  project.transcribing.length + pendingRecordings(project).length > 0
