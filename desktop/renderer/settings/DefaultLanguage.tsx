/*
 * Lets the user pick the language suggested for new transcriptions and stores the choice at once,
 * without a save button. The select shows the local choice first and the stored value until there
 * is one. Success is told in a short note beside the select, failure through `onProblem` to the
 * parent.
 */
import { useState } from 'react'
import { api } from '../frame/api'
import { Select } from '../frame/controls/Select'
import { friendlyError } from '../frame/errorWords'
import { LANGUAGES } from '../jobs/interviewLanguages'
import { StatusRow } from './StatusRow'
import styles from './StatusRow.module.css'

/** Milliseconds for which a saved choice says so. */
const NOTE_SHOWN_FOR = 2000

interface DefaultLanguageProps {
  stored: string
  onProblem: (problem: string) => void
}

/** Saved as soon as it is chosen. */
export function DefaultLanguage({ stored, onProblem }: DefaultLanguageProps) {
  // Undefined until something is chosen, so a `stored` that arrives late still shows.
  const [chosen, setChosen] = useState<string>()
  const [note, setNote] = useState('')

  async function choose(language: string) {
    setChosen(language)
    // Takes an earlier refusal off the screen before the new attempt. If this one fails too, the
    // select keeps the new choice.
    onProblem('')
    try {
      await api.settings.set('default_language', language)
      setNote('Saved.')
      setTimeout(() => setNote(''), NOTE_SHOWN_FOR)
    } catch (failure) {
      onProblem(friendlyError(failure))
    }
  }

  return (
    <StatusRow
      label="Default language"
      explanation="Suggested for each new transcription; you can change it per interview."
      controlId="default-language"
    >
      <span role="status" className={styles.note}>
        {note}
      </span>
      <Select
        id="default-language"
        value={chosen ?? stored}
        onChange={({ target }) => choose(target.value)}
      >
        {[...LANGUAGES].map(([code, name]) => (
          <option key={code} value={code}>
            {name}
          </option>
        ))}
      </Select>
    </StatusRow>
  )
}
