import type { ReactNode } from 'react'
import styles from './HelpText.module.css'

/** The first words in bold, and what follows them. */
type Led = [lead: string, text: string]

/** Text in which what stands in [brackets] is written on the screen just so. */
export const Text = ({ of }: { of: string }) =>
  // Every second piece stood in brackets.
  of.split(/\[(.+?)\]/).map((piece, index) =>
    // biome-ignore lint/suspicious/noArrayIndexKey: a text never changes.
    index % 2 ? <b key={index}>{piece}</b> : piece,
  )

export const Paragraph = ({ of }: { of: string }) => (
  <p>
    <Text of={of} />
  </p>
)

/** The phases of a method, as its workspace has them. */
export const phasesInWords = (phases: readonly { label: string }[]): string =>
  phases.map(({ label }) => `[${label}]`).join(' · ')

/** Names of things, or questions, each with its answer below it. */
export const Pairs = ({ of }: { of: Led[] }) => (
  <dl className={styles.pairs}>
    {of.map(([term, description]) => (
      <div key={term}>
        <dt>{term}</dt>
        <dd>
          <Text of={description} />
        </dd>
      </div>
    ))}
  </dl>
)

/** What is done in order. A step without a lead phrase continues the one before it. */
export const Steps = ({ of }: { of: (Led | string)[] }) => (
  <ol className={styles.list}>
    {of.map((step) =>
      typeof step === 'string' ? (
        <li key={step}>
          <Text of={step} />
        </li>
      ) : (
        <li key={step[0]}>
          <strong>{step[0]}:</strong> <Text of={step[1]} />
        </li>
      ),
    )}
  </ol>
)

export const Cautions = ({ of }: { of: Led[] }) => (
  <ul className={styles.list}>
    {of.map(([lead, text]) => (
      <li key={lead}>
        <strong>{lead}</strong> <Text of={text} />
      </li>
    ))}
  </ul>
)

export const Prompts = ({ lead, of }: { lead: ReactNode; of: string[] }) => (
  <>
    <p>{lead}</p>
    <ul className={styles.prompts}>
      {of.map((prompt) => (
        <li key={prompt}>“{prompt}”</li>
      ))}
    </ul>
  </>
)
