import { type RefObject, useEffect } from 'react'
import type { LineDesk } from './LineDesk'
import { TypedMeanwhile } from './TypedMeanwhile'

/** Hears what the browser tells of the fields of all lines, and React passes on only in part. */
export function useFieldEvents(sheet: RefObject<HTMLElement | null>, desk: LineDesk): void {
  useEffect(() => {
    const { current: lines } = sheet
    const listening = new AbortController()
    const options = { capture: true, signal: listening.signal }
    let isDragging = false

    function followCaret() {
      const field = document.activeElement
      if (isDragging || !(field instanceof HTMLTextAreaElement)) return
      if (field.dataset.turn) desk.syncSelection(field.dataset.turn, field)
    }
    document.addEventListener('selectionchange', followCaret, options)
    document.addEventListener('scroll', () => desk.words.moveAlong(), options)
    lines?.addEventListener(
      'mousedown',
      ({ target, defaultPrevented }) => {
        // The second click of a double one was for what stood above the line.
        isDragging = target instanceof HTMLTextAreaElement && !defaultPrevented
      },
      options,
    )
    function release(event: MouseEvent) {
      if (!isDragging) return
      isDragging = false
      desk.words.releasePointer(event)
      followCaret()
    }
    document.addEventListener('mouseup', release, options)
    // Words that are dragged elsewhere end the press without one.
    document.addEventListener('dragend', release, options)
    // Nothing is written in lines that are about to be replaced, and nothing that was typed in them is lost.
    const { transcript } = desk
    const meanwhile = new TypedMeanwhile()
    lines?.addEventListener(
      'beforeinput',
      (event) => {
        const { target: field, isComposing } = event
        if (field instanceof HTMLTextAreaElement && field.dataset.turn) {
          desk.keepCaret(field.dataset.turn, field, isComposing)
        }
        if (transcript.isHeld()) meanwhile.keep(event)
      },
      options,
    )
    const leave = transcript.subscribe(() => {
      if (meanwhile.isWaiting && !transcript.isHeld()) meanwhile.write()
    })
    return () => {
      listening.abort()
      leave()
    }
  }, [sheet, desk])
}
