import { type FormEvent, useId, useState } from 'react'
import { api } from '../../frame/api'
import buttons from '../../frame/controls/buttons.module.css'
import { Failure } from '../../frame/controls/Failure'
import fields from '../../frame/controls/fields.module.css'
import { friendlyError } from '../../frame/errorWords'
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
  const [state, setState] = useState<'open' | 'saving' | 'kept'>('open')
  const [error, setError] = useState('')
  const id = useId()

  async function keep(event: FormEvent) {
    event.preventDefault()
    if (!reason.trim() || state !== 'open') return
    setState('saving')
    setError('')
    try {
      await api.diary.add(projectId, whyMoveEntry(move, reason))
      setState('kept')
    } catch (failure) {
      setError(friendlyError(failure))
      setState('open')
    }
  }
  if (state === 'kept') return <p role="status">Kept in the diary, beside the move.</p>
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
        <button
          type="submit"
          className={buttons.button}
          disabled={state === 'saving' || !reason.trim()}
        >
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
