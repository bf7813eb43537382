import { type FormEvent, useId, useState } from 'react'
import { api } from '../../frame/api'
import buttons from '../../frame/controls/buttons.module.css'
import { Failure } from '../../frame/controls/Failure'
import fields from '../../frame/controls/fields.module.css'
import { useAttempt } from '../../frame/saving/useAttempt'
import styles from './MapPanel.module.css'
import { silenceWhyMove, type WhyMoveRecord, whyMoveEntry } from './whyMove'

interface WhyMoveProps {
  projectId: string
  move: WhyMoveRecord
  done: () => void
}

/** Offers to keep the reason for a move in the diary. */
export function WhyMove({ projectId, move, done }: WhyMoveProps) {
  const [reason, setReason] = useState('')
  const [isKept, setKept] = useState(false)
  const { isBusy, error, attempt } = useAttempt()
  const id = useId()

  async function keep(event: FormEvent) {
    event.preventDefault()
    if (!reason.trim()) return
    await attempt(async () => {
      await api.diary.add(projectId, whyMoveEntry(move, reason))
      setKept(true)
    })
  }
  if (isKept) return <p role="status">Kept in the diary, beside the move.</p>
  return (
    <form aria-label="Why this move?" className={styles.why} onSubmit={keep}>
      <label htmlFor={id} className={fields.label}>
        Why this move?
      </label>
      <input
        id={id}
        className={fields.field}
        placeholder="What led you there?"
        autoComplete="off"
        value={reason}
        onChange={({ target }) => setReason(target.value)}
        onKeyDown={(event) => {
          if (event.key !== 'Escape') return
          event.stopPropagation()
          done()
        }}
      />
      <div className={styles.row}>
        <button type="submit" className={buttons.button} disabled={isBusy || !reason.trim()}>
          Note it
        </button>
        <button type="button" className={buttons.quiet} onClick={done}>
          Not now
        </button>
        <button
          type="button"
          className={buttons.quiet}
          onClick={() => {
            silenceWhyMove(projectId)
            done()
          }}
        >
          Don’t ask again
        </button>
      </div>
      <Failure error={error} />
    </form>
  )
}
