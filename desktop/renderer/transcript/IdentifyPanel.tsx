/*
 * Asks how many people speak and starts a job that identifies them in the existing transcript. On
 * success the user is taken to the page of that job; on failure the panel stays open, the reason
 * goes to onError and Start can be pressed again. The count starts at two, for an interviewer and
 * a participant, and is kept here while the panel is open.
 */
import { type Ref, useId, useRef, useState } from 'react'
import { useNavigate } from 'react-router'
import { api } from '../frame/api'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import text from '../frame/controls/text.module.css'
import { useFocusReturn } from '../frame/dialogs/useFocusReturn'
import { friendlyError } from '../frame/errorWords'
import { SpeakerCount } from '../speakers/SpeakerCount'
import styles from './IdentifyPanel.module.css'
import type { OpenTranscript } from './OpenTranscript'

interface IdentifyPanelProps {
  transcript: OpenTranscript
  /** The speakers were identified before. */
  isRepeated: boolean
  /** The choice of how many people speak. */
  countRef: Ref<HTMLSelectElement>
  onCancel: () => void
  /** Says what went wrong; empty when something new is tried. */
  onError: (sentence: string) => void
}

/** Asks what the identification of speakers needs to know, and starts it. */
export function IdentifyPanel(props: IdentifyPanelProps) {
  const { transcript, isRepeated, countRef, onCancel, onError } = props
  const { projectId, transcriptId } = transcript
  const navigate = useNavigate()
  const [speakers, setSpeakers] = useState(2)
  const [isStarting, setStarting] = useState(false)
  // Ties the label to the select, with an id that stays unique on the page.
  const countId = useId()
  const panel = useRef<HTMLElement>(null)
  useFocusReturn(panel)

  async function start() {
    // Disables Start before the first await, so that a second click can't start another job while
    // the request is under way.
    setStarting(true)
    onError('')
    try {
      // The number chosen is passed as the exact count, so both bounds are null.
      const { jobId } = await api.diarization.start(projectId, transcriptId, {
        num_speakers: speakers,
        min_speakers: null,
        max_speakers: null,
      })
      // isStarting is left true on purpose of this path: the button stays disabled until the panel
      // is gone, so no second job can be started on the way.
      navigate(`/projects/${projectId}/processing/${jobId}`)
    } catch (failure) {
      onError(friendlyError(failure))
      // Only a failure gives the button back, for another try with the same or another count.
      setStarting(false)
    }
  }

  return (
    <section ref={panel} className={styles.panel}>
      <h2>{isRepeated ? 'Retry speaker identification' : 'Identify speakers'}</h2>
      <p>
        Runs on the existing transcript: no re-transcription. Best for interviews with an
        interviewer and participant; you can correct and rename speakers afterwards.
      </p>
      <p className={text.pictured}>
        <Icon name="clock" />
        The whole recording is analysed on this computer: usually much quicker than the recording
        itself. You can keep working while it runs.
      </p>
      <div className={styles.controls}>
        <label htmlFor={countId}>How many people are speaking?</label>
        <SpeakerCount ref={countRef} id={countId} count={speakers} onChoose={setSpeakers} />
        <button type="button" className={buttons.primary} disabled={isStarting} onClick={start}>
          Start
        </button>
        <button type="button" className={buttons.quiet} onClick={onCancel}>
          Cancel
        </button>
      </div>
    </section>
  )
}
