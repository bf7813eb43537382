import styles from './Steps.module.css'

/** What follows what, with arrows that are seen and not heard. */
export const Steps = ({ names }: { names: readonly string[] }) => (
  <span className={styles.steps}>
    {names.map((name) => (
      <span key={name}>{name}</span>
    ))}
  </span>
)
