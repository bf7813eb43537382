import { useNavigate } from 'react-router'
import type { AudioFileRow } from '../../shared/study/projectRecords'
import { Icon } from '../frame/controls/Icon'
import { ListRow } from '../frame/controls/ListRow'
import row from '../frame/controls/ListRow.module.css'
import { Section } from '../frame/controls/Section'
import menu from '../frame/menus/menu.module.css'
import { OptionsMenu } from '../frame/menus/OptionsMenu'
import { PlayRecording } from './PlayRecording'
import { recordingLength, recordingSize, unreadWords } from './recordings'

interface ReadyToTranscribeProps {
  recordings: readonly AudioFileRow[]
  onPlay: (recordingId: string) => void
  onRemove: (recording: AudioFileRow) => void
}

export function ReadyToTranscribe({ recordings, onPlay, onRemove }: ReadyToTranscribeProps) {
  const navigate = useNavigate()
  return (
    <Section title="Ready to transcribe" hint="These recordings are waiting for a transcript.">
      <ul>
        {recordings.map((recording) => {
          const { id, project_id, original_filename: name, size_bytes } = recording
          const about = [
            recordingLength(recording),
            recordingSize(size_bytes),
            unreadWords(recording),
          ]
          return (
            <ListRow
              key={id}
              picture={<PlayRecording recording={recording} name={name} onPlay={onPlay} />}
              name={name}
              facts={about.filter(Boolean).join(' · ')}
              menu={
                <OptionsMenu label={`Options for ${name}`}>
                  <button type="button" className={menu.danger} onClick={() => onRemove(recording)}>
                    <Icon name="trash" />
                    Delete recording
                  </button>
                </OptionsMenu>
              }
            >
              <button
                type="button"
                className={row.opens}
                onClick={() => navigate(`/projects/${project_id}/transcribe/${id}`)}
              >
                Transcribe
                <Icon name="chevronRight" />
              </button>
            </ListRow>
          )
        })}
      </ul>
    </Section>
  )
}
