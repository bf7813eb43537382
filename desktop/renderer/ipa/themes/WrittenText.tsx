import text from '../../frame/controls/text.module.css'
import type { ThemeParts } from './ThemeCounts'
import { type ThemeField, writeField } from './themeEdits'
import styles from './WrittenText.module.css'

interface WrittenTextProps extends ThemeParts {
  title: string
  field: ThemeField
  /** Asked when it is written. */
  question: string
  /** What it is for, until something stands in it. */
  none: string
}

/** A text that the researcher writes on a theme. */
export function WrittenText({ desk, theme, title, field, question, none }: WrittenTextProps) {
  const record: Partial<Record<ThemeField, string>> | undefined = theme.pet ?? theme.get
  const written = record?.[field]
  return (
    <section className={styles.card}>
      <h3>
        {title}{' '}
        {record && (
          <button type="button" onClick={() => void writeField(desk, theme, field, question)}>
            edit<span className={text.forSpeech}> {title}</span>
          </button>
        )}
      </h3>
      <p className={written ? styles.written : styles.none}>{written || none}</p>
    </section>
  )
}
