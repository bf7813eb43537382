/*
 * Shows a study's date twice over: as short words with a ribbon, hidden from screen readers, and
 * as a full sentence for speech. Both come from one call of deadlineWords.
 */
import text from '../../frame/controls/text.module.css'
import { useToday } from '../../frame/timeOfDay'
import styles from './DeadlineLine.module.css'
import { deadlineWords } from './deadlineWords'

interface DeadlineLineProps {
  date: string | null
  label: string | null
  className?: string
}

/** A study's date in words. It never grows louder as the day comes near. */
export function DeadlineLine({ date, label, className = '' }: DeadlineLineProps) {
  const words = deadlineWords(date, label, useToday())
  // No date, or one that doesn't exist such as 2025-02-29, draws nothing.
  if (!words) return null
  // For a day still ahead, undefined leaves data-passed off; React would write false out as a
  // value.
  return (
    <span className={`${styles.line} ${className}`} data-passed={words.passed || undefined}>
      <svg width="7" height="10" aria-hidden="true" focusable="false" className={styles.ribbon}>
        <path d="M0 0h7v10L3.5 7 0 10z" fill="currentColor" />
      </svg>
      <span className={styles.text} aria-hidden="true">
        {words.text}
      </span>
      <span className={text.forSpeech}>{words.spoken}</span>
    </span>
  )
}
