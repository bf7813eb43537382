import type { ReactNode } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import text from '../frame/controls/text.module.css'
import styles from './StudioHome.module.css'

interface StudioHomeProps {
  introduction: string
  /** The research question. */
  question?: string
  /** Leads back to where the researcher last worked. */
  goOn?: { label: string; onClick: () => void }
  ways: readonly { id: string; count?: string; title: string; sentence: string; open: () => void }[]
  /** What else is to be known, under the ways. */
  children?: ReactNode
}

/** What a study has come to, and the ways back into it. */
export const StudioHome = ({ introduction, question, goOn, ways, children }: StudioHomeProps) => (
  <div className={styles.home}>
    <section className={styles.introduction}>
      <h2>Your developing analysis</h2>
      <p>{introduction}</p>
      {question && <p className={styles.question}>{question}</p>}
      {goOn && (
        <button type="button" className={buttons.primary} onClick={goOn.onClick}>
          <span className={text.twoLines}>{goOn.label}</span>
        </button>
      )}
    </section>
    <ul className={styles.cards}>
      {ways.map(({ id, count, title, sentence, open }) => (
        <li key={id}>
          <button type="button" className={styles.card} onClick={open}>
            <small>{count}</small>
            <strong>{title}</strong>
            <span>{sentence}</span>
            <span className={styles.way}>Open →</span>
          </button>
        </li>
      ))}
    </ul>
    {children}
  </div>
)
