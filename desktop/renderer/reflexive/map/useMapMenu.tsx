/*
 * Keeps the one menu that is open on the map and fills it according to what was pressed: a code, a
 * theme, the card of loose codes, or one theme dropped on another. Opening a menu on a code or
 * theme also takes that item in hand, through the desk or the map's own take. The caller renders
 * the returned open element, which is undefined while no menu is open.
 */
import { useState } from 'react'
import type { ActionMenuItem } from '../../frame/menus/ActionMenu'
import { codeIdOf } from '../../map/codeNodes'
import { PassingMenu } from '../../map/drawing/PassingMenu'
import type { MapNode, MapPoint } from '../../map/MapGraph'
import { recordIn } from '../../study/recordIn'
import { useDesk, useThemeDesk } from '../themes/ThemeDesk'
import { canvasItems, codeItems, joinItems, themeItems } from './menusOnMap'
import { LOOSE } from './thematicGraph'
import type { useThematicMap } from './useThematicMap'

interface OpenMenu {
  at: MapPoint
  label: string
  items: readonly ActionMenuItem[]
}

/** The menus of all that is on the map. */
export function useMapMenu(map: ReturnType<typeof useThematicMap>) {
  const { content, selected, take, turnLoose } = map
  const desk = useThemeDesk()
  const ticked = useDesk((state) => state.ticked)
  const codeId = useDesk((state) => state.codeId)
  const [menu, setMenu] = useState<OpenMenu>()
  const parts = { desk, content }
  const canvasActions = canvasItems(parts, ticked, recordIn(content.codes, codeId))

  // A node is tried as a code, then as a theme, then as the loose card; anything else opens no
  // menu.
  function openFor(node: MapNode, at: MapPoint) {
    const code = codeIdOf(node)
    const theme = recordIn(content.themes, node.id)
    if (code !== undefined) {
      desk.set({ codeId: code })
      setMenu({ at, label: `Code: ${node.label}`, items: codeItems(parts, code) })
    } else if (theme) {
      // Taking a theme also unfolds it, so one that is already selected is left alone: folded
      // codes stay folded when its menu opens.
      if (selected !== theme.id) take(theme.id)
      setMenu({ at, label: `Theme: ${node.label}`, items: themeItems(parts, theme) })
    } else if (node.id === LOOSE) {
      // At the level of codes the loose card is always among the open ones, so the entry reads
      // "Fold its codes" but is disabled, as turning it would change nothing there.
      const isOpen = content.open.has(LOOSE)
      const turn = {
        id: 'codes',
        label: isOpen ? 'Fold its codes' : 'Show its codes',
        disabled: content.level === 'codes',
        select: turnLoose,
      }
      setMenu({ at, label: node.label, items: [turn, ...canvasActions] })
    }
  }
  return {
    canvasActions,
    openFor,
    /** What is meant by putting one theme onto another. */
    askAboutThemes: (source: MapNode, target: MapNode, at: MapPoint) =>
      setMenu({
        at: { x: at.x, y: at.y },
        label: `“${source.label}” and “${target.label}”`,
        items: joinItems(parts, source, target),
      }),
    open: menu && <PassingMenu {...menu} close={() => setMenu(undefined)} />,
  }
}
