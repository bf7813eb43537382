import type { ProjectDetail } from '../../shared/study/projectRecords'
import { AudioPlayer } from '../audio/AudioPlayer'
import { recordingSource } from '../audio/recordingSource'
import { WorkspaceAudio } from '../audio/WorkspaceAudio'
import styles from './interviews.module.css'

interface RecordingPreviewProps {
  project: ProjectDetail
  recordingId: string
  onError: () => void
}

/** The player of whatever was played from the lists below it. */
export function RecordingPreview({ project, recordingId, onError }: RecordingPreviewProps) {
  const isInterview = project.transcripts.some(({ audio_file_id }) => audio_file_id === recordingId)
  return (
    <div className={styles.preview}>
      {isInterview ? (
        <WorkspaceAudio project={project} onError={onError} />
      ) : (
        <AudioPlayer src={recordingSource(project.id, recordingId)} embedded onError={onError} />
      )}
    </div>
  )
}
