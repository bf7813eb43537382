/*
 * Makes the whole passage, speaker and quotation, one button that opens its source. Unless told
 * otherwise it asks for playing at once, while the similar button of JudgedPassage asks for no
 * playing.
 */
import type { Annotation } from '../../../shared/coding/annotations'
import { LongText } from '../../frame/controls/LongText'
import { languageOf } from '../../study/languageOf'
import { usePassageServices } from './PassageServices'
import styles from './ReadInContext.module.css'
import { Speaker } from './Speaker'

interface ReadInContextProps {
  extract: Annotation
  /** Plays it as soon as it is shown. */
  autoPlay?: boolean
}

/** A passage that opens where it was said. */
export function ReadInContext({ extract, autoPlay = true }: ReadInContextProps) {
  const { openSource } = usePassageServices()
  // Trimmed once, so that LongText judges the same text that stands between the quotation marks.
  const quote = extract.quote.trim()
  return (
    <LongText text={quote}>
      {(cut) => (
        <button
          type="button"
          aria-description="Read in context"
          className={styles.passage}
          onClick={() => void openSource(extract, { autoPlay })}
        >
          <Speaker extract={extract} />
          <span lang={languageOf(extract)} className={`${styles.quote} ${cut}`}>
            “{quote}”
          </span>
        </button>
      )}
    </LongText>
  )
}
