import type { AudioFileRow } from '../../shared/study/projectRecords'
import { recordingSource } from '../audio/recordingSource'
import { usePlayingSource, useSharedAudio } from '../audio/useSharedAudio'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import styles from './interviews.module.css'

interface PlayRecordingProps {
  recording: AudioFileRow
  /** Of the interview, or of the recording itself. */
  name: string
  onPlay: (recordingId: string) => void
}

/** Plays or pauses a recording where it is listed, whatever else began to play it. */
export function PlayRecording({ recording, name, onPlay }: PlayRecordingProps) {
  const { session } = useSharedAudio()
  const src = recordingSource(recording.project_id, recording.id)
  const isPlaying = usePlayingSource() === src

  function toggle() {
    onPlay(recording.id)
    session.activate(src)
    session.toggle()
  }
  return (
    <button
      type="button"
      className={`${buttons.icon} ${styles.play}`}
      aria-label={isPlaying ? 'Pause recording' : `Play ${name}`}
      data-playing={isPlaying || undefined}
      onClick={toggle}
    >
      <Icon name={isPlaying ? 'pause' : 'play'} />
    </button>
  )
}
