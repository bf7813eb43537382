import type { ReactNode } from 'react'
import styles from './Failure.module.css'
import { Notice } from './Notice'

interface FailureProps {
  /** What happened, as `friendlyError` says it. Nothing shows while there is nothing to say. */
  error: string | undefined
  /** What became of the work, in a sentence, where the error doesn't say it. */
  safe?: string
  /** The button or link that leads on. */
  action?: ReactNode
}

/** Something went wrong: said at once, beside what failed. */
export function Failure({ error, safe, action }: FailureProps) {
  if (!error) return null
  const words = safe ? `${error} ${safe}` : error
  return (
    <Notice tone="danger">
      {action ? (
        <div className={styles.failure}>
          <p>{words}</p>
          {action}
        </div>
      ) : (
        words
      )}
    </Notice>
  )
}
