import { type ChangeEvent, type KeyboardEvent, useEffect, useSyncExternalStore } from 'react'
import { type HeldText, heldTexts, sendText } from './heldTexts'
import { type StudioDesk, useDesk } from './StudioDesk'
import { wordsBeside } from './table/useReadPlace'
import type { OpenInterview } from './useInterview'

interface HeldField extends Omit<HeldText, 'text' | 'write' | 'box'> {
  desk: StudioDesk
  /** Changes the records of the interview in which it was typed: another may be open by then. */
  write: (open: OpenInterview, text: string) => Promise<unknown>
  /** Each text is a new one, and leaves the box empty for the next. */
  isNew?: boolean
  /** As it is stored; a new text has none. */
  stored?: string
  /** Escape takes back what was typed, and leaves the box. */
  canRestore?: boolean
}

/** Whether a text could not be stored: its box stays in sight until it is. */
export const useIsRefused = (key: string): boolean =>
  useSyncExternalStore(heldTexts.subscribe, () => heldTexts.getState(key) === 'error')

/** For a box whose text is stored when it is left. */
export function useHeldText(field: HeldField) {
  const { desk, key: id, isNew, stored = '', canRestore, write } = field
  // What is being stored is no longer in a box for new texts.
  const typed = useSyncExternalStore(heldTexts.subscribe, () =>
    isNew && !heldTexts.isWaiting(id) ? undefined : heldTexts.peek(id)?.text,
  )
  const isRefused = useIsRefused(id)
  const isRestoring = useDesk(desk, (state) => state.isRestoring)
  useEffect(() => () => void heldTexts.flush(id), [id])

  async function store() {
    const text = heldTexts.isWaiting(id) ? heldTexts.peek(id)?.text : undefined
    if (text === undefined) return
    if (text.trim() === stored.trim()) heldTexts.drop(id)
    else await (isNew ? sendText(id) : heldTexts.flush(id))
    if (heldTexts.getState(id) === 'error') desk.fail(heldTexts.getError(id))
  }
  return {
    value: typed ?? stored,
    readOnly: isRestoring,
    'aria-invalid': isRefused || undefined,
    store,
    onChange({ currentTarget }: ChangeEvent<HTMLTextAreaElement>) {
      const { open } = desk
      if (!open) return
      desk.forgetOffer()
      const text = currentTarget.value
      // Nothing waits to be saved any more.
      if (isNew && !text) return heldTexts.drop(id)
      const held = {
        ...{ key: id, text },
        write: (text: string) => desk.inTurn(() => write(open, text)),
      }
      // Stored, a new text would be ended, and another one could no longer be taken back.
      heldTexts.hold(id, held, { endsWithRest: !isNew && !canRestore })
    },
    onBlur: store,
    onKeyDown(event: KeyboardEvent<HTMLTextAreaElement>) {
      if (!canRestore || event.key !== 'Escape') return
      heldTexts.drop(id)
      wordsBeside(event.currentTarget)?.focus({ preventScroll: true })
    },
  }
}
