import type { ReactNode } from 'react'
import styles from './HelpText.module.css'

/** The first words in bold, and what follows them. */
type Led = [lead: string, text: string]

/** Names of things, or questions, each with its answer below it. */
export const Pairs = ({ of }: { of: Led[] }) => (
  <dl className={styles.pairs}>
    {of.map(([term, description]) => (
      <div key={term}>
        <dt>{term}</dt>
        <dd>{description}</dd>
      </div>
    ))}
  </dl>
)

/** What is done in order. A step without a lead phrase continues the one before it. */
export const Steps = ({ of }: { of: (Led | string)[] }) => (
  <ol className={styles.list}>
    {of.map((step) =>
      typeof step === 'string' ? (
        <li key={step}>{step}</li>
      ) : (
        <li key={step[0]}>
          <strong>{step[0]}:</strong> {step[1]}
        </li>
      ),
    )}
  </ol>
)

export const Cautions = ({ of }: { of: Led[] }) => (
  <ul className={styles.list}>
    {of.map(([lead, text]) => (
      <li key={lead}>
        <strong>{lead}</strong> {text}
      </li>
    ))}
  </ul>
)

export const Prompts = ({ lead, of }: { lead: ReactNode; of: string[] }) => (
  <>
    <p className={styles.aside}>{lead}</p>
    <ul className={styles.prompts}>
      {of.map((prompt) => (
        <li key={prompt}>“{prompt}”</li>
      ))}
    </ul>
  </>
)
