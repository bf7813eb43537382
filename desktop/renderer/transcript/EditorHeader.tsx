/*
 * Shows what the interview is called, whose it is, how many turns it has and whether its changes
 * are saved, and lets the researcher mark it as listened back. When names is given, the
 * pseudonymised view is on, and title, participant and study title are all taken from it or passed
 * through it. The tick box changes at once and is put back if the change can't be stored.
 */
import { useState } from 'react'
import { useNavigate } from 'react-router'
import { countOf } from '../../shared/plain/countOf'
import { sameName } from '../../shared/plain/sameName'
import type { NamedInterview } from '../../shared/study/projectRecords'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { api } from '../frame/api'
import text from '../frame/controls/text.module.css'
import { friendlyError } from '../frame/errorWords'
import type { SaveState } from '../frame/saving/createSaveQueue'
import type { NamesShown } from '../pseudonyms/useNamesShown'
import styles from './EditorHeader.module.css'
import type { OpenTranscript } from './OpenTranscript'

interface EditorHeaderProps {
  transcript: OpenTranscript
  /** What the study is called now. Its interviews keep the title that it had when it was copied. */
  studyTitle: string
  /** None when the study couldn't be read. */
  interview: NamedInterview | undefined
  /** For the pseudonymised view. */
  names: NamesShown | undefined
  document: TranscriptDocument
  saveState: SaveState
  onError: (sentence: string) => void
}

/** What can't be saved is told where it stays in view. */
const SAVE_WORDS: Record<SaveState, string> = { saved: 'Saved', saving: 'Saving…', error: '' }

export function EditorHeader(props: EditorHeaderProps) {
  const { transcript, studyTitle, interview, names, document, saveState, onError } = props
  const { projectId, transcriptId } = transcript
  const { segments } = document
  const navigate = useNavigate()
  // Only the status 'final' starts out ticked; an interview that isn't known starts unticked. From
  // then on approve moves the tick.
  const [isApproved, setApproved] = useState(interview?.status === 'final')

  // Ticks first and stores afterwards, so the box answers without waiting. An earlier error is
  // cleared before the attempt, so that what is shown belongs to this one.
  async function approve(now: boolean) {
    setApproved(now)
    onError('')
    try {
      await api.transcript.setApproved(transcriptId, now)
    } catch (failure) {
      // Back to the opposite of what was asked for: the box shows what it did before the click.
      setApproved(!now)
      onError(friendlyError(failure))
    }
  }

  // In the pseudonymised view an interview missing from names does not fall back on the original
  // record, which would show the real name. It gets the title 'Transcript' and no participant.
  const shown = names ? names.interviews.get(transcriptId) : interview
  // An empty title counts as none, hence || and not ??.
  const title = shown?.title || 'Transcript'
  const participant = shown?.participant ?? ''
  // Some are known by their pseudonym from the beginning, and it can be somebody else's name.
  const isPseudonym = segments.some(
    ({ speaker, anonymised_speaker = '' }) =>
      anonymised_speaker !== speaker && sameName(anonymised_speaker, participant),
  )
  // The participant goes through names.text only if it isn't already a pseudonym, as replacing
  // names in a pseudonym could turn it into somebody else's. An unapproved interview gets
  // undefined for data-over, so that the attribute is left out and not written as "false".
  return (
    <header className={styles.header}>
      <button
        type="button"
        className={styles.back}
        title="Back to this project's transcripts"
        onClick={() => navigate(`/projects/${projectId}/transcripts`)}
      >
        <span>{names ? names.text(studyTitle) : studyTitle}</span> › Interviews
      </button>
      <h1 className={text.twoLines} title={title}>
        {title}
      </h1>
      <div className={styles.about}>
        <span>
          {(names && !isPseudonym ? names.text(participant) : participant) || 'No pseudonym set'}
        </span>
        <span>{countOf(segments.length, 'turn')}</span>
        <span data-over={isApproved || undefined} className={styles.draft}>
          First draft
        </span>
        <label title="Tick once you have listened back to the recording and put right anything misheard">
          <input
            type="checkbox"
            checked={isApproved}
            onChange={({ target }) => approve(target.checked)}
          />
          Listened back
        </label>
        <span className={styles.saved}>{SAVE_WORDS[saveState]}</span>
      </div>
    </header>
  )
}
