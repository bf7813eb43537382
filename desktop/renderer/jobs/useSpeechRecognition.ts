import { useEffect, useState } from 'react'
import {
  BUNDLED_MODEL_ERROR,
  type ModelStatus,
  type WhisperModelInfo,
} from '../../shared/jobs/transcription'
import { api } from '../frame/api'
import { friendlyError } from '../frame/errorWords'
import { listedLanguage } from './interviewLanguages'

export interface SpeechRecognition {
  /** Words are made up instead of recognised. */
  isMock: boolean
  /** The model that the next transcription uses. */
  model: WhisperModelInfo | undefined
  isReady: boolean
  /** Whether the models of this computer have been looked at. */
  isChecked: boolean
  /** What this computer still lacks, in a sentence; empty when all is there. */
  missing: string
  problem: string
  /** What a new transcription suggests: "auto", or a language code. */
  defaultLanguage: string
}

/** What recognises speech on this computer now. */
export function useSpeechRecognition(): SpeechRecognition {
  const [status, setStatus] = useState<ModelStatus>()
  const [problem, setProblem] = useState('')
  const [isMock, setMock] = useState(false)
  const [defaultLanguage, setDefaultLanguage] = useState('auto')

  useEffect(() => {
    api.model.get().then(setStatus, (failure) => setProblem(friendlyError(failure)))
    api.settings.get().then(
      ({ transcription_engine, default_language }) => {
        setMock(transcription_engine === 'mock')
        setDefaultLanguage(listedLanguage(default_language))
      },
      () => undefined,
    )
  }, [])

  const model = status?.active ?? undefined
  const missing = isMock ? '' : (status?.missing ?? (model ? '' : BUNDLED_MODEL_ERROR))
  return {
    ...{ isMock, model, missing, problem, defaultLanguage },
    isReady: !missing,
    isChecked: status !== undefined,
  }
}
