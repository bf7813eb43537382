import type { ReactNode } from 'react'
import styles from './Failure.module.css'
import { Notice } from './Notice'

interface FailureProps {
  /** In two or three words, for what stays in view until it is mended. */
  what?: string
  /** The sentence on what happened, as `friendlyError` says it. Nothing shows while there is nothing to say. */
  error: string | undefined
  /** What became of the work, in a sentence, where the error doesn't say it. */
  safe?: string
  /** The button or link that leads on. */
  action?: ReactNode
}

/** Something went wrong: said at once, beside what failed. */
export function Failure({ what, error, safe, action }: FailureProps) {
  if (!error) return null
  const words = (
    <>
      {what && (
        <>
          <strong>{what}</strong>.{' '}
        </>
      )}
      {safe ? `${error} ${safe}` : error}
    </>
  )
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
