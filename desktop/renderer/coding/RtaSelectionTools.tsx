import { type ReactNode, type RefObject, useLayoutEffect, useRef } from 'react'
import { keepPlaced } from '../frame/dialogs/topLayer'
import { chosenBoxes, chosenText } from './chosenBoxes'
import { placeTools } from './placeTools'
import styles from './RtaSelectionTools.module.css'

interface SelectionToolsProps {
  /** The reading page. */
  root: RefObject<HTMLElement | null>
  /** Changes with the chosen words, and with whatever moves them. */
  watch: string
  /** Where they go first. */
  prefer?: 'margin' | 'below'
  label?: string
  /** The buttons. */
  children: ReactNode
}

/** What can be done with chosen words, beside them wherever they are scrolled to. */
export function RtaSelectionTools(props: SelectionToolsProps) {
  const { root, watch, prefer = 'margin', label = 'Selected passage actions', children } = props
  const tools = useRef<HTMLDivElement>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: another place is looked for when it changes.
  useLayoutEffect(() => {
    const [bar, page] = [tools.current, root.current]
    if (!bar || !page) return
    return keepPlaced(bar, chosenText(page), () => {
      const boxes = chosenBoxes(page)
      bar.toggleAttribute('data-placed', boxes !== undefined)
      if (!boxes) return
      const { width, height } = bar.getBoundingClientRect()
      const place = placeTools(boxes, { width, height }, prefer === 'margin')
      bar.dataset.side = place.side
      bar.style.left = `${place.left}px`
      bar.style.top = `${place.top}px`
      bar.style.maxWidth = `${place.maxWidth}px`
    })
  }, [root, watch, prefer])
  return (
    <div
      ref={tools}
      role="toolbar"
      data-chosen-tools=""
      aria-label={label}
      className={styles.tools}
      // The words stay chosen, and the focus with them.
      onMouseDown={(event) => event.preventDefault()}
    >
      {children}
    </div>
  )
}
