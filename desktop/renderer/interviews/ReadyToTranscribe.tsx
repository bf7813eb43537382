import { useNavigate } from 'react-router'
import type { AudioFileRow } from '../../shared/study/projectRecords'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import menu from '../frame/menus/menu.module.css'
import { OptionsMenu } from '../frame/menus/OptionsMenu'
import styles from './interviews.module.css'
import { PlayRecording } from './PlayRecording'
import { recordingLength, recordingSize } from './recordings'

interface ReadyToTranscribeProps {
  recordings: readonly AudioFileRow[]
  onPlay: (recordingId: string) => void
  onRemove: (recording: AudioFileRow) => void
}

export function ReadyToTranscribe({ recordings, onPlay, onRemove }: ReadyToTranscribeProps) {
  const navigate = useNavigate()
  return (
    <section>
      <h2>Ready to transcribe</h2>
      <p className={styles.hint}>These recordings are waiting for a transcript.</p>
      <ul>
        {recordings.map((recording) => {
          const { id, project_id, original_filename: name, size_bytes } = recording
          const about = [recordingLength(recording), recordingSize(size_bytes)]
          return (
            <li key={id} className={styles.row}>
              <PlayRecording recording={recording} name={name} onPlay={onPlay} />
              <div className={styles.words}>
                <strong className={styles.name}>{name}</strong>
                <p className={styles.meta}>{about.filter(Boolean).join(' · ')}</p>
              </div>
              <button
                type="button"
                className={buttons.button}
                onClick={() => navigate(`/projects/${project_id}/transcribe/${id}`)}
              >
                Transcribe
                <Icon name="chevronRight" />
              </button>
              <OptionsMenu label={`Options for ${name}`}>
                <button type="button" className={menu.danger} onClick={() => onRemove(recording)}>
                  <Icon name="trash" />
                  Delete recording
                </button>
              </OptionsMenu>
            </li>
          )
        })}
      </ul>
    </section>
  )
}
