/*
 * Collects the name of a group theme and runs the caller's `create` through `useAttempt`. Success
 * is not handled here: on the board, a finished `create` leads to `begin(undefined)`, which takes
 * the form away, while `close` is called by Cancel alone.
 */
import { type FormEvent, useId, useState } from 'react'
import buttons from '../../../frame/controls/buttons.module.css'
import fields from '../../../frame/controls/fields.module.css'
import { useAttempt } from '../../../frame/saving/useAttempt'

interface CreateGroupProps {
  isBusy: boolean
  create: (name: string) => Promise<void>
  close: () => void
}

/** Names a new group theme. A name that is refused stays in its field. */
export function CreateGroup({ isBusy: isBlocked, create, close }: CreateGroupProps) {
  const { isBusy: isCreating, attempt } = useAttempt()
  // Two things lock the form: work on the board around it, and its own attempt. `submit` checks
  // the same flag again before it starts another attempt.
  const isBusy = isBlocked || isCreating
  // Kept as typed, since trimming on each change would swallow the space between two words.
  const [name, setName] = useState('')
  const id = useId()
  function submit(event: FormEvent) {
    event.preventDefault()
    if (!isBusy && name.trim()) void attempt(() => create(name.trim()))
  }
  return (
    <form aria-label="Create group theme" className={fields.row} onSubmit={submit}>
      <label htmlFor={id} className={fields.label}>
        New group theme
      </label>
      <input
        // biome-ignore lint/a11y/noAutofocus: the form was asked for, to write a name.
        autoFocus
        id={id}
        className={fields.field}
        placeholder="Name the connection you see"
        autoComplete="off"
        disabled={isBusy}
        value={name}
        onChange={({ target }) => setName(target.value)}
      />
      <button type="submit" className={buttons.primary} disabled={isBusy || !name.trim()}>
        Create group theme
      </button>
      <button type="button" className={buttons.quiet} disabled={isBusy} onClick={close}>
        Cancel
      </button>
    </form>
  )
}
