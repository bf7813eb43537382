import { useCallback, useEffect, useReducer, useState } from 'react'
import type { ProjectDetailForScreens } from '../../shared/study/projectRecords'
import { friendlyError } from '../frame/errorWords'
import { useProject } from '../study/useStored'
import { type OpenTranscript, openTranscript } from './OpenTranscript'
import { transcriptKey, transcriptSaves } from './transcriptSaves'

interface Opened {
  /** None when it can't be read, for a reason that can be told. */
  transcript?: OpenTranscript
  error?: string
}

interface LoadedInterview extends Opened {
  /** Null when it can't be read: then there is no recording to play, and the words don't depend on it. */
  project: ProjectDetailForScreens | null
}

/** An interview with its study; nothing while they are on their way. */
export function useInterview(projectId: string, transcriptId: string) {
  const saveKey = transcriptKey(projectId, transcriptId)
  const study = useProject(projectId)
  const project = study.value ?? (study.error === undefined ? undefined : null)
  const [round, nextRound] = useReducer((rounds: number) => rounds + 1, 0)
  const [opened, setOpened] = useState<Opened>()

  // biome-ignore lint/correctness/useExhaustiveDependencies: another round reads it again.
  useEffect(() => {
    let isShown = true
    setOpened(undefined)
    openTranscript(projectId, transcriptId).then(
      (transcript) => isShown && setOpened({ transcript }),
      (failure) => isShown && setOpened({ error: friendlyError(failure) }),
    )
    return () => {
      isShown = false
    }
  }, [projectId, transcriptId, round])

  useEffect(() => () => void transcriptSaves.flush(saveKey), [saveKey])

  // A correction that waited since before the speakers were identified gets their names as it is stored.
  const { reload: reloadStudy } = study
  const reload = useCallback(
    () => void Promise.all([transcriptSaves.flush(saveKey), reloadStudy()]).then(nextRound),
    [saveKey, reloadStudy],
  )
  const loaded: LoadedInterview | undefined =
    opened && project !== undefined ? { ...opened, project } : undefined
  return { loaded, reload }
}
