import { useEffect, useEffectEvent } from 'react'
import { friendlyError } from '../frame/errorWords'
import { isUndoKey } from '../frame/isUndoKey'
import { letterOf } from '../frame/letterOf'
import { takesTyping } from '../frame/takesTyping'
import type { LineDesk } from './LineDesk'
import type { Direction, StoredStep } from './TurnSteps'

interface Screen {
  /** Says what was done. */
  onNotice: (words: string) => void
  onError: (sentence: string) => void
  /** Reads the interview again. */
  reload: () => void
}

const DIALOGS = 'dialog, [role="dialog"], [role="alertdialog"]'

const isForSomethingElse = (target: HTMLElement): boolean =>
  target.dataset.turn === undefined &&
  ((takesTyping(target) && target.dataset.resting === undefined) ||
    target.closest(DIALOGS) !== null)

function directionOf(event: KeyboardEvent): Direction | undefined {
  if (isUndoKey(event)) return event.shiftKey ? 'redo' : 'undo'
  return event.ctrlKey && letterOf(event) === 'y' ? 'redo' : undefined
}

const wordsFor = (direction: Direction, { label, undone }: StoredStep): string =>
  direction === 'undo' ? (undone ?? `Undone: ${label}`) : `Redone: ${label}`

/**
 * Undo and redo by key, wherever the focus is, or by the browser's own menu: all that is done to the interview stands in
 * one row of steps. Answers how to take one.
 */
export function useUndoInLines(
  desk: LineDesk,
  { onNotice, onError, reload }: Screen,
): (direction: Direction) => Promise<void> {
  const { transcript } = desk

  async function step(direction: Direction) {
    const next = transcript.nextStep(direction)
    onError('')
    if (next?.stays) {
      transcript.passOver(direction)
      onNotice(next.stays)
      return
    }
    try {
      if (!(await desk.step(direction))) {
        const why = next ? 'Something else has changed since: n' : 'N'
        onNotice(`${why}othing to ${direction}.`)
      } else onNotice(next?.stored ? wordsFor(direction, next.stored) : '')
    } catch (failure) {
      if (transcript.isBehind) reload()
      else onError(friendlyError(failure))
    }
  }

  const press = useEffectEvent((event: KeyboardEvent) => {
    const direction = directionOf(event)
    if (!direction || isForSomethingElse(event.target as HTMLElement)) return
    event.preventDefault()
    void step(direction)
  })
  const askFromMenu = useEffectEvent((event: InputEvent) => {
    const { inputType } = event
    const { activeElement } = document
    const isInLine =
      activeElement instanceof HTMLElement && activeElement.dataset.turn !== undefined
    if (!inputType.startsWith('history') || !isInLine) return
    event.preventDefault()
    void step(inputType === 'historyUndo' ? 'undo' : 'redo')
  })
  useEffect(() => {
    document.addEventListener('keydown', press)
    document.addEventListener('beforeinput', askFromMenu)
    return () => {
      document.removeEventListener('keydown', press)
      document.removeEventListener('beforeinput', askFromMenu)
    }
  }, [])
  return step
}
