/*
 * Connects the find form to the pane: the query lives in the pane's state, `useFindings` gets it
 * with the turns, and `show` scrolls to a finding. `openFind` and `closeFind` change that state,
 * while mounting and unmounting the bar move the keyboard focus.
 */
import { useEffect, useRef } from 'react'
import { FindForm } from '../FindForm'
import { useFindings } from '../useFindings'
import { WORDS } from './drawnTurns'
import { glide } from './goTo'
import type { ReaderPane } from './ReaderPane'
import type { ReaderProps } from './ReaderProps'
import { useReader } from './useReader'

/** Steps through the places where something was said. */
export function FindBar({ pane, material }: ReaderProps) {
  const query = useReader(pane, (state) => state.query)
  const found = useRef<Element>(null)
  useEffect(() => {
    const before = document.activeElement
    pane.findField?.focus({ preventScroll: true })
    // When the bar goes while its field has focus, the browser leaves focus on the body. Only then
    // is it handed on, to the words last found or else to what had it before.
    return () => {
      const next = found.current ?? before
      const isLost = document.activeElement === document.body
      if (isLost && next instanceof HTMLElement) next.focus({ preventScroll: true })
    }
  }, [pane])
  const findings = useFindings({
    turns: material.turns,
    query,
    text: () => pane.area,
    mark: 'data-turn-words',
    show(letters) {
      if (!pane.area) return
      pane.ownWay.take()
      found.current = letters.startContainer.parentElement?.closest(WORDS) ?? null
      const area = pane.area.getBoundingClientRect()
      // Brings the match to the middle: in an area from 100 to 700, one at 550 scrolls by 150.
      pane.area.scrollBy({
        top: letters.getBoundingClientRect().top - (area.top + area.bottom) / 2,
        behavior: glide(),
      })
    },
  })
  return (
    <FindForm
      ref={(field) => {
        pane.findField = field
      }}
      query={query}
      onQuery={(query) => pane.set({ query })}
      findings={findings}
      placeholder="Find in transcript"
      of=" of "
      signs={['↑', '↓', 'Close find']}
      close={() => closeFind(pane)}
    />
  )
}

export function openFind(pane: ReaderPane): void {
  pane.set({ isFindOpen: true })
  // With the bar already open, this selects the query; a new bar is focused by its own effect.
  pane.findField?.select()
}

export const closeFind = (pane: ReaderPane): void => pane.set({ isFindOpen: false, query: '' })
