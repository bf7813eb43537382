import { type RefObject, useEffect, useRef, useState } from 'react'
import { friendlyError } from '../frame/errorWords'
import { Drafts } from '../frame/saving/Drafts'
import { useKeptWhileOpen } from '../frame/saving/useKeptWhileOpen'
import { useHeldPage } from '../frame/useHeldPage'
import { cardPlacement } from './cardPlacement'
import type { PlayerVoice } from './PlayerVoice'

/** Pixels in height that the composer needs. */
const ROOM = 180

export interface ComposedMoment {
  /** Seconds. */
  at: number
  text: string
  side: 'above' | 'below'
  /** Why it could not be kept. */
  error?: string
}

const momentDrafts = new Drafts<ComposedMoment>('moments')

interface MomentHost {
  player: RefObject<HTMLElement | null>
  voice: PlayerVoice
  docked: boolean
}

/** Notes a moment: in the screen's own way when it has one, else with words that are asked for. */
export function useMomentComposer({ player, voice, docked }: MomentHost) {
  const { onComposing, momentKey = '' } = voice
  const [moment, setMoment] = useState(() => momentDrafts.get(momentKey))
  const [isKeeping, setKeeping] = useState(false)
  const [isInTheWay, setInTheWay] = useState(false)
  const isWritten = Boolean(moment?.text.trim())
  const words = useRef<HTMLTextAreaElement>(null)
  useHeldPage(isWritten, hold)
  useKeptWhileOpen(momentDrafts, momentKey, momentKey && isWritten ? moment : undefined)
  useEffect(() => {
    if (!isWritten) return
    onComposing?.(true)
    // Also when the player goes, as it does when the recording can't be played any more.
    return () => onComposing?.(false)
  }, [onComposing, isWritten])

  /** Each time that something else is asked for, the writing goes on. */
  function hold() {
    setInTheWay(true)
    words.current?.focus()
  }
  function note(at: number) {
    if (voice.onMoment) return voice.onMoment(at)
    if (isWritten) return hold()
    const box = player.current?.getBoundingClientRect()
    const preferred = docked ? 'above' : 'below'
    const side = box ? cardPlacement(box, innerHeight, preferred, ROOM).side : 'below'
    setMoment({ at, text: '', side })
    setInTheWay(false)
  }
  async function keep() {
    const text = moment?.text.trim()
    if (!moment || !text || isKeeping || !voice.composeMoment) return
    setKeeping(true)
    try {
      await voice.composeMoment(moment.at, text)
      setMoment((now) => (now === moment ? undefined : now))
    } catch (failure) {
      const error = friendlyError(failure)
      setMoment((now) => (now === moment ? { ...now, error } : now))
    } finally {
      setKeeping(false)
    }
  }
  const write = (text: string) => setMoment((now) => now && { ...now, text, error: undefined })
  const close = () => setMoment(undefined)
  return { moment, words, isKeeping, isInTheWay, note, write, keep, close }
}
