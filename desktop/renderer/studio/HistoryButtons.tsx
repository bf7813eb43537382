import { useNextChanges } from '../study/useStored'
import styles from './WorkspaceShell.module.css'

export interface HistoryProps {
  onUndo: () => void
  onRedo: () => void
}

/** Undo and Redo, named after the change that each would reach. Each press counts, also while the last one is at work. */
export function HistoryButtons({
  projectId,
  onUndo,
  onRedo,
}: HistoryProps & { projectId: string }) {
  const next = useNextChanges(projectId).value
  const buttons = [
    { name: 'Undo', keys: '⌘Z', change: next?.undo, press: onUndo },
    { name: 'Redo', keys: '⇧⌘Z', change: next?.redo, press: onRedo },
  ]
  return buttons.map(({ name, keys, change, press }) => {
    const fullName = change ? `${name}: ${change}` : name
    return (
      <button
        key={name}
        type="button"
        aria-label={fullName}
        title={change ? `${fullName} (${keys})` : `Nothing to ${name.toLowerCase()}`}
        className={styles.tool}
        onClick={press}
      >
        {name}
      </button>
    )
  })
}
