import { type Ref, useImperativeHandle, useRef, useState } from 'react'
import { clamp } from '../../shared/plain/clamp'
import styles from './EdgeTab.module.css'
import type { Side } from './nearEdge'
import { useEdgePointer } from './useEdgePointer'
import { useGutter } from './useGutter'

export interface EdgeTabHandle {
  focus: () => void
}

interface EdgeTabProps {
  side: Side
  label: string
  /** What it does, in words. */
  name: string
  /** The key that does the same, as it is drawn and as it is announced. */
  shortcut: readonly [shown: string, announced: string]
  /** The column whose free side the tab stands in. */
  work: () => Element | null
  /** Another value means that the column may have moved. */
  layout: unknown
  /** The id of what the tab opens. */
  controls?: string
  onOpen: () => void
  /** For a pointer that rests at the window's edge. */
  reveal?: () => void
  ref?: Ref<EdgeTabHandle>
}

/** The way back to something put away at a side of the window: a thin lip, and a tab for whoever comes near. */
export function EdgeTab({
  side,
  label,
  name,
  shortcut: [shown, announced],
  work,
  layout,
  controls,
  onOpen,
  reveal,
  ref,
}: EdgeTabProps) {
  const { top, gutter, measure } = useGutter(side, work, layout)
  const near = useEdgePointer({ side, measure, reveal })
  const [keyed, setKeyed] = useState(false)
  const tab = useRef<HTMLButtonElement>(null)
  useImperativeHandle(ref, () => ({ focus: () => tab.current?.focus() }))

  return (
    <>
      <span aria-hidden="true" className={styles.lip} data-side={side} style={{ top: top + 32 }} />
      <button
        ref={tab}
        type="button"
        className={styles.tab}
        style={{ top, width: clamp(gutter - 4, 16, 24) }}
        data-side={side}
        data-near={near ? '' : undefined}
        data-keyed={keyed ? '' : undefined}
        aria-label={name}
        aria-keyshortcuts={announced}
        aria-controls={controls}
        aria-expanded={false}
        title={`${name} (${shown})`}
        onClick={onOpen}
        onFocus={(event) => setKeyed(event.target.matches(':focus-visible'))}
        onBlur={() => setKeyed(false)}
      >
        {label}
      </button>
    </>
  )
}
