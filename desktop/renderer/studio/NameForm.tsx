import type { FormEvent, ReactNode } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import fields from '../frame/controls/fields.module.css'
import { useEntered } from '../frame/useEntered'
import { useFocusBeside } from '../frame/useFocusBeside'

interface NameFormProps {
  /** What it names. */
  label: string
  placeholder: string
  /** Words of the button. */
  add?: string
  /** The one thing to do next on its screen. */
  isPrimary?: boolean
  /** Answers whether it was made, so that its name can go. */
  onAdd: (name: string) => Promise<boolean>
  /** What else has to be chosen for it. */
  children?: ReactNode
}

/** Makes something new by its name. */
export function NameForm(props: NameFormProps) {
  const { label, placeholder, add = 'Add', isPrimary, onAdd } = props
  const { field, isEmpty, enter } = useEntered(onAdd)
  const beside = useFocusBeside<HTMLFormElement>()

  function submit(event: FormEvent) {
    event.preventDefault()
    void enter()
  }
  return (
    <form {...beside} className={fields.row} onSubmit={submit}>
      <input aria-label={label} placeholder={placeholder} className={fields.field} {...field} />
      {props.children}
      <button
        type="submit"
        className={isPrimary ? buttons.primary : buttons.button}
        disabled={isEmpty}
      >
        {add}
      </button>
    </form>
  )
}
