import { useEffect, useState } from 'react'
import {
  BUNDLED_MODEL_ERROR,
  type ModelStatus,
  type WhisperModelInfo,
} from '../../shared/jobs/transcription'
import { api } from '../frame/api'
import { friendlyError } from '../frame/errorWords'
import { listedLanguage } from './interviewLanguages'

/** What this computer still lacks for something; both are empty when all is there. */
interface Lack {
  /** The parts by name, for Settings. */
  missing: string
  /** For somebody who only wants an interview written down. */
  advice: string
}

export interface SpeechRecognition extends Lack {
  /** Words are made up instead of recognised. */
  isMock: boolean
  /** The model that the next transcription uses. */
  model: WhisperModelInfo | undefined
  isReady: boolean
  /** Whether the models of this computer have been looked at. */
  isChecked: boolean
  /** For telling the voices apart. */
  voices: Lack
  problem: string
  /** What a new transcription suggests: "auto", or a language code. */
  defaultLanguage: string
}

const SPEAKER_FILES_ERROR =
  'Kelpwick’s speaker-identification files could not be loaded. Reinstalling Kelpwick should restore them.'

/** A start from the source folder names the parts and can fetch them; an installed build can’t. */
const lackOf = (what: string, parts: string | null | undefined, problem: string): Lack => ({
  missing: parts ?? problem,
  advice: parts
    ? `Part of ${what} isn’t on this computer yet. Connect it to the internet, close Kelpwick and start it again: it then fetches what is missing.`
    : problem,
})

type Voices = Awaited<ReturnType<typeof api.diarization.status>>

/** What recognises speech on this computer now. */
export function useSpeechRecognition(): SpeechRecognition {
  const [status, setStatus] = useState<ModelStatus>()
  const [voices, setVoices] = useState<Voices>({ ready: true, missing: null })
  const [problem, setProblem] = useState('')
  const [isMock, setMock] = useState(false)
  const [defaultLanguage, setDefaultLanguage] = useState('auto')

  useEffect(() => {
    api.model.get().then(setStatus, (failure) => setProblem(friendlyError(failure)))
    api.diarization.status().then(setVoices, () => setVoices({ ready: false, missing: null }))
    api.settings.get().then(
      ({ transcription_engine, default_language }) => {
        setMock(transcription_engine === 'mock')
        setDefaultLanguage(listedLanguage(default_language))
      },
      () => undefined,
    )
  }, [])

  const model = status?.active ?? undefined
  const nothing: Lack = { missing: '', advice: '' }
  const lack = isMock
    ? nothing
    : lackOf('speech recognition', status?.missing, model ? '' : BUNDLED_MODEL_ERROR)
  return {
    ...lack,
    ...{ isMock, model, problem, defaultLanguage },
    voices: isMock
      ? nothing
      : lackOf('speaker identification', voices.missing, voices.ready ? '' : SPEAKER_FILES_ERROR),
    isReady: !lack.missing,
    isChecked: status !== undefined,
  }
}
