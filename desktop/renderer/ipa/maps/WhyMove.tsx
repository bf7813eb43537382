/*
 * Asks for the reason behind the move of a statement and adds it to the diary through the api. The
 * outer component only holds whether the reason was kept; the form inside owns the typed text and
 * the attempt to save, and calls kept to give way to the confirmation. Leaving without an entry is
 * up to the parent, through done.
 */
import { type FormEvent, useId, useState } from 'react'
import { api } from '../../frame/api'
import buttons from '../../frame/controls/buttons.module.css'
import { Failure } from '../../frame/controls/Failure'
import fields from '../../frame/controls/fields.module.css'
import { useAttempt } from '../../frame/saving/useAttempt'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import styles from './MapPanel.module.css'
import { silenceWhyMove, type WhyMoveRecord, whyMoveEntry } from './whyMove'

interface WhyMoveProps {
  projectId: string
  move: WhyMoveRecord
  done: () => void
}

/** Offers to keep the reason for a move in the diary. */
export function WhyMove(props: WhyMoveProps) {
  const [isKept, setKept] = useState(false)
  const steady = useSteadyFocus<HTMLDivElement>()
  return (
    <div {...steady}>
      {isKept ? (
        <p role="status">Kept in the diary, beside the move.</p>
      ) : (
        <Reason {...props} kept={() => setKept(true)} />
      )}
    </div>
  )
}

function Reason({ projectId, move, done, kept }: WhyMoveProps & { kept: () => void }) {
  const [reason, setReason] = useState('')
  const { isBusy, error, attempt } = useAttempt()
  const id = useId()

  async function keep(event: FormEvent) {
    event.preventDefault()
    // Blanks count as no reason, the same rule that disables the button; the text itself goes on
    // untrimmed.
    if (!reason.trim()) return
    await attempt(async () => {
      await api.diary.add(projectId, whyMoveEntry(move, reason))
      // Runs only after the entry was added: when that fails, the form stays with the typed text.
      kept()
    })
  }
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
          // Keeps Escape from also reaching key handlers of the elements around the form.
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
            // Goes by project, not by this one move.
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
