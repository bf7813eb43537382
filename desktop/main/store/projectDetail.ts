import type {
  HeldInterview,
  ProjectDetail,
  ProjectDetailForScreens,
} from '../../shared/study/projectRecords'
import { getDb } from './database'
import { interviewerNames } from './interviewerNames'
import { listTranscripts } from './interviews'
import { HOLDS_INTERVIEW } from './jobs'
import { peopleIn } from './peopleIn'
import { getProjectMeta } from './projects'
import { listPseudonyms } from './pseudonyms'
import { listAudioFiles } from './recordings'

export function getProjectDetail(projectId: string): ProjectDetail {
  const study = getProjectMeta(projectId)
  const askers = interviewerNames(projectId)
  const listed = listPseudonyms(projectId)
  return {
    ...study,
    audioFiles: listAudioFiles(projectId),
    transcripts: listTranscripts(projectId).map((interview) => ({
      ...interview,
      ...peopleIn(study, interview, askers, listed),
    })),
  }
}

/** Interviews whose transcription is queued or running, in the order of their jobs. */
export function heldInterviews(projectId: string): HeldInterview[] {
  return getDb()
    .prepare(
      `SELECT transcripts.id, title, audio_file_id, jobs.id AS job_id
       FROM jobs JOIN transcripts ON ${HOLDS_INTERVIEW}
       WHERE jobs.project_id = ?
       ORDER BY jobs.created_at, jobs.rowid`,
    )
    .all(projectId) as HeldInterview[]
}

export const isHeld = (projectId: string, transcriptId: string): boolean =>
  heldInterviews(projectId).some(({ id }) => id === transcriptId)

export function projectDetailForScreens(projectId: string): ProjectDetailForScreens {
  const detail = getProjectDetail(projectId)
  const transcribing = heldInterviews(projectId)
  const held = new Set(transcribing.map(({ id }) => id))
  return {
    ...detail,
    transcripts: detail.transcripts.filter(({ id }) => !held.has(id)),
    transcribing,
  }
}
