import { useState } from 'react'
import { recordingSource } from '../audio/recordingSource'
import { useSharedAudio } from '../audio/useSharedAudio'

/** The recording that was last played from a list, which its player is shown for. */
export function usePreview(projectId: string) {
  const { session } = useSharedAudio()
  const [recordingId, show] = useState<string>()

  /** Before a recording is deleted. */
  function stopPlaying(id: string) {
    // Also a paused one, which could still be heard: the browser holds its beginning.
    if (session.getSnapshot().src !== recordingSource(projectId, id)) return
    session.pause()
    show(undefined)
  }
  return { recordingId, show, stopPlaying }
}
