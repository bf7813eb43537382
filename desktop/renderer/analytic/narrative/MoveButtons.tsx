import { type MouseEvent, useLayoutEffect, useRef } from 'react'
import buttons from '../../frame/controls/buttons.module.css'

interface MoveButtonsProps {
  /** What is moved, after its name. */
  name: string
  /** Ends the names of both buttons: "Move Home earlier on the timeline". */
  where?: string
  arrows: readonly [earlier: string, later: string]
  /** Its place in the list, and how many there are. */
  at: number
  total: number
  busy: boolean
  onMove: (to: number) => void
}

/** Moves one of a list by one place. At either end the focus goes on to the way back. */
export function MoveButtons(props: MoveButtonsProps) {
  const { name, where = '', arrows, at, total, busy, onMove } = props
  const group = useRef<HTMLSpanElement>(null)
  const pressed = useRef<HTMLButtonElement>(undefined)
  // biome-ignore lint/correctness/useExhaustiveDependencies: only a move can end at the end.
  useLayoutEffect(() => {
    if (pressed.current?.disabled) {
      group.current?.querySelector<HTMLElement>(':enabled')?.focus({ preventScroll: true })
    }
    pressed.current = undefined
  }, [at])
  const move = (to: number) => (event: MouseEvent<HTMLButtonElement>) => {
    pressed.current = event.currentTarget
    onMove(to)
  }
  return (
    <span ref={group}>
      <button
        type="button"
        aria-label={`Move ${name} earlier${where}`}
        className={buttons.icon}
        disabled={busy || at === 0}
        onClick={move(at - 1)}
      >
        {arrows[0]}
      </button>
      <button
        type="button"
        aria-label={`Move ${name} later${where}`}
        className={buttons.icon}
        disabled={busy || at === total - 1}
        onClick={move(at + 1)}
      >
        {arrows[1]}
      </button>
    </span>
  )
}
