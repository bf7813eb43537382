import fields from '../../frame/controls/fields.module.css'
import { useEntered } from '../../frame/useEntered'
import { useBegunLine } from './lineDrafts'

interface OneLineProps {
  /** Where its words are kept until they are entered. */
  draft: string
  label: string
  placeholder?: string
  /** Answers whether it is stored. */
  onEnter: (text: string) => Promise<boolean>
}

export const OneLine = ({ draft, label, placeholder = label, onEnter }: OneLineProps) => (
  <input
    aria-label={label}
    placeholder={placeholder}
    className={fields.field}
    {...useEntered(onEnter, useBegunLine(draft)).field}
  />
)
