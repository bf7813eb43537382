/*
 * Compares a path with the pages of a job's project, exactly and without patterns.
 */
import type { TrackedJob } from './trackedJobs'

/** Whether the screen at this path already shows the job. */
export function shownElsewhere(job: TrackedJob, path: string): boolean {
  const { id, project_id, kind, status, transcriptId } = job
  const project = `/projects/${project_id}`
  if (path === `${project}/processing/${id}`) return true
  // Comes after the processing page, which shows failures too, and before paths built from an
  // empty id could match.
  if (status === 'failed' || !project_id) return false
  if (path === project) return true
  if (kind === 'transcribe' && path === `${project}/transcripts`) return true
  return transcriptId !== undefined && path === `${project}/transcript/${transcriptId}`
}
