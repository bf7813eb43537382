import type { ReactNode } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import { useSteadyFocus } from '../frame/useSteadyFocus'
import styles from './PageWithDetails.module.css'

interface PageWithDetailsProps {
  /** What the panel at its side is called. */
  panel: 'Details' | 'Reflections'
  isOpen: boolean
  /** It has columns of its own, and needs all the room that there is. */
  isWide?: boolean
  onOpen: (isOpen: boolean) => void
  details: ReactNode
  children: ReactNode
}

/** A page of the studio, with what belongs to it in a panel at its side. */
export function PageWithDetails(props: PageWithDetailsProps) {
  const { panel, isOpen, isWide, onOpen, details, children } = props
  const steady = useSteadyFocus<HTMLElement>('first')
  const show = `Show ${panel.toLowerCase()}`
  return (
    <div data-fills="" data-open={isOpen || undefined} className={styles.frame}>
      <article data-wide={isWide || undefined} className={styles.page}>
        {children}
      </article>
      <aside {...steady} aria-label={panel} className={styles.side}>
        {isOpen ? (
          <>
            <button
              type="button"
              aria-label="Hide this panel"
              title="Hide this panel"
              className={`${buttons.icon} ${styles.hide}`}
              onClick={() => onOpen(false)}
            >
              <Icon name="panelRight" size={15} />
            </button>
            {details}
          </>
        ) : (
          <button
            type="button"
            title={show}
            aria-expanded={false}
            data-reflections={panel === 'Reflections' || undefined}
            className={styles.rail}
            onClick={() => onOpen(true)}
          >
            <Icon name="panelRight" />
            <span>{panel}</span>
          </button>
        )}
      </aside>
    </div>
  )
}
