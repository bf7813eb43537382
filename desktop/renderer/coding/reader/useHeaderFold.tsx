import { useEffect, useState } from 'react'
import { ChoiceRow } from '../../frame/controls/ChoiceRow'
import { read, safeWrite } from '../../frame/pageStorage'
import { MenuDivider } from '../../studio/ViewMenu'
import type { ReaderPane } from './ReaderPane'
import { useReader } from './useReader'

const HEADER_KEY = 'kw-studio-header-pinned'
/** Pixels scrolled from which the frame around the reader folds, and up to which it comes back. */
const FOLDS_AT = 160
const RETURNS_AT = 40

export const isScrolledIn = (scrolled: number, wasScrolledIn: boolean): boolean =>
  scrolled > (wasScrolledIn ? RETURNS_AT : FOLDS_AT)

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
      <ChoiceRow
        label="Header"
        keys={['folds', 'stays']}
        value={stays ? 'stays' : 'folds'}
        name={(key) => (key === 'stays' ? 'Stays' : 'Folds')}
        onChoose={(key) => {
          setStays(key === 'stays')
          safeWrite(HEADER_KEY, key === 'stays' ? '1' : '0')
        }}
      />
    </>
  )
}
