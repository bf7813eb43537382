/*
 * Lists the project's recordings in a fold, each with a menu that leads to a new transcription or
 * hands the recording to the parent for removal. It keeps no state of its own: the rows come from
 * `project`, so a removed recording stays listed until the parent passes a changed project.
 */
import { useNavigate } from 'react-router'
import type { AudioFileRow, ProjectDetailForScreens } from '../../shared/study/projectRecords'
import { Fold } from '../frame/controls/Fold'
import { Icon } from '../frame/controls/Icon'
import { ListRow } from '../frame/controls/ListRow'
import text from '../frame/controls/text.module.css'
import menu from '../frame/menus/menu.module.css'
import { OptionsMenu } from '../frame/menus/OptionsMenu'
import styles from './interviews.module.css'
import { heldRecordings, recordingSize } from './recordings'

interface OriginalRecordingsProps {
  project: ProjectDetailForScreens
  /**
   * Gets the whole row, not just its id. Nothing is deleted or asked for here.
   */
  onRemove: (recording: AudioFileRow) => void
}

/** Every recording of the study, also those that have their transcript. */
export function OriginalRecordings({ project, onRemove }: OriginalRecordingsProps) {
  const navigate = useNavigate()
  // Worked out once for the whole list and then asked by recording id: a recording in this set
  // gets no delete button, though it can still be transcribed again.
  const held = heldRecordings(project)
  return (
    <Fold
      title={
        <>
          <h2>Original recordings</h2>
          <span className={text.quiet}>{project.audioFiles.length}</span>
        </>
      }
    >
      <p className={styles.hint}>
        Keep recordings for playback, or create another transcript from the same audio.
      </p>
      <ul>
        {project.audioFiles.map((recording) => {
          // A `format` of `mp3` gives facts that begin with `MP3 ·`: the format is put in capitals
          // here, while the wording of the size is left to `recordingSize`.
          const { id, original_filename: name, format, size_bytes } = recording
          return (
            <ListRow
              key={id}
              picture={<Icon name="audio" size={18} />}
              name={name}
              facts={`${format.toUpperCase()} · ${recordingSize(size_bytes)}`}
              menu={
                <OptionsMenu label={`Recording options for ${name}`}>
                  <button
                    type="button"
                    onClick={() => navigate(`/projects/${project.id}/transcribe/${id}`)}
                  >
                    <Icon name="transcript" />
                    Create another transcript
                  </button>
                  {!held.has(id) && (
                    <button
                      type="button"
                      className={menu.danger}
                      onClick={() => onRemove(recording)}
                    >
                      <Icon name="trash" />
                      Delete recording
                    </button>
                  )}
                </OptionsMenu>
              }
            />
          )
        })}
      </ul>
    </Fold>
  )
}
