import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { controlsIn } from '../frame/controlsIn'
import { MenuRows } from '../frame/menus/MenuRows'
import rows from '../frame/menus/MenuRows.module.css'
import { pressMenuKey } from '../frame/menus/pressMenuKey'
import { takesTyping } from '../frame/takesTyping'
import type { AnnotatorAction, AnnotatorTarget } from './AnnotatorTarget'
import { MarksList } from './MarksList'
import { IPA_ENTRIES, type MenuEntry, USUAL_ENTRIES } from './menuEntries'
import styles from './PassageMenu.module.css'
import { Surface } from './Surface'
import { isInAnnotator } from './useClosing'

const LONGEST_QUOTE = 44

const afterStatement = (entry: MenuEntry): MenuEntry =>
  entry.id === 'pet'
    ? { ...entry, label: `${entry.label} (creates a statement first)`, faint: true }
    : entry

interface PassageMenuProps {
  target: AnnotatorTarget
  showIpa: boolean
  /** Without one, linking the turn to a theme begins with a statement. */
  hasStatement: boolean
  run: (action: AnnotatorAction) => void
}

/** What can be done with a passage, at the pointer. */
export function PassageMenu({ target, showIpa, hasStatement, run }: PassageMenuProps) {
  const menu = useRef<HTMLDivElement>(null)
  const [isMoreOpen, setMoreOpen] = useState(false)
  const [showsMarks, setShowsMarks] = useState(false)
  const { first, more } = showIpa ? IPA_ENTRIES : USUAL_ENTRIES
  const { quote, segment } = target
  useKeyboardEntry(menu, showsMarks)
  useEffect(() => {
    document.addEventListener('beforeinput', keepWords, true)
    return () => document.removeEventListener('beforeinput', keepWords, true)
  }, [])

  const choose = ({ id }: MenuEntry) => (id === 'marks' ? setShowsMarks(true) : run(id))

  return (
    <Surface
      ref={menu}
      at={target}
      role="group"
      tabIndex={-1}
      aria-label={`Actions for turn ${segment.line_number}`}
      className={styles.menu}
      onMouseDown={(event) => event.preventDefault()}
      onKeyDown={pressMenuKey}
    >
      <p className={styles.passage}>
        Turn {segment.line_number} · {quote.slice(0, LONGEST_QUOTE)}
        {quote.length > LONGEST_QUOTE && '…'}
      </p>
      {showsMarks ? (
        <MarksList onMark={run} onBack={() => setShowsMarks(false)} />
      ) : (
        <>
          <MenuRows rows={first} choose={choose} />
          <button
            type="button"
            title="Theme evidence, marks, reflexive note, memo"
            aria-expanded={isMoreOpen}
            className={rows.minor}
            onClick={() => setMoreOpen(!isMoreOpen)}
          >
            {isMoreOpen ? 'Less' : 'More…'}
          </button>
          {isMoreOpen && (
            <div className={styles.more}>
              <MenuRows rows={hasStatement ? more : more.map(afterStatement)} choose={choose} />
            </div>
          )}
        </>
      )}
    </Surface>
  )
}

/** What is typed while the menu waits is not to take the place of the words that were chosen for it. */
function keepWords(event: InputEvent): void {
  const isUndo = event.inputType.startsWith('history')
  if (!isUndo && !isInAnnotator(event.target)) event.preventDefault()
}

/**
 * The focus goes to the menu, unless it is in the text field whose words were chosen: there they would
 * no longer be seen. An arrow or Tab leads to the entries.
 */
function useKeyboardEntry(menu: RefObject<HTMLElement | null>, showsMarks: boolean): void {
  const enter = (last = false) =>
    controlsIn(menu.current)
      .at(last ? -1 : 0)
      ?.focus()
  useLayoutEffect(() => {
    if (!takesTyping(document.activeElement)) menu.current?.focus({ preventScroll: true })
  }, [menu])
  // biome-ignore lint/correctness/useExhaustiveDependencies: the entry that was pressed may be gone.
  useLayoutEffect(() => {
    if (document.activeElement === document.body) enter()
  }, [showsMarks])
  const keyed = useEffectEvent((event: KeyboardEvent) => {
    if (isInAnnotator(event.target) || !['ArrowDown', 'ArrowUp', 'Tab'].includes(event.key)) return
    event.preventDefault()
    event.stopPropagation()
    enter(event.key === 'ArrowUp')
  })
  useEffect(() => {
    document.addEventListener('keydown', keyed, true)
    return () => document.removeEventListener('keydown', keyed, true)
  }, [])
}
