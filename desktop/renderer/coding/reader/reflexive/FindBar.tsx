/*
 * Joins the find form to the pane, which holds the query and a handle on the field. Mounting takes
 * the focus into the field and unmounting gives it back to the text.
 */
import { useEffect, useRef } from 'react'
import { FindForm } from '../../FindForm'
import type { ReaderPane } from '../ReaderPane'
import type { ReaderProps } from '../ReaderProps'
import { useReader } from '../useReader'
import { useReaderFindings } from '../useReaderFindings'

/** Steps through the places where something was said. */
export function FindBar(reader: ReaderProps) {
  const { pane } = reader
  const query = useReader(pane, (state) => state.query)
  const found = useRef<Element>(null)
  // On the way out the focus moves only if it fell to the body, so a reader who has gone elsewhere
  // stays there. The last found line comes before whatever had the focus earlier.
  useEffect(() => {
    const before = document.activeElement
    pane.findField?.focus({ preventScroll: true })
    return () => {
      const next = found.current ?? before
      const isLost = document.activeElement === document.body
      if (isLost && next instanceof HTMLElement) next.focus({ preventScroll: true })
    }
  }, [pane])
  const findings = useReaderFindings(reader, (line) => {
    found.current = line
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
  // Does nothing until a field is registered; the effect above focuses a new one. In a bar already
  // up, it selects the old query for typing over.
  pane.findField?.select()
}

export const closeFind = (pane: ReaderPane): void => pane.set({ isFindOpen: false, query: '' })
