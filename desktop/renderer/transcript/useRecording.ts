import { useState } from 'react'
import type { TranscriptMeta } from '../../shared/projectRecords'

/** The address of an interview's recording, for as long as it can be played. */
export function useRecording(interview: TranscriptMeta | undefined) {
  const { project_id, audio_file_id } = interview ?? {}
  const address = audio_file_id ? `kw-audio://${project_id}/${audio_file_id}` : undefined
  const [lost, setLost] = useState<string>()
  return { src: address === lost ? undefined : address, loseRecording: () => setLost(address) }
}
