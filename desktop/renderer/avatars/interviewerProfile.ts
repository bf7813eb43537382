import type { Interviewer, InterviewerProfile } from '../../shared/study/projectRecords'
import { api } from '../frame/api'
import { stored } from '../study/stored'

/** The interviewer of one study; null twice when it is the researcher again. */
type StudyInterviewer = { projectId: string; name: string | null; avatarId: string | null }

export type ProfileChange = { profile: InterviewerProfile } | { study: StudyInterviewer }

export const PROFILE_EVENT = 'kw-profile-change'

declare global {
  interface WindowEventMap {
    /** Whoever asks the questions has another name or token, as just stored. */
    [PROFILE_EVENT]: CustomEvent<ProfileChange>
  }
}

export const announceProfile = (detail: ProfileChange): boolean =>
  dispatchEvent(new CustomEvent(PROFILE_EVENT, { detail }))

export async function keepProfile(profile: InterviewerProfile): Promise<void> {
  await api.profile.set(profile)
  announceProfile({ profile })
}

/** Null gives the study back to the researcher. */
export async function keepInterviewer(projectId: string, interviewer: Interviewer | null) {
  await api.project.setInterviewer(projectId, interviewer)
  const { name = null, avatarId = null } = interviewer ?? {}
  announceProfile({ study: { projectId, name, avatarId } })
}

/** Who a study says interviewed it, when that is not the researcher. */
export async function interviewerOf(projectId: string): Promise<Interviewer | undefined> {
  const { interviewer_name, interviewer_avatar_id } = await stored.project.latest(projectId)
  const name = interviewer_name?.trim()
  return name ? { name, avatarId: interviewer_avatar_id } : undefined
}
