import { useEffect, useRef, useState } from 'react'
import { useNavigate } from 'react-router'
import { api } from '../frame/api'
import { friendlyError } from '../frame/errorWords'

/** Takes in one recording at a time and leads to its transcription. */
export function useImportRecording(projectId: string, setError: (sentence: string) => void) {
  const [importing, setImporting] = useState(false)
  const navigate = useNavigate()
  const here = useRef(false)
  useEffect(() => {
    here.current = true
    return () => {
      here.current = false
    }
  }, [])

  async function importRecording() {
    setImporting(true)
    setError('')
    try {
      const recording = await api.audio.import(projectId)
      // Copying a long video takes a while: nobody is called back from where they have gone since.
      if (recording && here.current) navigate(`/projects/${projectId}/transcribe/${recording.id}`)
    } catch (failure) {
      setError(friendlyError(failure))
    }
    setImporting(false)
  }

  return { importing, importRecording }
}
