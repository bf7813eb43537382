import { useState } from 'react'
import { useNavigate } from 'react-router'
import { api } from '../frame/api'
import { useSlowRequest } from '../frame/useSlowRequest'

/** Takes in one recording at a time and leads to its transcription. */
export function useImportRecording(projectId: string, onError: (sentence: string) => void) {
  const [importing, setImporting] = useState(false)
  const navigate = useNavigate()
  const { ask, isHere } = useSlowRequest(onError)

  async function importRecording() {
    setImporting(true)
    onError('')
    const recording = await ask(api.audio.import(projectId), 'The recording could not be imported.')
    if (recording && isHere()) navigate(`/projects/${projectId}/transcribe/${recording.id}`)
    setImporting(false)
  }

  return { importing, importRecording }
}
