/*
 * Keeps the rows of imported recordings and finds their files on disk. Paths go through storedPath
 * on their way into the table and through projectFile on their way out, so a path column shouldn't
 * be written or opened directly. A row may name a file that is gone, which is why recordingFile
 * looks at the disk.
 */
import { statSync } from 'node:fs'
import type { AudioFileRow } from '../../shared/study/projectRecords'
import { deleteRow, getDb } from './database'
import { projectFile, storedPath } from './dataFolder'
import { touchProject } from './projects'

/**
 * The caller brings the id; imported_at is not among the values, so the row is read back to answer
 * with it. A recording without a converted copy keeps its empty processed_path.
 */
export function insertAudioFile(recording: Omit<AudioFileRow, 'imported_at'>): AudioFileRow {
  getDb()
    .prepare(
      `INSERT INTO audio_files (id, project_id, original_filename, stored_path, size_bytes,
         duration_seconds, format, sample_rate, processed_path)
       VALUES (@id, @project_id, @original_filename, @stored_path, @size_bytes,
         @duration_seconds, @format, @sample_rate, @processed_path)`,
    )
    .run({
      ...recording,
      stored_path: storedPath(recording.stored_path),
      processed_path: recording.processed_path && storedPath(recording.processed_path),
    })
  // A new recording counts as work on the project and moves it up the list; setting the processed
  // path later does not.
  touchProject(recording.project_id)
  return getAudioFile(recording.id) as AudioFileRow
}

export function getAudioFile(recordingId: string): AudioFileRow | null {
  const row = getDb().prepare('SELECT * FROM audio_files WHERE id = ?').get(recordingId)
  return (row as AudioFileRow | undefined) ?? null
}

/** The most recently imported first. */
export const listAudioFiles = (projectId: string): AudioFileRow[] =>
  getDb()
    .prepare('SELECT * FROM audio_files WHERE project_id = ? ORDER BY imported_at DESC, rowid DESC')
    .all(projectId) as AudioFileRow[]

/** The converted copy, and the file as it was imported. */
export type RecordingCopy = 'processed_path' | 'stored_path'

/** Where a copy of the recording lies; none when there is no such file. */
export function recordingFile(recording: AudioFileRow, copy: RecordingCopy): string | undefined {
  const path = projectFile(recording.project_id, recording[copy] ?? '')
  // A missing file gives undefined instead of an error, and a folder at that path doesn't count.
  // Other failures of statSync still throw.
  return path && statSync(path, { throwIfNoEntry: false })?.isFile() ? path : undefined
}

export function setAudioProcessedPath(recordingId: string, relativePath: string): void {
  getDb()
    .prepare('UPDATE audio_files SET processed_path = ? WHERE id = ?')
    .run(storedPath(relativePath), recordingId)
}

/** Interviews made from the recording stay, without it. */
export function deleteAudioFile(recordingId: string): void {
  deleteRow('audio_files', recordingId)
}
