import { useEffect, useState } from 'react'
import { read, safeWrite } from '../../frame/pageStorage'
import { HEADER_KEY, HeaderChoice } from '../../studio/HeaderChoice'
import { MenuDivider } from '../../studio/ViewMenu'
import type { ReaderPane } from './ReaderPane'
import { useReader } from './useReader'

/** Pixels scrolled from which the frame around the reader folds, and up to which it comes back. */
const FOLDS_AT = 160
const RETURNS_AT = 40

/** Pixels that a text is longer than its pane, at least: else the room that is won would take its end out of reach. */
const LONG_ENOUGH = 2 * FOLDS_AT

export function isScrolledIn(pane: Element, wasScrolledIn: boolean): boolean {
  const { scrollTop, scrollHeight, clientHeight } = pane
  if (wasScrolledIn) return scrollTop > RETURNS_AT
  return scrollTop > FOLDS_AT && scrollHeight - clientHeight > LONG_ENOUGH
}

/** Lets the studio fold its frame away while somebody reads on, and answers the choice that it stays. */
export function useHeaderFold(pane: ReaderPane, isAllowed = true) {
  const [stays, setStays] = useState(() => read(HEADER_KEY) === '1')
  const isReading = useReader(pane, (state) => state.isScrolledIn)
  const folds = isAllowed && isReading && !stays
  useEffect(() => pane.host.onFocusChange?.(folds), [pane, folds])
  useEffect(() => () => pane.host.onFocusChange?.(false), [pane])
  if (!isAllowed || !pane.host.onFocusChange) return null
  return (
    <>
      <MenuDivider />
      <HeaderChoice
        stays={stays}
        onChange={(now) => {
          setStays(now)
          safeWrite(HEADER_KEY, now ? '1' : '0')
        }}
      />
    </>
  )
}
