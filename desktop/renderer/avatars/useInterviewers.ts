import { useEffect, useEffectEvent, useState } from 'react'
import type { Interviewer, InterviewerProfile } from '../../shared/study/projectRecords'
import { api } from '../frame/api'
import { interviewerOf, PROFILE_EVENT, type ProfileChange } from './interviewerProfile'

type Interviewers = {
  me: InterviewerProfile
  /** Whoever interviewed the study in place of the researcher. */
  them?: Interviewer
}

type Hosts = { onLoad: (loaded: Interviewers) => void; onFailure: (failure: unknown) => void }

/** Who asks the questions, as it is stored, whoever stores it. Nothing until all of it is known. */
export function useInterviewers(projectId: string | undefined, hosts: Hosts) {
  const [stored, setStored] = useState<Interviewers>()

  const loaded = useEffectEvent((answer: Interviewers) => {
    setStored(answer)
    hosts.onLoad(answer)
  })
  const failed = useEffectEvent(hosts.onFailure)
  useEffect(() => {
    let isShown = true
    // A study that can't be read is shown as the researcher's own.
    const study = projectId ? interviewerOf(projectId).catch(() => undefined) : undefined
    Promise.all([api.profile.get(), study]).then(
      ([me, them]) => isShown && loaded({ me, them }),
      (failure) => isShown && failed(failure),
    )
    return () => {
      isShown = false
    }
  }, [projectId])

  useEffect(() => {
    const changed = ({ detail }: CustomEvent<ProfileChange>) =>
      setStored((now) => now && withChange(now, detail, projectId))
    addEventListener(PROFILE_EVENT, changed)
    return () => removeEventListener(PROFILE_EVENT, changed)
  }, [projectId])

  return stored
}

function withChange(now: Interviewers, change: ProfileChange, projectId?: string): Interviewers {
  if ('profile' in change) return { ...now, me: change.profile }
  const { name, avatarId } = change.study
  if (change.study.projectId !== projectId) return now
  return { ...now, them: name === null ? undefined : { name, avatarId } }
}
