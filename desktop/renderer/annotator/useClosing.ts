import { useEffect, useEffectEvent } from 'react'
import {
  type AnnotatorStage,
  closesOnKey,
  closesOnPointerDown,
  closesOnScroll,
  closesOnSelectionChange,
} from './annotatorCloses'

export const isInAnnotator = (target: EventTarget | null): boolean =>
  target instanceof Element && target.closest('[data-kw-annotator]') !== null

/** A list of suggestions closes first. */
const hasListOpen = (target: EventTarget | null): boolean =>
  target instanceof Element && target.matches('[role="combobox"][aria-expanded="true"]')

/** Words chosen in a text field are no selection of the page. */
function isSelectionCollapsed(): boolean {
  const field = document.activeElement
  if (field instanceof HTMLTextAreaElement || field instanceof HTMLInputElement) {
    return field.selectionStart === field.selectionEnd
  }
  return getSelection()?.isCollapsed ?? true
}

interface Closing {
  stage: AnnotatorStage
  isSeen: boolean
  isWriting: boolean
  close: () => void
  /** The same by key: the person goes on without. */
  leave: () => void
  /** Says that what is being written is in the way. */
  hold: () => void
}

/** Closes the annotator by its rules. All events are heard before the page's own handlers. */
export function useClosing({ stage, isSeen, isWriting, close, leave, hold }: Closing): void {
  const pressed = useEffectEvent(({ target }: PointerEvent) => {
    if (closesOnPointerDown(isInAnnotator(target), isWriting)) close()
  })
  const keyed = useEffectEvent((event: KeyboardEvent) => {
    if (!isSeen || !closesOnKey(event.key) || hasListOpen(event.target)) return
    event.preventDefault()
    event.stopPropagation()
    if (isWriting) hold()
    else leave()
  })
  const scrolled = useEffectEvent(({ target }: Event) => {
    if (closesOnScroll(isInAnnotator(target), stage)) close()
  })
  const selected = useEffectEvent(() => {
    // Going into the menu by keyboard takes the selection out of a text field.
    if (isInAnnotator(document.activeElement)) return
    if (closesOnSelectionChange(isSelectionCollapsed(), stage)) close()
  })
  useEffect(() => {
    document.addEventListener('pointerdown', pressed, true)
    document.addEventListener('keydown', keyed, true)
    document.addEventListener('scroll', scrolled, true)
    document.addEventListener('selectionchange', selected)
    return () => {
      document.removeEventListener('pointerdown', pressed, true)
      document.removeEventListener('keydown', keyed, true)
      document.removeEventListener('scroll', scrolled, true)
      document.removeEventListener('selectionchange', selected)
    }
  }, [])
}
