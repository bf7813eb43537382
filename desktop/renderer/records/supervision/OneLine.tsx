import fields from '../../frame/controls/fields.module.css'
import { useEntered } from '../useEntered'

interface OneLineProps {
  label: string
  placeholder?: string
  /** Answers whether it is stored. */
  onEnter: (text: string) => Promise<boolean>
}

export const OneLine = ({ label, placeholder = label, onEnter }: OneLineProps) => (
  <input
    aria-label={label}
    placeholder={placeholder}
    className={fields.field}
    {...useEntered(onEnter).field}
  />
)
