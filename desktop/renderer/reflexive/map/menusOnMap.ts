/*
 * Builds the items of the map's menus: for a code, for a theme, for starting a new theme and for
 * joining two. Building them changes nothing; each item keeps the desk and runs its action once it
 * is selected. Which themes a code can go to is read from `content`, whereas questions about
 * parents go to allThemes, which asks the controller for its present state.
 */
import type { Code } from '../../../shared/coding/codes'
import { countOf } from '../../../shared/plain/countOf'
import { canBePartOf } from '../../../shared/reflexive/themeChanges'
import { themeName } from '../../../shared/reflexive/themes'
import type { ActionMenuItem } from '../../frame/menus/ActionMenu'
import { onceDrawn } from '../../frame/motion/onceDrawn'
import type { MapNode } from '../../map/MapGraph'
import { openCodeEditor } from '../codes/openCodeEditor'
import { focusClaim } from '../themes/showTheme'
import type { ThemeDesk } from '../themes/ThemeDesk'
import { itemsWithOthers } from '../themes/ThemeMenu'
import {
  combine,
  createTheme,
  linkCodes,
  makePartOf,
  moveCode,
  relate,
  takeOutCode,
  toggleArchived,
} from '../themes/themeActions'
import type { MapContent } from './MapContent'
import type { MapTheme } from './themesOnMap'

/** What the items of a menu need to know. */
export interface MenuParts {
  desk: ThemeDesk
  content: MapContent
}

/**
 * The label serves as the id too, so two items of one menu need different labels or, as with the
 * items that take a code out, an id of their own.
 */
const item = (label: string, select: () => unknown, disabled = false): ActionMenuItem => ({
  id: label,
  label,
  disabled,
  // `void` drops whatever the action returns, a promise included, so nobody waits for it.
  select: () => void select(),
})

export function codeItems({ desk, content }: MenuParts, codeId: string): ActionMenuItem[] {
  const { themes } = content
  const holders = content.holders.get(codeId) ?? []
  // Themes are compared as objects, not by id. The lists in `holders` must therefore contain the
  // very objects that stand in `themes`, or a theme that holds the code would be offered again.
  const others = themes.filter((theme) => !holders.includes(theme))
  const [holder, another] = holders
  // An item that opens a list of the themes not yet holding the code. It stays visible but
  // disabled when there are none left. Its children use theme ids, so two themes of the same name
  // remain apart.
  const into = (label: string, select: (themeId: string) => unknown): ActionMenuItem => ({
    id: label,
    label,
    disabled: others.length === 0,
    children: others.map((theme) => ({
      id: theme.id,
      label: themeName(theme),
      select: () => void select(theme.id),
    })),
  })
  // Moving needs one clear theme to leave. A code held by A alone can be moved, also added
  // elsewhere or taken out of A; held by A and B, it can be added or taken out of either, but not
  // moved.
  const isInOne = holder !== undefined && !another
  return [
    ...(isInOne
      ? [into('Move to theme…', (themeId) => moveCode(desk, codeId, holder.id, themeId))]
      : []),
    into(isInOne ? 'Also add to theme…' : 'Add to theme…', (themeId) =>
      linkCodes(desk, [codeId], themeId),
    ),
    ...holders.map((theme) => ({
      ...item(`Take out of “${themeName(theme)}”`, () => takeOutCode(desk, codeId, [theme.id])),
      id: `out of ${theme.id}`,
    })),
    item('New theme from this code', () => createTheme(desk, [codeId])),
    item('Show its passages', () => desk.set({ codeId })),
    item('Edit code…', () => openCodeEditor(desk, codeId)),
  ]
}

/** With those that are archived: a theme can still be part of one. */
const allThemes = ({ road }: ThemeDesk) => road.controller.get().themes

export const themeItems = ({ desk }: Pick<MenuParts, 'desk'>, theme: MapTheme) => [
  item('Rename', () => {
    // Selecting comes first, and the focus waits for the next drawing, because the field for the
    // name may not be on the page before.
    desk.select(theme.id)
    onceDrawn(() => focusClaim(theme.id, 'name'))
  }),
  ...itemsWithOthers(desk, theme, allThemes(desk)),
  { ...item('Archive', () => toggleArchived(desk, theme.id)), destructive: true },
]

/** Ways to a new theme. */
export function canvasItems(
  { desk }: Pick<MenuParts, 'desk'>,
  ticked: readonly string[],
  code: Code | undefined,
): ActionMenuItem[] {
  // The items don't exclude each other: with two ticked codes and a `code` given, there are three,
  // and the last uses that code alone.
  return [
    item('New theme', () => createTheme(desk, [])),
    ...(ticked.length > 0
      ? [
          item(`New theme from ${countOf(ticked.length, 'ticked code')}`, () =>
            createTheme(desk, ticked),
          ),
        ]
      : []),
    ...(code ? [item(`New theme from “${code.name}”`, () => createTheme(desk, [code.id]))] : []),
  ]
}

/** What can be meant by putting one theme onto another. */
export function joinItems(
  { desk }: Pick<MenuParts, 'desk'>,
  source: MapNode,
  target: MapNode,
): ActionMenuItem[] {
  // The source is what changes and the target is what is named. Whether the source can become a
  // part is checked against archived themes as well, since the chain of parents may run through
  // one.
  const into = `“${target.label}”`
  return [
    {
      ...item(`Relate to ${into}…`, () => relate(desk, source.id, target.id)),
      detail: 'Say how they are related',
    },
    item(
      `Make it part of ${into}`,
      () => makePartOf(desk, source.id, target.id),
      !canBePartOf(allThemes(desk), source.id, target.id),
    ),
    {
      ...item(`Combine into ${into}`, () => combine(desk, source.id, target.id)),
      detail: 'Its codes and quotations join that theme',
    },
    item('Leave both as they are', () => undefined),
  ]
}
