import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { controlsIn } from '../frame/controlsIn'
import { pressMenuKey } from '../frame/menus/pressMenuKey'
import { takesTyping } from '../frame/takesTyping'
import type { AnnotatorAction, AnnotatorTarget } from './AnnotatorTarget'
import styles from './entries.module.css'
import { MarksList } from './MarksList'
import { IPA_ENTRIES, type MenuEntry, USUAL_ENTRIES } from './menuEntries'
import { Surface } from './Surface'
import { isInAnnotator } from './useClosing'

const LONGEST_QUOTE = 44

interface ActionMenuProps {
  target: AnnotatorTarget
  showIpa: boolean
  /** Without one, linking the turn to a theme begins with a statement. */
  hasStatement: boolean
  isSaving: boolean
  run: (action: AnnotatorAction) => void
}

/** What can be done with a passage, at the pointer. */
export function ActionMenu({ target, showIpa, hasStatement, isSaving, run }: ActionMenuProps) {
  const menu = useRef<HTMLDivElement>(null)
  const [isMoreOpen, setMoreOpen] = useState(false)
  const [showsMarks, setShowsMarks] = useState(false)
  const { first, more } = showIpa ? IPA_ENTRIES : USUAL_ENTRIES
  const { quote, segment } = target
  useKeyboardEntry(menu, showsMarks)

  const choose = (action: MenuEntry['action']) =>
    action === 'marks' ? setShowsMarks(true) : run(action)

  return (
    <Surface
      ref={menu}
      at={target}
      role="group"
      tabIndex={-1}
      aria-label={`Actions for turn ${segment.line_number}`}
      aria-busy={isSaving}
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
          {first.map(({ action, label, hint }) => (
            <button
              key={action}
              type="button"
              title={hint}
              className={styles.entry}
              onClick={() => choose(action)}
            >
              {label}
            </button>
          ))}
          <button
            type="button"
            title="Theme evidence, marks, reflexive note, memo"
            aria-expanded={isMoreOpen}
            className={styles.minor}
            onClick={() => setMoreOpen(!isMoreOpen)}
          >
            {isMoreOpen ? 'Less' : 'More…'}
          </button>
          {isMoreOpen &&
            more.map(({ action, label, hint }) => {
              const comesFirst = action === 'pet' && !hasStatement
              return (
                <button
                  key={action}
                  type="button"
                  title={hint}
                  className={comesFirst ? styles.faint : styles.further}
                  onClick={() => choose(action)}
                >
                  {label}
                  {comesFirst && ' (creates a statement first)'}
                </button>
              )
            })}
        </>
      )}
    </Surface>
  )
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
