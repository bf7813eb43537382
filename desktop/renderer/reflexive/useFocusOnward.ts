import { useEffect } from 'react'
import { controlsIn } from '../frame/controlsIn'
import { onceDrawn } from '../frame/motion/onceDrawn'
import { usePart } from '../frame/SharedState'
import type { StageHost } from './StageHost'
import { focusTheme } from './themes/showTheme'

/** When another view takes the place of the one with the focus in it, that goes on to the theme in hand there. */
export function useFocusOnward(host: StageHost): void {
  const { desk, stage, isMap, themeId, codeId, reading } = host
  const compared = usePart(desk, (state) => state.compared)
  // biome-ignore lint/correctness/useExhaustiveDependencies: these are what another view follows from.
  useEffect(
    () =>
      onceDrawn(() => {
        // What was just hidden still has the focus for a moment.
        if (document.activeElement !== document.body && document.activeElement?.checkVisibility())
          return
        if (focusTheme(themeId)) return
        const work = document.querySelector('main [data-fills]')
        const [control] = controlsIn(work?.querySelector('[data-in-hand]') ?? work)
        control?.focus({ preventScroll: true })
      }),
    [desk, stage, isMap, themeId, codeId, compared, reading.isCollectionOpen],
  )
}
