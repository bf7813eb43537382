import { renameSync, rmSync } from 'node:fs'
import { rm } from 'node:fs/promises'
import { extname, join } from 'node:path'
import type { AudioFileRow } from '../../shared/study/projectRecords'
import { projectDir, projectFile } from '../store/dataFolder'
import { linkFile } from '../store/linkFile'
import { logFailure } from '../store/logFailure'
import { getAudioFile, recordingFile, setAudioProcessedPath } from '../store/recordings'
import { runWorker, type WorkerProgress } from './runWorker'

/** From the project folder. */
export const convertedPath = (recordingId: string): string =>
  `audio/${recordingId.slice(0, 8)}-processed.wav`

/**
 * Each job converts into a file of its own, so that neither a stopped conversion nor another one of the
 * same recording is ever taken for the whole. The worker's own files begin with the same name.
 */
export const unfinishedConversion = (recordingId: string, jobId: string): string =>
  `audio/${recordingId.slice(0, 8)}-processed.${jobId}`

/** The recording as the WAV file that the models listen to, made when there is none yet. */
export async function convertRecording(
  jobId: string,
  recording: AudioFileRow,
  onProgress: (progress: WorkerProgress) => void,
): Promise<string> {
  const converted = recordingFile(recording, 'processed_path')
  if (converted) return converted
  const folder = projectDir(recording.project_id)
  const beginning = join(folder, unfinishedConversion(recording.id, jobId))
  const unfinished = `${beginning}.part`
  const original = projectFile(recording.project_id, recording.stored_path) ?? ''
  // Everybody on the computer can read a worker's arguments, and many a recording is called after its participant.
  const nameless = beginning + extname(original)
  const input = linkFile(original, nameless) ? nameless : original
  try {
    await runWorker(
      { jobId, projectId: recording.project_id },
      'preprocess_audio.py',
      [
        ...['--input', input],
        ...['--output', unfinished],
        ...['--duration', String(recording.duration_seconds ?? 0)],
      ],
      onProgress,
    )
  } finally {
    rmSync(nameless, { force: true })
  }
  return keepConversion(recording.id, unfinished)
}

function keepConversion(recordingId: string, unfinished: string): string {
  const recording = getAudioFile(recordingId)
  if (!recording) throw new Error('The recording was deleted while it was being prepared.')
  const fromOtherJob = recordingFile(recording, 'processed_path')
  if (fromOtherJob) {
    // Not waited for: deleting some hundred megabytes takes longer than a window should stand still.
    rm(unfinished).catch((error) => logFailure('A second conversion stays', error))
    return fromOtherJob
  }
  const converted = join(projectDir(recording.project_id), convertedPath(recordingId))
  renameSync(unfinished, converted)
  setAudioProcessedPath(recordingId, convertedPath(recordingId))
  return converted
}
