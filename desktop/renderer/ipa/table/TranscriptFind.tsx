import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react'
import { FindForm } from '../../coding/FindForm'
import { showWords } from '../../coding/ReadingPlace'
import { useFindings } from '../../coding/useFindings'
import { Icon } from '../../frame/controls/Icon'
import { letterOf } from '../../frame/letterOf'
import { isInMenuOrDialog } from '../../layout/somethingOpen'
import { textSpan } from '../../transcript/textRange'
import { askAnew, type StudioDesk, useDesk } from '../StudioDesk'
import type { OpenInterview } from '../useInterview'
import styles from './TranscriptFind.module.css'
import { WORDS } from './useReadPlace'

interface TranscriptFindProps {
  desk: StudioDesk
  open: OpenInterview
}

/** Pixels beside letters that are brought in from the side. */
const BESIDE = 24

/** Steps through the places of an interview where something was said. What was looked for stays while it is closed. */
export function TranscriptFind({ desk, open }: TranscriptFindProps) {
  const isOpen = useDesk(desk, (state) => state.isFindOpen)
  const viewMode = useDesk(desk, (state) => state.viewMode)
  const query = useDesk(desk, (state) => state.query)
  const findings = useFindings({
    turns: open.words.segments,
    query: isOpen ? query : '',
    text: () => desk.area,
    view: viewMode,
    start: desk.foundAt,
    mark: 'data-find-text',
    show(letters) {
      desk.ownWay.take()
      if (desk.area) showInMiddle(desk.area, letters)
    },
  })
  const { current } = findings
  useEffect(() => {
    desk.foundAt = current
  }, [desk, current])
  const field = useRef<HTMLInputElement>(null)
  const close = useFindFocus(desk, isOpen, field)
  useFindKeys(desk, isOpen, close, findings.step)
  if (!isOpen) return null
  return (
    <div className={styles.place}>
      <FindForm
        ref={field}
        query={query}
        onQuery={(query) => desk.set({ query })}
        findings={findings}
        placeholder="Find in this interview…"
        of=" / "
        signs={[<Icon key="back" name="chevronLeft" />, <Icon key="on" name="chevronRight" />, '×']}
        close={close}
        landmark="Find in this interview"
        className={styles.bar}
      />
    </div>
  )
}

function showInMiddle(area: HTMLElement, letters: Range): void {
  const line = letters.startContainer.parentElement?.closest(WORDS)
  if (line) showWords(line, textSpan(line, letters))
  const [box, around] = [letters.getBoundingClientRect(), area.getBoundingClientRect()]
  const isBeside = box.left < around.left || box.right > around.right
  if (isBeside) area.scrollBy({ left: box.left - around.left - BESIDE, behavior: 'instant' })
}

/** Writing is wherever the bar is opened; closing it leads back to where one was, if that is still in view. */
function useFindFocus(
  desk: StudioDesk,
  isOpen: boolean,
  field: RefObject<HTMLInputElement | null>,
): () => void {
  const cameFrom = useRef<Element>(null)
  // Another view of the interview has it open already: nobody asked for it there.
  const isTakenOver = useRef(isOpen)
  useLayoutEffect(() => {
    if (!isOpen) return
    if (!isTakenOver.current) {
      cameFrom.current = document.activeElement
      askAnew(field.current)
    }
    isTakenOver.current = false
    desk.findField = field.current
    return () => {
      desk.findField = null
    }
  }, [desk, isOpen, field])
  return () => {
    const isInBar = field.current?.closest('search')?.contains(document.activeElement)
    desk.set({ isFindOpen: false })
    if (!isInBar) return
    const { current: before } = cameFrom
    const isThere =
      before !== document.body && before?.checkVisibility({ visibilityProperty: true })
    const target = isThere ? before : desk.area
    ;(target as HTMLElement | null)?.focus({ preventScroll: true })
  }
}

/** Before any other control, wherever the focus is; dialogs and menus have these keys for themselves. */
function useFindKeys(
  desk: StudioDesk,
  isOpen: boolean,
  close: () => void,
  step: (by: 1 | -1) => void,
): void {
  const press = useEffectEvent((event: KeyboardEvent) => {
    const { key, metaKey, ctrlKey, shiftKey, target } = event
    if (isInMenuOrDialog(target as Element)) return
    const command = (metaKey || ctrlKey) && letterOf(event)
    if (command === 'f') desk.find()
    else if (!isOpen) return
    else if (command === 'g') step(shiftKey ? -1 : 1)
    else if (key === 'Escape') close()
    else return
    event.preventDefault()
    event.stopImmediatePropagation()
  })
  useEffect(() => {
    addEventListener('keydown', press, true)
    return () => removeEventListener('keydown', press, true)
  }, [])
}
