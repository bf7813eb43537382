import buttons from '../../frame/controls/buttons.module.css'
import { useFocusBeside } from '../../frame/useFocusBeside'

interface MoveButtonsProps {
  /** What is moved, after its name. */
  name: string
  /** Ends the names of both buttons: "Move Home earlier on the timeline". */
  where?: string
  arrows: readonly [earlier: string, later: string]
  /** Its place in the list, and how many there are. */
  at: number
  total: number
  onMove: (to: number) => void
}

/** Moves one of a list by one place. */
export function MoveButtons(props: MoveButtonsProps) {
  const { name, where = '', arrows, at, total, onMove } = props
  const beside = useFocusBeside<HTMLSpanElement>()
  return (
    <span {...beside}>
      <button
        type="button"
        aria-label={`Move ${name} earlier${where}`}
        className={buttons.icon}
        disabled={at === 0}
        onClick={() => onMove(at - 1)}
      >
        {arrows[0]}
      </button>
      <button
        type="button"
        aria-label={`Move ${name} later${where}`}
        className={buttons.icon}
        disabled={at === total - 1}
        onClick={() => onMove(at + 1)}
      >
        {arrows[1]}
      </button>
    </span>
  )
}
