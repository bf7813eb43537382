import { useState } from 'react'
import { recordingSource } from '../audio/recordingSource'
import { useSharedAudio } from '../audio/useSharedAudio'

/** The recording that was last played from a list, which its player is shown for. */
export function usePreview(projectId: string) {
  const { session } = useSharedAudio()
  const [recordingId, show] = useState<string>()

  /** Before a recording is deleted. */
  function stopPlaying(id: string) {
    const { playing, src } = session.getSnapshot()
    if (!playing || src !== recordingSource(projectId, id)) return
    session.pause()
    show(undefined)
  }
  return { recordingId, show, stopPlaying }
}
