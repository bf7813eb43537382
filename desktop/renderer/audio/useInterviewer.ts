import { useEffect, useState } from 'react'
import type { InterviewerProfile, ProjectDetail } from '../../shared/study/projectRecords'
import { PROFILE_EVENT, type ProfileChange } from '../avatars/interviewerProfile'
import { api } from '../frame/api'

type StudyChange = Extract<ProfileChange, { study: unknown }>['study']

/** Whoever interviewed the study, as known now: somebody it names, or else the researcher. */
export function useInterviewer(project: ProjectDetail | null | undefined) {
  const [profile, setProfile] = useState<InterviewerProfile>({ name: '', avatarId: null })
  const [latest, setLatest] = useState<StudyChange>()
  useEffect(() => {
    // Without it, the transcript's own name for them is shown.
    api.profile.get().then(setProfile, () => undefined)
    const changed = ({ detail }: CustomEvent<ProfileChange>) => {
      if ('profile' in detail) setProfile(detail.profile)
      else setLatest(detail.study)
    }
    addEventListener(PROFILE_EVENT, changed)
    return () => removeEventListener(PROFILE_EVENT, changed)
  }, [])

  const isNewer = latest && latest.projectId === project?.id
  const name = (isNewer ? latest.name : project?.interviewer_name)?.trim() ?? ''
  const avatarId = (isNewer ? latest.avatarId : project?.interviewer_avatar_id) ?? null
  const interviewer = name ? { name, avatarId, other: true } : { ...profile, other: false }
  /** Any of them can have asked the questions. */
  return { interviewer, names: [project?.researcher_name ?? '', profile.name, name] }
}
