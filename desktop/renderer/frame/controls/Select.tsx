import type { ComponentProps, KeyboardEvent } from 'react'
import fields from './fields.module.css'
import { Icon } from './Icon'
import styles from './Select.module.css'

interface SelectProps extends ComponentProps<'select'> {
  /** Whatever is chosen is done at once, and not kept as the choice. */
  actsAtOnce?: boolean
  /** But for a question: a letter may choose by itself, as anywhere. */
  asksFirst?: boolean
}

/** One choice of many, by name. Takes what a `select` takes. */
export const Select = ({ className = '', actsAtOnce, asksFirst, ...select }: SelectProps) => (
  <span className={`${styles.select} ${className}`}>
    <select
      onKeyDown={actsAtOnce ? (event) => openList(event, asksFirst) : undefined}
      {...select}
      className={fields.field}
    />
    <Icon name="chevronDown" />
  </span>
)

/** Keys that choose another one while the list is closed, by its place or by its name. */
const STEPS = /^(Arrow|Page|Home|End)/
const LETTER = /^\S$/

/** Nobody would come to the second choice if the first was done on the way. */
function openList(event: KeyboardEvent<HTMLSelectElement>, asksFirst = false): void {
  const { key, altKey, ctrlKey, metaKey, currentTarget } = event
  const chooses = STEPS.test(key) || (LETTER.test(key) && !asksFirst)
  if (!chooses || altKey || ctrlKey || metaKey) return
  event.preventDefault()
  currentTarget.showPicker()
}
