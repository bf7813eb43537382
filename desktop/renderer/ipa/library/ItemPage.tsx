import type { ReactNode } from 'react'
import text from '../../frame/controls/text.module.css'
import { useKeptSwitch } from '../../frame/useKept'
import { PageWithDetails } from '../PageWithDetails'
import type { StudioDesk } from '../StudioDesk'
import { Dot } from './Dot'
import styles from './ItemPage.module.css'

export interface LibraryItemProps {
  desk: StudioDesk
  /** Of the code, theme or passage; a memo goes by its path. */
  id: string
}

interface ItemHeadProps {
  /** What it is in an analysis, in a word. */
  kind: string
  /** How it stands, beside that. */
  status?: string
  title: string
  color?: string
  actions?: ReactNode
  /** In a sentence, under its name. */
  about?: ReactNode
}

interface ItemPageProps extends ItemHeadProps {
  desk: StudioDesk
  details: ReactNode
  children: ReactNode
}

/** One thing of the library, with what is known of it at its side. */
export function ItemPage({ desk, details, children, ...head }: ItemPageProps) {
  const [isPutAway, putAway] = useKeptSwitch(`kw-studio-insp-${desk.project.id}`, true)
  return (
    <PageWithDetails
      panel="Details"
      isOpen={!isPutAway}
      onOpen={(isOpen) => putAway(!isOpen)}
      details={details}
    >
      <ItemHead {...head} />
      {children}
    </PageWithDetails>
  )
}

/** The name of something, and what can be done with it as a whole. */
export const ItemHead = ({ kind, status, title, color, actions, about }: ItemHeadProps) => (
  <>
    <header className={styles.header}>
      <div className={styles.name}>
        <div className={styles.kind}>
          {kind}
          {status && <span role="status">{status}</span>}
        </div>
        <h2 title={title} className={text.twoLines}>
          {color && <Dot colour={color} />}
          {title}
        </h2>
      </div>
      <div className={styles.actions}>{actions}</div>
    </header>
    {about && <p className={styles.about}>{about}</p>}
  </>
)

/** Words that the researcher wrote about it, if there are any. */
export const WrittenPart = ({ title, children }: { title: string; children: string }) =>
  children && (
    <section>
      <h3>{title}</h3>
      <p className={styles.written}>{children}</p>
    </section>
  )
