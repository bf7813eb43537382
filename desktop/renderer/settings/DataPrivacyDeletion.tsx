/*
 * Shows what deleting everything would and would not remove, and the button that begins it.
 * Nothing is deleted or confirmed here: the click is passed to deleteAll, and the busy state that
 * comes back sets the button's label.
 */
import buttons from '../frame/controls/buttons.module.css'
import { Section } from '../frame/controls/Section'
import styles from './DataPrivacy.module.css'
import { THIS_COMPUTER } from './thisComputer'
import type { LocalData } from './useLocalData'

/**
 * Words only, which steer nothing. They have to be kept in step with what the deletion really
 * removes.
 */
const REMOVES = [
  'all projects: copied and converted audio, transcripts',
  'analysis, quotations, themes, personal themes and group themes',
  'reflexive diaries, notes and memos',
  'pseudonym maps',
  'project change histories',
  'Kelpwick’s database and temporary files',
  'Kelpwick’s settings',
]

const KEEPS = [
  'the Kelpwick app itself',
  'files you exported or copied elsewhere',
  'your original recordings outside Kelpwick',
  'Time Machine or other backups',
  'cloud copies made by macOS or other services',
  'the app’s built-in transcription and speaker-identification models',
]

interface DataPrivacyDeletionProps extends LocalData {
  /** Whether a transcription or an export runs or waits. */
  isWorking: boolean
}

/**
 * Any busy task disables the button, but only 'deleting' changes its label; during another task it
 * keeps its usual words. A working job disables it too, and then the note beside it says why.
 */
export const DataPrivacyDeletion = ({ busy, isWorking, deleteAll }: DataPrivacyDeletionProps) => (
  <div className={styles.danger}>
    <Section
      title="Delete all local Kelpwick data"
      hint={`Removes everything Kelpwick manages on ${THIS_COMPUTER} and restarts the app as if newly installed. Use this when a study has ended or before passing the computer on.`}
    >
      <div className={styles.sides}>
        <Things title="Removes" items={REMOVES} />
        <Things title="Does not remove" items={KEEPS} />
      </div>
      <div className={styles.action}>
        <button
          type="button"
          className={buttons.danger}
          disabled={busy !== undefined || isWorking}
          onClick={deleteAll}
        >
          {busy === 'deleting' ? 'Deleting…' : 'Delete all local Kelpwick data…'}
        </button>
        {isWorking && (
          <span className={styles.note}>
            A transcription or export is running. Cancel it from the processing bar first.
          </span>
        )}
      </div>
    </Section>
  </div>
)

/**
 * The text of an item is its key, so a list must not hold the same one twice.
 */
const Things = ({ title, items }: { title: string; items: readonly string[] }) => (
  <div>
    <h3>{title}</h3>
    <ul className={styles.list}>
      {items.map((item) => (
        <li key={item}>{item}</li>
      ))}
    </ul>
  </div>
)
