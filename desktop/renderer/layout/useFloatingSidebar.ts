import { type RefObject, useLayoutEffect, useRef, useState } from 'react'
import { useLocation } from 'react-router'
import { hasFocusWithin } from '../frame/keepBusyFocus'
import { READING_FOCUS_EVENT } from '../frame/readingFocus'
import type { EdgeTabHandle } from './EdgeTab'
import { useFloatingKeys } from './useFloatingKeys'
import { usePointerConceal } from './usePointerConceal'

type OpenedBy = 'click' | 'pointer' | 'key'
type Motion = 'instant' | 'slide'

/** While someone reads, the sidebar is away; it comes back over the page when it is asked for. */
export function useFloatingSidebar(sidebar: RefObject<HTMLElement | null>) {
  const { key } = useLocation()
  const [readingFocus, setReadingFocus] = useState(false)
  const [openedBy, setOpenedBy] = useState<OpenedBy>()
  const [motion, setMotion] = useState<Motion>('instant')
  const edgeTab = useRef<EdgeTabHandle>(null)
  const returnTo = useRef<Element>(null)
  /** Where the keyboard's focus goes when the sidebar has come or gone. */
  const wish = useRef<'into' | 'back'>(undefined)

  const [address, setAddress] = useState(key)
  if (address !== key) {
    setAddress(key)
    setOpenedBy(undefined)
  }

  function open(by: OpenedBy) {
    const { activeElement, body } = document
    returnTo.current = activeElement === body ? null : activeElement
    wish.current = by === 'pointer' ? undefined : 'into'
    setMotion(by === 'key' ? 'instant' : 'slide')
    setOpenedBy(by)
  }

  function close({ focusBack = true, motion = 'instant' as Motion } = {}) {
    wish.current = focusBack ? 'back' : undefined
    setMotion(motion)
    setOpenedBy(undefined)
  }

  // Before the screen inside, which may begin by asking for it, has its effects.
  useLayoutEffect(() => {
    function hear({ detail }: CustomEvent<boolean>) {
      const reads = detail === true
      setReadingFocus(reads)
      if (!reads) setOpenedBy(undefined)
    }
    addEventListener(READING_FOCUS_EVENT, hear)
    return () => removeEventListener(READING_FOCUS_EVENT, hear)
  }, [])

  const floating = openedBy !== undefined
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each time it comes or goes.
  useLayoutEffect(() => {
    const wished = wish.current
    wish.current = undefined
    // A question over the page keeps the focus until it is answered.
    if (document.activeElement?.closest('[aria-modal="true"]')) return
    if (wished === 'into') focusCurrentPlace(sidebar.current)
    if (wished === 'back') giveBack(returnTo.current, edgeTab.current)
  }, [floating])
  useFloatingKeys(sidebar, floating, close)
  usePointerConceal(sidebar, openedBy === 'pointer', () =>
    // What was pressed in it would take the focus along.
    close({ focusBack: hasFocusWithin(sidebar.current), motion: 'slide' }),
  )
  return { readingFocus, floating, motion, edgeTab, open, close }
}

function focusCurrentPlace(sidebar: HTMLElement | null): void {
  const place = sidebar?.querySelector<HTMLElement>('[aria-current="page"]') ?? sidebar
  place?.focus({ preventScroll: true })
}

function giveBack(target: Element | null, edgeTab: EdgeTabHandle | null): void {
  if (target instanceof HTMLElement && target.isConnected) target.focus({ preventScroll: true })
  if (document.activeElement !== target) edgeTab?.focus()
}
