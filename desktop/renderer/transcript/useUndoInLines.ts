import { useEffect, useEffectEvent } from 'react'
import { friendlyError } from '../frame/errorWords'
import { isUndoKey } from '../frame/isUndoKey'
import { letterOf } from '../frame/letterOf'
import { takesTyping } from '../frame/takesTyping'
import { isInDialog } from '../layout/somethingOpen'
import type { LineDesk } from './LineDesk'
import { findStepBefore } from './storedSteps'
import type { Direction, Step } from './TurnSteps'

interface Screen {
  /** Says what was done. */
  onNotice: (words: string) => void
  onError: (sentence: string) => void
  /** Reads the interview again. */
  reload: () => void
}

const isForSomethingElse = (target: HTMLElement): boolean =>
  target.dataset.turn === undefined &&
  ((takesTyping(target) && target.dataset.resting === undefined) || isInDialog(target))

function directionOf(event: KeyboardEvent): Direction | undefined {
  if (isUndoKey(event)) return event.shiftKey ? 'redo' : 'undo'
  return event.ctrlKey && letterOf(event) === 'y' ? 'redo' : undefined
}

async function wordsFor(direction: Direction, { stored, stays }: Step): Promise<string> {
  if (!stored) return stays ?? ''
  if (direction === 'undo' && stored.undone) return stored.undone
  return `${direction === 'undo' ? 'Undone' : 'Redone'}: ${(await stored.found)?.label}`
}

/** The study's history goes on where that of this visit ends. */
async function wordsForNothing(direction: Direction, { transcript }: LineDesk): Promise<string> {
  const earlier =
    direction === 'undo' && (await findStepBefore(transcript.projectId, transcript.openedAt))
  if (!earlier) return `Nothing to ${direction}.`
  return `Nothing left to undo since you opened this interview. Undo in Analysis goes further back: ${earlier.label}.`
}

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
    onError('')
    try {
      const { step: taken, isDone } = await desk.step(direction)
      if (!taken) onNotice(await wordsForNothing(direction, desk))
      else if (isDone) onNotice(await wordsFor(direction, taken))
      else onNotice(`Something else has changed since: nothing to ${direction}.`)
    } catch (failure) {
      if (transcript.isBehind) reload()
      else onError(friendlyError(failure))
    }
  }

  const press = useEffectEvent((event: KeyboardEvent) => {
    const direction = directionOf(event)
    if (!direction || isForSomethingElse(event.target as HTMLElement)) {
      desk.goOn()
      return
    }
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
  const point = useEffectEvent(() => desk.goOn())
  useEffect(() => {
    document.addEventListener('mousedown', point, true)
    document.addEventListener('keydown', press)
    document.addEventListener('beforeinput', askFromMenu)
    return () => {
      document.removeEventListener('mousedown', point, true)
      document.removeEventListener('keydown', press)
      document.removeEventListener('beforeinput', askFromMenu)
    }
  }, [])
  return step
}
