import styles from './TypedHeadline.module.css'
import { HEADLINE, useTypedHeadline } from './useTypedHeadline'

export function TypedHeadline() {
  const { text, done } = useTypedHeadline()
  return (
    <h1 className={styles.headline} aria-label={HEADLINE}>
      {/* Holds the space, so that nothing moves while the words come. */}
      <span className={styles.space} aria-hidden="true">
        {HEADLINE}
      </span>
      <span className={styles.typed} aria-hidden="true">
        {text}
        {!done && <span className={styles.caret} />}
      </span>
    </h1>
  )
}
