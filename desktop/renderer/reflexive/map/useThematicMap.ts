/*
 * Gathers the themes and codes in use and works out which cards stand open, from the kept level,
 * the theme in hand and two local fold states. The result is one memoised content object, along
 * with the actions that change it. What is in hand lives on the desk, shared with the other views,
 * while folding is known only here.
 */
import { useMemo, useState } from 'react'
import { useKept } from '../../frame/useKept'
import { codeIdOf, codeNodeId } from '../../map/codeNodes'
import type { MapNode } from '../../map/MapGraph'
import { useDraft, useOutline } from '../../studio/useWorkspace'
import { useCodes } from '../../study/useStored'
import { useDesk, useThemeDesk } from '../themes/ThemeDesk'
import type { MapContent, MapLevel } from './MapContent'
import { holdersOf, LOOSE } from './thematicGraph'
import { themesOnMap } from './themesOnMap'

/** What is on the map, which cards show their codes, and what pressing one does. */
export function useThematicMap() {
  const desk = useThemeDesk()
  const { projectId, controller } = desk.road
  const themes = useOutline(controller, themesOnMap)
  const archived = useDraft(controller, ({ archivedCodeIds }) => archivedCodeIds)
  const all = useCodes(projectId).value
  // Codes are undefined until they are loaded, which counts as none.
  const codes = useMemo(
    () => (all ?? []).filter(({ id }) => !archived?.includes(id)),
    [all, archived],
  )
  const [level, setLevel] = useKept(
    `kw-rta-map-level:${projectId}`,
    (kept): MapLevel => (kept === 'codes' ? 'codes' : 'themes'),
  )
  const codeId = useDesk((state) => state.codeId)
  const themeId = useDesk((state) => state.themeId)
  // The desk may still name a theme that is no longer on the map; that counts as no theme in hand.
  const chosen = themes.some(({ id }) => id === themeId) ? themeId : ''
  /** A theme in hand whose codes are folded away all the same. */
  const [folded, fold] = useState('')
  const [isLooseOpen, openLoose] = useState(false)
  // With home in hand and folded set to "home" this is empty; with work in hand it is "work",
  // since a fold applies to one theme only.
  const unfolded = chosen === folded ? '' : chosen

  const content = useMemo((): MapContent => {
    // At the level of codes every card is open. At the level of themes there are at most two: the
    // theme in hand, unless folded, and the loose card.
    const open = level === 'codes' ? [...themes.map(({ id }) => id), LOOSE] : []
    if (level === 'themes' && unfolded) open.push(unfolded)
    if (level === 'themes' && isLooseOpen) open.push(LOOSE)
    return { themes, codes, holders: holdersOf({ themes, codes }), level, open: new Set(open) }
  }, [themes, codes, level, unfolded, isLooseOpen])

  /** Takes a theme in hand, with its codes to be seen. */
  function take(themeId: string) {
    // Without this, a theme that was folded earlier would come back into hand still folded.
    fold('')
    desk.select(themeId)
  }
  // A second press on the theme in hand folds or unfolds it, but only at the level of themes and
  // with no code in hand. While a code is in hand, the press goes to the theme itself and shows
  // its codes.
  function choose(node: MapNode) {
    const code = codeIdOf(node)
    if (node.id === LOOSE) openLoose(!isLooseOpen)
    else if (code !== undefined) desk.set({ codeId: code })
    else if (level === 'themes' && node.id === chosen && !codeId)
      fold(folded === chosen ? '' : chosen)
    else take(node.id)
  }
  return {
    content,
    setLevel,
    /** The theme whose codes came with it. */
    focus: level === 'themes' ? unfolded : '',
    selected: codeId ? codeNodeId(codeId) : chosen,
    take,
    choose,
    turnLoose: () => openLoose(!isLooseOpen),
  }
}
