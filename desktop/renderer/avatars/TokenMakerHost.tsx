/*
 * Keeps the current opening in state and renders its panel into the body. The connection made on
 * mount hands `setOpening` to `openTokenMaker`, and clearing the state closes the panel.
 */
import { Suspense, useEffect, useLayoutEffect, useState } from 'react'
import { createPortal } from 'react-dom'
import { giveFocusBack } from '../frame/dialogs/returnFocus'
import { loadScreen } from '../frame/loadScreen'
import { connectTokenMaker, type Opening } from './openTokenMaker'

const TokenMakerPanel = loadScreen(() => import('./TokenMakerPanel'), 'TokenMakerPanel')

/** Shows what `openTokenMaker` opens. Mounted once, by the shell. */
export function TokenMakerHost() {
  const [opening, setOpening] = useState<Opening>()
  useLayoutEffect(() => connectTokenMaker(setOpening), [])
  // The clean-up belongs to one opening: it runs when that one is closed or replaced, and returns
  // the focus to where it came from.
  useEffect(() => opening && (() => giveFocusBack(opening.returnTo)), [opening])
  if (!opening) return null
  // A maker that was opened in the meantime stays.
  const close = () => setOpening((shown) => (shown === opening ? undefined : shown))
  return createPortal(
    <Suspense>
      <TokenMakerPanel key={opening.id} request={opening.request} close={close} />
    </Suspense>,
    document.body,
  )
}
