import { useEffect, useRef } from 'react'
import { FindForm } from '../FindForm'
import { useFindings } from '../useFindings'
import { glide } from './goTo'
import type { ReaderPane } from './ReaderPane'
import type { ReaderProps } from './ReaderProps'
import { useReader } from './useReader'

/** Steps through the places where something was said. */
export function FindBar({ pane, material }: ReaderProps) {
  const query = useReader(pane, (state) => state.query)
  const field = useRef<HTMLInputElement>(null)
  useEffect(() => field.current?.focus({ preventScroll: true }), [])
  const findings = useFindings({
    turns: material.turns,
    query,
    text: () => pane.area,
    mark: 'data-turn-words',
    show(letters) {
      if (!pane.area) return
      pane.ownWay.take()
      const area = pane.area.getBoundingClientRect()
      pane.area.scrollBy({
        top: letters.getBoundingClientRect().top - (area.top + area.bottom) / 2,
        behavior: glide(),
      })
    },
  })
  return (
    <FindForm
      ref={field}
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

export const closeFind = (pane: ReaderPane): void => pane.set({ isFindOpen: false, query: '' })
