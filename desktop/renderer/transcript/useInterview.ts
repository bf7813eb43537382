import { useEffect, useReducer, useState } from 'react'
import type { ProjectDetailForScreens } from '../../shared/projectRecords'
import { api } from '../frame/api'
import { friendlyError } from '../frame/errorWords'
import { transcriptKey, transcriptSaves } from '../frame/saving/transcriptSaves'
import { type OpenTranscript, openTranscript } from './OpenTranscript'

/** The interview of the editor: its study and its words, as soon as each is there. */
export function useInterview(projectId: string, transcriptId: string) {
  const [round, reload] = useReducer((rounds: number) => rounds + 1, 0)
  /** Null when it can't be read: then there is no recording to play, and the words don't depend on it. */
  const [project, setProject] = useState<ProjectDetailForScreens | null>()
  const [transcript, setTranscript] = useState<OpenTranscript>()
  const [error, setError] = useState('')

  // biome-ignore lint/correctness/useExhaustiveDependencies: another round reads both again.
  useEffect(() => {
    let isShown = true
    const ifShown =
      <Value>(use: (value: Value) => void) =>
      (value: Value) => {
        if (isShown) use(value)
      }
    setTranscript(undefined)
    setError('')
    api.project
      .get(projectId)
      .catch(() => null)
      .then(ifShown(setProject))
    openTranscript(projectId, transcriptId).then(
      ifShown(setTranscript),
      ifShown((failure) => setError(friendlyError(failure))),
    )
    return () => {
      isShown = false
    }
  }, [projectId, transcriptId, round])

  useEffect(
    () => () => void transcriptSaves.flush(transcriptKey(projectId, transcriptId)),
    [projectId, transcriptId],
  )
  return { project, transcript, error, reload }
}
