import type { ComponentProps, KeyboardEvent } from 'react'
import fields from './fields.module.css'
import { Icon } from './Icon'
import styles from './Select.module.css'

interface SelectProps extends ComponentProps<'select'> {
  /** Whatever is chosen is done at once, and not kept as the choice. */
  actsAtOnce?: boolean
}

/** One choice of many, by name. Takes what a `select` takes. */
export const Select = ({ className = '', actsAtOnce, ...select }: SelectProps) => (
  <span className={`${styles.select} ${className}`}>
    <select onKeyDown={actsAtOnce ? openList : undefined} {...select} className={fields.field} />
    <Icon name="chevronDown" />
  </span>
)

/** Keys that choose another one while the list is closed. */
const CHOOSES = /^(Arrow|Page|Home|End|\S$)/

/** Nobody would come to the second choice if the first was done on the way. */
function openList(event: KeyboardEvent<HTMLSelectElement>): void {
  const { key, altKey, ctrlKey, metaKey, currentTarget } = event
  if (!CHOOSES.test(key) || altKey || ctrlKey || metaKey) return
  event.preventDefault()
  currentTarget.showPicker()
}
