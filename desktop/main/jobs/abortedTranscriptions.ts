import { existsSync, rmSync, statSync } from 'node:fs'
import { basename, dirname, join } from 'node:path'
import type { JobRecord } from '../../shared/study/jobRecords'
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { projectDir } from '../store/dataFolder'
import { deleteTranscript, getTranscriptMeta } from '../store/interviews'
import { listAbortedTranscriptionJobs, updateJob } from '../store/jobs'
import { isRecord, parseOrNull, unlessMissing } from '../store/jsonFiles'
import { logFailure } from '../store/logFailure'
import { getAudioFile } from '../store/recordings'
import { loadTranscript } from '../store/transcriptDocuments'
import { unfinishedFiles } from '../store/unfinishedFiles'
import { convertedPath, unfinishedConversion } from './convertRecording'
import { nameStudyIn } from './nameStudyIn'

interface AbortedTranscriptionCleanup {
  jobId: string
  /** The interview, when it never got its words. */
  transcriptRemoved: string | null
  /** The interview, when it did. */
  transcriptKept: string | null
  filesRemoved: string[]
}

/** Once, at start-up. Answers what was removed, job by job. */
export const sweepAbortedTranscriptions = (): AbortedTranscriptionCleanup[] =>
  listAbortedTranscriptionJobs()
    .map((job) => cleanUpAbortedTranscription(job, { mayHaveBeenOpened: true }))
    .filter(({ transcriptRemoved, filesRemoved }) => transcriptRemoved || filesRemoved.length > 0)

/**
 * Removes what a failed or cancelled transcription left. Each job is judged once: an interview that it
 * leaves is worked on for weeks, and must never be measured by its first day again.
 */
export function cleanUpAbortedTranscription(
  job: JobRecord,
  { mayHaveBeenOpened = false } = {},
): AbortedTranscriptionCleanup {
  const cleanup: AbortedTranscriptionCleanup = {
    jobId: job.id,
    transcriptRemoved: null,
    transcriptKept: null,
    filesRemoved: [],
  }
  const params = parseParams(job)
  const isAborted = ['failed', 'cancelled'].includes(job.status)
  if (job.kind !== 'transcribe' || !isAborted || params.cleaned) return cleanup
  // On a drive that is out of reach for the moment, the interview may have all its words.
  if (!existsSync(projectDir(job.project_id))) return cleanup
  try {
    const isSettled = cleanUpInterview(job, params.transcriptId, mayHaveBeenOpened, cleanup)
    cleanUpConversion(job, params.audioFileId, cleanup)
    if (isSettled) updateJob(job.id, { params_json: JSON.stringify({ ...params, cleaned: true }) })
  } catch (error) {
    logFailure(`Leftovers of aborted transcription ${job.id} stay for now`, error)
  }
  return cleanup
}

interface Params {
  transcriptId?: string
  audioFileId?: string
  cleaned?: boolean
}

/** What a job works on. */
export function parseParams({ params_json }: JobRecord): Params {
  const params = parseOrNull(params_json)
  return isRecord(params) ? params : {}
}

/** False when the interview has to be judged again another time. */
function cleanUpInterview(
  job: JobRecord,
  transcriptId: string | undefined,
  mayHaveBeenOpened: boolean,
  cleanup: AbortedTranscriptionCleanup,
): boolean {
  if (!transcriptId) return true
  const folder = projectDir(job.project_id)
  const interview = getTranscriptMeta(transcriptId)
  const document = join(folder, interview?.json_path ?? `transcripts/${transcriptId}.json`)
  if (interview?.project_id === job.project_id) {
    if (isComplete(interview)) {
      cleanup.transcriptKept = transcriptId
      nameStudyIn(job.project_id, transcriptId)
    } else if (mayHaveBeenOpened && unlessMissing(() => statSync(document))) {
      // Damaged since, or out of reach for the moment: the researcher's words all the same.
      return false
    } else {
      removeIfExists(document, cleanup.filesRemoved)
      deleteTranscript(transcriptId)
      cleanup.transcriptRemoved = transcriptId
    }
  }
  removeIfExists(`${document}.tmp`, cleanup.filesRemoved)
  removeUnfinished(join(folder, `transcripts/${transcriptId}.`), cleanup.filesRemoved)
  return true
}

function isComplete({ project_id, id }: TranscriptMeta): boolean {
  try {
    loadTranscript(project_id, id)
    return true
  } catch (error) {
    // A drive that is out of reach for the moment says nothing about the words on it.
    if ((error as NodeJS.ErrnoException).code) throw error
    return false
  }
}

function cleanUpConversion(
  job: JobRecord,
  recordingId: string | undefined,
  { filesRemoved }: AbortedTranscriptionCleanup,
): void {
  if (!recordingId) return
  const folder = projectDir(job.project_id)
  removeUnfinished(join(folder, unfinishedConversion(recordingId, job.id)), filesRemoved)
  // Without its path in the row, nobody ever finds a converted file again.
  const recording = getAudioFile(recordingId)
  if (recording && !recording.processed_path) {
    removeIfExists(join(folder, convertedPath(recordingId)), filesRemoved)
  }
}

function removeIfExists(path: string, removed: string[]): void {
  if (!existsSync(path)) return
  rmSync(path)
  removed.push(path)
}

/** What a stopped worker was still writing: files with this beginning that never got their real name. */
function removeUnfinished(beginning: string, removed: string[]): void {
  for (const path of unfinishedFiles(dirname(beginning), basename(beginning))) {
    removeIfExists(path, removed)
  }
}
