import { useNavigate } from 'react-router'
import { api } from '../frame/api'
import { SharedState, usePart } from '../frame/SharedState'
import { useSlowRequest } from '../frame/useSlowRequest'

/** By study. A video takes minutes to copy: whoever comes back meanwhile sees that it is on its way. */
const underWay = new SharedState<Record<string, boolean>>({})

/** Takes in one recording at a time and leads to its transcription. */
export function useImportRecording(projectId: string, onError: (sentence: string) => void) {
  const importing = usePart(underWay, (studies) => studies[projectId] ?? false)
  const navigate = useNavigate()
  const { ask, isHere } = useSlowRequest(({ failure }) => onError(failure))

  async function importRecording() {
    underWay.set({ [projectId]: true })
    onError('')
    const recording = await ask(api.audio.import(projectId), 'The recording could not be imported.')
    if (recording && isHere()) navigate(`/projects/${projectId}/transcribe/${recording.id}`)
    underWay.set({ [projectId]: false })
  }

  return { importing, importRecording }
}
