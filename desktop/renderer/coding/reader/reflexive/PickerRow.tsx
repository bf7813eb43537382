import { type ReactNode, useEffect, useRef } from 'react'
import text from '../../../frame/controls/text.module.css'
import { CodeDot } from '../../CodeDot'
import styles from './RtaCodePicker.module.css'

interface PickerRowProps {
  id: string
  title?: string
  colour: string
  isCurrent: boolean
  isApplied?: boolean
  /** The key that chooses it, or why it can't be. */
  sign: ReactNode
  onReach: () => void
  onChoose: (keepOpen: boolean) => void
  children: ReactNode
}

/** A code that can be applied, or made. The keys stay with the field above it. */
export function PickerRow(props: PickerRowProps) {
  const { id, title, colour, isCurrent, isApplied, sign, onReach, onChoose, children } = props
  const row = useRef<HTMLDivElement>(null)
  useEffect(() => {
    if (isCurrent) row.current?.scrollIntoView({ block: 'nearest' })
  }, [isCurrent])
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: the field chooses it by its keys.
    <div
      ref={row}
      id={id}
      role="option"
      aria-selected={isCurrent}
      aria-disabled={isApplied || undefined}
      tabIndex={-1}
      title={title}
      className={styles.row}
      onMouseDown={(event) => event.preventDefault()}
      onPointerMove={() => !isCurrent && onReach()}
      onClick={({ shiftKey }) => onChoose(shiftKey)}
    >
      <CodeDot colour={colour} />
      <span className={text.oneLine}>{children}</span>
      <kbd>{sign}</kbd>
    </div>
  )
}
