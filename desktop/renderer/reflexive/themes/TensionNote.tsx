/*
 * Looks for a pair of themes with shared codes that includes this one, and asks whether they are
 * one idea or two. The pairs are worked out from the themes' codes, and those whose key is in the
 * desk's settledPairs are skipped. Either answer settles the pair, in the desk and in page
 * storage, and comparing also puts both themes side by side.
 */
import { useMemo } from 'react'
import { inUse } from '../../../shared/coding/codeCategories'
import { spelled } from '../../../shared/plain/spelled'
import type { ReflexiveState, ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { pairKey, themeTensions } from '../../../shared/reflexive/themeTensions'
import buttons from '../../frame/controls/buttons.module.css'
import { safeWrite } from '../../frame/pageStorage'
import { useFocusHeir } from '../../frame/useFocusHeir'
import { useOutline } from '../../studio/useWorkspace'
import { placeOfTheme } from './showTheme'
import styles from './TensionNote.module.css'
import { settledKey, useDesk, useThemeDesk } from './ThemeDesk'

/**
 * Narrows the state to ids and codes, which is what the search for tensions needs. It stands
 * outside the component, so each draw passes the same function.
 */
const codesOfThemes = ({ themes }: ReflexiveState) =>
  inUse(themes).map(({ id, codeIds }) => ({ id, codeIds }))

/** Asks about a theme that has much in common with another, until that is settled. */
export function TensionNote({ theme: { id, archived } }: { theme: ReflexiveTheme }) {
  const desk = useThemeDesk()
  const settled = useDesk((state) => state.settledPairs)
  const links = useOutline(desk.road.controller, codesOfThemes)
  const tensions = useMemo(() => themeTensions(links), [links])
  const heir = useFocusHeir(() => placeOfTheme(id))
  // Takes the first unsettled pair. If theme A overlaps with B and with C, settling A and B brings
  // up the question about A and C next.
  const tension = tensions.find(
    ({ a, b }) => (a === id || b === id) && !settled.includes(pairKey(a, b)),
  )
  // This return has to stay below the hooks, which must run in the same order on every draw.
  if (!tension || archived) return null
  const otherId = tension.a === id ? tension.b : tension.a
  // The key is built from this theme and the other, but looked up above as a and b. When this
  // theme is b the two are the other way round, so the note relies on pairKey giving one key for
  // both orders. The stored list is what a new ThemeDesk reads when it is made.
  function settle() {
    const settledPairs = [...settled, pairKey(id, otherId)]
    desk.set({ settledPairs })
    safeWrite(settledKey(desk.road.projectId), JSON.stringify(settledPairs))
  }
  return (
    <div role="note" className={styles.note} {...heir}>
      <p>
        Shares {spelled(tension.shared.length)} codes with “{desk.nameOf(otherId)}”. One idea, or
        two?
      </p>
      <button
        type="button"
        className={buttons.button}
        onClick={() => {
          // Opening the comparison counts as an answer too: the note doesn't come back when the
          // comparison is closed.
          settle()
          desk.set({ compared: [id, otherId] })
        }}
      >
        Compare them
      </button>
      <button type="button" className={buttons.quiet} onClick={settle}>
        Keep both
      </button>
    </div>
  )
}
