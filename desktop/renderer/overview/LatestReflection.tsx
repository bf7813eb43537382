import { Link } from 'react-router'
import { onOneLine } from '../../shared/plain/onOneLine'
import type { DiaryEntry } from '../../shared/records/diary'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import { Section } from '../frame/controls/Section'
import text from '../frame/controls/text.module.css'
import { titleFromText } from '../records/diary/diaryDraft'
import { NEW_ENTRY } from '../records/diary/useDiaryEdit'
import styles from './LatestReflection.module.css'
import { relativeTime } from './relativeTime'

const LONGEST_OPENING = 140

/** A first line that serves as the title isn't said twice. Neither a space nor half an emoji stays at the end. */
function opening({ title, text }: DiaryEntry): string {
  const isTitle = title === titleFromText(text)
  const line = onOneLine(isTitle ? text.trim().replace(/^.*/, '') : text)
  if (line.length <= LONGEST_OPENING) return line
  return `${line.slice(0, LONGEST_OPENING).replace(/[\s\uD800-\uDBFF]+$/, '')}…`
}

interface LatestReflectionProps {
  entry: DiaryEntry | undefined
  /** The address of the project. */
  base: string
  offersAdding?: boolean
  /** The diary can't be read: nobody knows whether there is one. */
  isUnread?: boolean
}

/** What the researcher wrote last in the diary. */
export function LatestReflection({
  entry,
  base,
  offersAdding = true,
  isUnread = false,
}: LatestReflectionProps) {
  const diary = `${base}/diary`
  const words = entry && opening(entry)
  return (
    <Section
      title="Recent reflection"
      actions={
        <Link to={diary} className={buttons.quiet}>
          View all →
        </Link>
      }
    >
      {entry ? (
        <Link to={`${diary}?entry=${encodeURIComponent(entry.id)}`} className={styles.entry}>
          <strong>{entry.title}</strong>
          <small>{relativeTime(entry.updated_at)}</small>
          {words && <span>{words}</span>}
        </Link>
      ) : (
        !isUnread && <p className={text.quiet}>Capture your first reflection.</p>
      )}
      {offersAdding && (
        <Link to={`${diary}?entry=${NEW_ENTRY}`} className={styles.add}>
          <Icon name="plus" />
          Add reflection
        </Link>
      )}
    </Section>
  )
}
