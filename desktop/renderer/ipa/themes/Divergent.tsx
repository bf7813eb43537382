import styles from './SubthemesTab.module.css'

interface DivergentProps {
  checked: boolean
  onChange: (checked: boolean) => void
}

/** Says that a strand of a group theme goes against the others. */
export const Divergent = ({ checked, onChange }: DivergentProps) => (
  <label
    title="A strand that resists or complicates the group pattern"
    className={styles.divergent}
  >
    <input type="checkbox" checked={checked} onChange={({ target }) => onChange(target.checked)} />
    divergent
  </label>
)
