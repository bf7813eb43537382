import { useState } from 'react'
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { recordingSource } from '../audio/recordingSource'

/** The address of an interview's recording, for as long as it can be played. */
export function useRecording(interview: TranscriptMeta | undefined) {
  const address = interview?.audio_file_id
    ? recordingSource(interview.project_id, interview.audio_file_id)
    : undefined
  const [lost, setLost] = useState<string>()
  return { src: address === lost ? undefined : address, loseRecording: () => setLost(address) }
}
