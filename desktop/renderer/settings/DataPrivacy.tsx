/*
 * Puts together the screen on local data from sections that share one result of useLocalData.
 * Storage, clearing and deletion get the same summary, busy state and actions, so work begun in
 * one is known to the others. A problem from any of them is shown once, at the top, and a veil
 * covers the page when a restart is on its way.
 */
import { useRef } from 'react'
import { Failure } from '../frame/controls/Failure'
import { Section } from '../frame/controls/Section'
import { useTopLayerBackdrop } from '../frame/dialogs/useTopLayer'
import { isWorking } from '../jobs/jobWords'
import { useJobs } from '../jobs/useJobs'
import styles from './DataPrivacy.module.css'
import { DataPrivacyDeletion } from './DataPrivacyDeletion'
import { DataPrivacyStorage } from './DataPrivacyStorage'
import { DataPrivacyTemporary } from './DataPrivacyTemporary'
import { SettingsPage } from './SettingsPage'
import settings from './settings.module.css'
import { THIS_COMPUTER } from './thisComputer'
import { useLocalData } from './useLocalData'

/** Where the research is kept, how much there is, and how to remove it. */
export function DataPrivacy() {
  // Called here and not in the sections, which would otherwise each hold a state of their own and
  // could offer deletion while clearing runs.
  const data = useLocalData()
  // One working job is enough. A queued one counts as well as a running one, while a finished one
  // does not.
  const jobsRun = useJobs().jobs.some(({ status }) => isWorking(status))
  return (
    <SettingsPage>
      <div className={settings.sections}>
        <Failure error={data.problem} />
        <Privacy />
        <DataPrivacyStorage {...data} />
        <DataPrivacyTemporary {...data} isWorking={jobsRun} />
        <Responsibilities />
        <DataPrivacyDeletion {...data} isWorking={jobsRun} />
      </div>
      {data.restarting && <Restarting />}
    </SettingsPage>
  )
}

/**
 * Pairs of label and value. The label is also the React key, so no two rows may share one.
 */
const STATUS = [
  ['Research projects', 'Local'],
  ['Audio and transcripts', 'Local'],
  ['Analysis and notes', 'Local'],
  ['Pseudonym information', 'Local'],
  ['Transcription', 'Processed locally'],
] as const

/**
 * Fixed text that depends on no state. Whoever changes where data is kept or sent has to change
 * these promises with it.
 */
const Privacy = () => (
  <Section title={`Your research data stays on ${THIS_COMPUTER}`}>
    <div className={styles.columns}>
      <p className={settings.text}>
        Kelpwick keeps each project in its own folder on {THIS_COMPUTER} and works on it there. It
        uploads none of your transcripts, audio, participant information, analysis or reflexive
        notes anywhere. There is no cloud sync, and there are no analytics.
      </p>
      <dl className={styles.status}>
        {STATUS.map(([label, value]) => (
          <div key={label}>
            <dt>{label}</dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
      <p className={settings.aside}>
        The built-in transcription and speaker-identification models are part of the app itself, not
        research data: they are never mixed with your projects, are untouched by any deletion here,
        and are removed with Kelpwick when you uninstall it.
      </p>
    </div>
  </Section>
)

const Responsibilities = () => (
  <Section title="Your research responsibilities">
    <p className={settings.text}>
      Kelpwick gives you tools for storing, pseudonymising and deleting research material locally.
      You remain responsible for following your institution’s ethics approval, consent arrangements,
      information-governance requirements and retention schedule. Kelpwick does not decide how long
      research data should be kept.
    </p>
  </Section>
)

/**
 * Rendered only while a restart is pending, so the backdrop is switched on by a constant and goes
 * when this unmounts. The status role lets a screen reader announce the words.
 */
function Restarting() {
  const veil = useRef<HTMLDivElement>(null)
  useTopLayerBackdrop(veil, true)
  return (
    <div ref={veil} role="status" className={styles.restarting}>
      <strong>Restarting Kelpwick…</strong>
      <p>Your local Kelpwick data has been removed.</p>
    </div>
  )
}
