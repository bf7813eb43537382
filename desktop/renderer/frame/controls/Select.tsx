import type { ComponentProps } from 'react'
import fields from './fields.module.css'
import { Icon } from './Icon'
import styles from './Select.module.css'

/** One choice of many, by name. Takes what a `select` takes. */
export const Select = ({ className = '', ...select }: ComponentProps<'select'>) => (
  <span className={`${styles.select} ${className}`}>
    <select {...select} className={fields.field} />
    <Icon name="chevronDown" />
  </span>
)
