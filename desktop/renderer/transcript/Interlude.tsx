import type { ReactNode } from 'react'
import { useNavigate } from 'react-router'
import buttons from '../frame/controls/buttons.module.css'
import { Page } from '../frame/Page'
import styles from './Interlude.module.css'

interface InterludeProps {
  children: ReactNode
  /** Where the work has got to. */
  progress?: string
  /** The way on, as its button's words and its address. */
  way: readonly [label: string, address: string]
}

/** Stands where an interview will be, while something else has it. */
export function Interlude({ children, progress, way: [label, address] }: InterludeProps) {
  const navigate = useNavigate()
  return (
    <Page>
      <div role="status" className={styles.interlude}>
        <p>{children}</p>
        {progress && <p className={styles.progress}>{progress}</p>}
      </div>
      <button type="button" className={buttons.button} onClick={() => navigate(address)}>
        {label}
      </button>
    </Page>
  )
}
