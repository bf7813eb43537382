/*
 * Asks for a name and hands it to the caller's `add`, closing only when that answers true, so a
 * name that was not added stays in its field to be changed or sent again.
 */
import { type FormEvent, useId, useState } from 'react'
import buttons from '../../../frame/controls/buttons.module.css'
import fields from '../../../frame/controls/fields.module.css'

interface AddSubthemeProps {
  /** Answers whether it was added. */
  add: (name: string) => Promise<boolean>
  close: () => void
}

export function AddSubtheme({ add, close }: AddSubthemeProps) {
  const [typed, setTyped] = useState('')
  const id = useId()
  // Spaces alone count as no name: "  " becomes "", which disables the button and is stopped once
  // more in `submit`.
  const name = typed.trim()
  async function submit(event: FormEvent) {
    event.preventDefault()
    if (name && (await add(name))) close()
  }
  return (
    <form className={fields.row} onSubmit={submit}>
      <label htmlFor={id} className={fields.label}>
        New subtheme
      </label>
      <input
        // biome-ignore lint/a11y/noAutofocus: the form was asked for, to write a name.
        autoFocus
        id={id}
        className={fields.field}
        autoComplete="off"
        value={typed}
        onChange={({ target }) => setTyped(target.value)}
      />
      <button type="submit" className={buttons.button} disabled={!name}>
        Add subtheme
      </button>
      <button type="button" className={buttons.quiet} onClick={close}>
        Cancel
      </button>
    </form>
  )
}
