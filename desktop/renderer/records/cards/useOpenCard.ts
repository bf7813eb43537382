import { useCallback, useState } from 'react'
import { useFocusSoon } from '../../frame/useFocusSoon'

/** The attribute of the button that opens and closes a card, with the card's id. */
export const OPENS = 'data-opens-card'

/** A list of cards, of which at most one is open. */
export function useOpenCard() {
  const [openId, setOpenId] = useState('')
  const focusSoon = useFocusSoon()

  const toggle = useCallback((id: string) => setOpenId((now) => (now === id ? '' : id)), [])
  const focus = (id: string | undefined) => {
    if (id) focusSoon(() => document.querySelector<HTMLElement>(`[${OPENS}="${CSS.escape(id)}"]`))
  }
  const close = (id: string) => {
    setOpenId((now) => (now === id ? '' : now))
    focus(id)
  }
  return { openId, toggle, close, focus }
}

/** Who takes the focus over when a card goes. */
export function besides(cards: readonly { id: string }[], id: string): string | undefined {
  const index = cards.findIndex((card) => card.id === id)
  return (cards[index + 1] ?? cards[index - 1])?.id
}
