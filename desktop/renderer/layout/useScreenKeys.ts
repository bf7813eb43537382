import { useEffect, useEffectEvent } from 'react'
import { letterOf } from '../frame/letterOf'
import { takesTyping } from '../frame/takesTyping'
import { somethingOpen } from './somethingOpen'

type Acts<Key extends string> = Partial<
  Record<Key, ((event: KeyboardEvent) => unknown) | undefined>
>

/**
 * What each key does, by its name in small letters. `character` is any one that types something, and comes first: no
 * letter of a code's name is lost to a key. Whatever answers false had nothing to do just now, and leaves the key to others.
 */
export type ScreenKeys = Acts<Lowercase<string>>

interface Options {
  isActive?: boolean
  /** For a screen with other precautions than `isForScreen`. */
  isMeant?: (event: KeyboardEvent) => boolean
}

/** Held down, they go on. */
const GOES_ON = /^(Escape|Arrow.*)$/

/** Nothing lies over the screen, and the key does nothing where the focus is. */
export function isForScreen({ key, target }: KeyboardEvent): boolean {
  const element = target as Element
  if (takesTyping(element) || element instanceof HTMLSelectElement) return false
  const presses = key === 'Enter' || key === ' '
  return !(presses && element.closest('button, a, summary')) && !somethingOpen()
}

/** Keys of a screen that work wherever the focus is, as long as they mean nothing else there. */
export function useScreenKeys(
  keys: ScreenKeys,
  { isActive = true, isMeant = isForScreen }: Options = {},
): void {
  const rows: Acts<string> = keys
  const press = useEffectEvent((event: KeyboardEvent) => {
    const { key, defaultPrevented, metaKey, ctrlKey, altKey, repeat } = event
    const types = [...key].length === 1 && key.trim() !== ''
    const acts = [types ? keys.character : undefined, rows[letterOf(event)]].filter((act) => !!act)
    if (acts.length === 0 || defaultPrevented || metaKey || ctrlKey || altKey) return
    if ((repeat && !GOES_ON.test(key)) || !isMeant(event)) return
    if (acts.some((act) => act(event) !== false)) event.preventDefault()
  })
  useEffect(() => {
    if (!isActive) return
    const listener = (event: KeyboardEvent) => press(event)
    addEventListener('keydown', listener)
    return () => removeEventListener('keydown', listener)
  }, [isActive])
}
