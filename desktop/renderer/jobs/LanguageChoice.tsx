import { useState } from 'react'
import { Select } from '../frame/controls/Select'
import { OTHER_LANGUAGES } from './interviewLanguages'

interface LanguageChoiceProps {
  /** "auto", or a language code. */
  language: string
  onChoose: (language: string) => void
  className?: string
}

/** The usual answers first; every other language waits in a list of its own. */
export function LanguageChoice({ language, onChoose, className }: LanguageChoiceProps) {
  const [lastOther, keepOther] = useState('de')
  const isOther = OTHER_LANGUAGES.has(language)

  function choose(answer: string) {
    if (isOther) keepOther(language)
    onChoose(answer === 'other' ? lastOther : answer)
  }

  return (
    <div className={className}>
      <Select
        aria-label="Interview language"
        value={isOther ? 'other' : language}
        onChange={({ target }) => choose(target.value)}
      >
        <option value="auto">Detect automatically</option>
        <option value="en">English</option>
        <option value="other">Other…</option>
      </Select>
      {isOther && (
        <Select
          aria-label="Choose language"
          value={language}
          onChange={({ target }) => onChoose(target.value)}
        >
          {[...OTHER_LANGUAGES].map(([code, name]) => (
            <option key={code} value={code}>
              {name}
            </option>
          ))}
        </Select>
      )}
    </div>
  )
}
