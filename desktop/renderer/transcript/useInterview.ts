import { useCallback, useEffect, useReducer, useState } from 'react'
import type { ProjectDetailForScreens } from '../../shared/study/projectRecords'
import { api } from '../frame/api'
import { friendlyError } from '../frame/errorWords'
import { type OpenTranscript, openTranscript } from './OpenTranscript'
import { transcriptKey, transcriptSaves } from './transcriptSaves'

export interface LoadedInterview {
  /** Null when it can't be read: then there is no recording to play, and the words don't depend on it. */
  project: ProjectDetailForScreens | null
  /** None when it can't be read, for a reason that can be told. */
  transcript?: OpenTranscript
  error?: string
}

/** An interview with its study; nothing while they are on their way. */
export function useInterview(projectId: string, transcriptId: string) {
  const saveKey = transcriptKey(projectId, transcriptId)
  const [round, nextRound] = useReducer((rounds: number) => rounds + 1, 0)
  const [loaded, setLoaded] = useState<LoadedInterview>()

  // biome-ignore lint/correctness/useExhaustiveDependencies: another round reads both again.
  useEffect(() => {
    let isShown = true
    setLoaded(undefined)
    load(projectId, transcriptId).then((interview) => isShown && setLoaded(interview))
    return () => {
      isShown = false
    }
  }, [projectId, transcriptId, round])

  useEffect(() => () => void transcriptSaves.flush(saveKey), [saveKey])

  // A correction that waited since before the speakers were identified gets their names as it is stored.
  const reload = useCallback(() => void transcriptSaves.flush(saveKey).then(nextRound), [saveKey])
  /** Leaves the words and whoever works on them alone. */
  const reloadStudy = useCallback(async () => {
    const project = await api.project.get(projectId).catch(() => null)
    if (project) setLoaded((now) => now && { ...now, project })
  }, [projectId])
  return { loaded, reload, reloadStudy }
}

async function load(projectId: string, transcriptId: string): Promise<LoadedInterview> {
  const asked = api.project.get(projectId).catch(() => null)
  try {
    const transcript = await openTranscript(projectId, transcriptId)
    return { project: await asked, transcript }
  } catch (failure) {
    return { project: await asked, error: friendlyError(failure) }
  }
}
