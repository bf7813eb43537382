/*
 * Shows the folder that holds the data and its measured size, followed by what lies outside
 * Kelpwick's reach. The summary arrives later than the first render, so the upper part waits for
 * it while the explanations below are there from the start. Revealing the folder is left to the
 * function handed in.
 */
import { countOf } from '../../shared/plain/countOf'
import { formatBytes } from '../../shared/plain/formatBytes'
import type { StorageSummary } from '../../shared/settings/storage'
import buttons from '../frame/controls/buttons.module.css'
import { Section } from '../frame/controls/Section'
import text from '../frame/controls/text.module.css'
import styles from './DataPrivacy.module.css'
import settings from './settings.module.css'
import { FILE_MANAGER } from './thisComputer'
import type { LocalData } from './useLocalData'

/**
 * Shown as it stands. The deletion section has a similar list of its own, so a change here may be
 * needed there too.
 */
const NOT_CONTROLLED = [
  'files you exported and then moved or saved to another folder',
  'files you copied elsewhere by hand',
  'the original recordings you imported audio from',
  'Time Machine and other backups',
  'copies made by iCloud or other cloud services outside Kelpwick',
]

/**
 * There are three cases. With a summary the folder is shown, even if a later action failed; with
 * neither summary nor problem it is still measuring; with a problem alone this part stays empty,
 * because the screen shows the failure at its top.
 */
export const DataPrivacyStorage = ({ summary, problem, reveal }: LocalData) => (
  <Section
    title="Where Kelpwick stores data"
    hint="Everything Kelpwick manages lives in one folder: its database (the project list, transcript details, speaker labels, pseudonym maps and settings), and a folder for each project with its copied audio, transcripts, analysis, notes and exports."
  >
    {summary ? (
      <DataFolder summary={summary} reveal={reveal} />
    ) : (
      !problem && <p className={`${styles.measuring} ${text.waiting}`}>Measuring…</p>
    )}
    <div className={styles.columns}>
      <div>
        <h3>What Kelpwick does not control</h3>
        <p className={settings.text}>
          Kelpwick can delete the data it manages in that folder. It cannot remove copies that exist
          elsewhere, including:
        </p>
        <ul className={styles.list}>
          {NOT_CONTROLLED.map((item) => (
            <li key={item}>{item}</li>
          ))}
        </ul>
      </div>
      <div>
        <h3>Exports are separate copies</h3>
        <p className={settings.text}>
          A document or table you export is written into the project’s own exports folder, so it is
          removed with the project. A project backup or an Obsidian vault is saved where you choose.
          Anything you move or copy out of the project folder is outside Kelpwick’s storage, and is
          not deleted with the project.
        </p>
      </div>
    </div>
  </Section>
)

interface DataFolderProps {
  summary: StorageSummary
  reveal: () => void
}

/**
 * Takes a summary that is already there, so it needs no check for a missing one. One project might
 * read '1 project · 1.20 GB'. The line on leftovers appears from one folder up, and the last word
 * follows the number: 'it' for 1, 'them' for 2.
 */
const DataFolder = ({ summary, reveal }: DataFolderProps) => (
  <>
    <div className={styles.folder}>
      <code className={styles.path}>{summary.dataFolder}</code>
      <button type="button" className={buttons.button} onClick={reveal}>
        Reveal in {FILE_MANAGER}
      </button>
    </div>
    <p className={styles.figure}>
      <strong>
        {countOf(summary.projectCount, 'project')} · {formatBytes(summary.managedBytes)}
      </strong>{' '}
      measured now; transcription models are not included
    </p>
    {summary.leftoverFolders > 0 && (
      <p className={styles.figure}>
        Includes {countOf(summary.leftoverFolders, 'folder')} left behind by an interrupted
        deletion. “Delete all local Kelpwick data” below removes{' '}
        {summary.leftoverFolders === 1 ? 'it' : 'them'} too.
      </p>
    )}
  </>
)
