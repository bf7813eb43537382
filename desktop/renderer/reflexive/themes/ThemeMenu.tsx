/*
 * Offers what can be done with a theme in one menu that is shared by whoever asks for it. The
 * button stores a theme id and a position in the desk, and the menu component reads them, finds
 * the theme and draws the items. Items that involve a second theme are built by a function of
 * their own, which takes the desk and the list of themes as arguments and calls no hooks. Choosing
 * an item calls a theme action or, for a comparison, sets the desk directly.
 */
import { inUse } from '../../../shared/coding/codeCategories'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { canBePartOf } from '../../../shared/reflexive/themeChanges'
import { themeName } from '../../../shared/reflexive/themes'
import buttons from '../../frame/controls/buttons.module.css'
import { ActionMenu, type ActionMenuItem } from '../../frame/menus/ActionMenu'
import { type ThemeDesk, useDesk, useThemeDesk, useThemes } from './ThemeDesk'
import { combine, deleteTheme, detach, makePartOf, relate, toggleArchived } from './themeActions'

/** Pixels from a button to its menu, which ends where the button does. */
const MENU = { width: 240, gap: 4 }

/** Opens what can be done with a theme. */
export function MoreButton({ theme }: { theme: ReflexiveTheme }) {
  const desk = useThemeDesk()
  return (
    <button
      type="button"
      aria-haspopup="menu"
      aria-label={`More actions for ${theme.name.trim() || 'this theme'}`}
      className={buttons.icon}
      onClick={({ currentTarget }) => {
        // The menu is placed by its left edge, so its width is taken off the button's right edge.
        // A button that ends at 600 and has its bottom at 80 gives x 360 and y 84, and the menu
        // then ends at 600 as well.
        const { right, bottom } = currentTarget.getBoundingClientRect()
        const at = { x: right - MENU.width, y: bottom + MENU.gap }
        desk.set({ menu: { themeId: theme.id, at } })
      }}
    >
      ⋯
    </button>
  )
}

/** The menu that was asked for, for as long as its theme is there. */
export function ThemeMenu() {
  const desk = useThemeDesk()
  const menu = useDesk((state) => state.menu)
  const themes = useThemes()
  // Looked up on each draw by id, so the menu shows the theme's present name and parent. Once the
  // theme is deleted nothing is found and the menu goes, even if the desk still holds the request.
  const theme = menu && themes.find(({ id }) => id === menu.themeId)
  if (!theme) return null
  return (
    <ActionMenu
      label={`Theme: ${themeName(theme)}`}
      at={menu.at}
      items={[
        ...itemsWithOthers(desk, theme, themes),
        {
          id: 'archive',
          label: theme.archived ? 'Restore' : 'Archive',
          select: () => void toggleArchived(desk, theme.id),
        },
        {
          id: 'delete',
          label: 'Delete…',
          destructive: true,
          select: () => void deleteTheme(desk, theme.id),
        },
      ]}
      close={() => desk.set({ menu: undefined })}
    />
  )
}

/**
 * The few fields the items are built from, so that a caller needn't have whole themes at hand.
 */
type Listed = Pick<ReflexiveTheme, 'id' | 'name' | 'parentId' | 'archived'>

/** How a theme can be joined to others, and taken apart from them. */
export function itemsWithOthers(
  desk: ThemeDesk,
  { id, parentId }: Listed,
  themes: readonly Listed[],
): ActionMenuItem[] {
  // A theme is never offered to itself. The parent, in contrast, is looked for among all themes,
  // so that the item for standing apart can name it even when it isn't among those offered.
  const others = inUse(themes).filter((other) => other.id !== id)
  const parent = themes.find((other) => other.id === parentId)
  // Makes an item with a submenu of the other themes. The label serves as the id too, so no two
  // items of a menu may share a label. Without other themes the item stays visible but can't be
  // chosen.
  const eachOther = (
    label: string,
    select: (otherId: string) => void,
    isPossible = (_otherId: string) => true,
  ): ActionMenuItem => ({
    id: label,
    label,
    disabled: others.length === 0,
    children: others.map((other) => ({
      id: other.id,
      label: themeName(other),
      disabled: !isPossible(other.id),
      select: () => select(other.id),
    })),
  })
  // For a parent, the present one is greyed out since choosing it would change nothing, and so is
  // whatever canBePartOf refuses. The item for standing apart is there only while the theme has a
  // parent.
  return [
    eachOther('Relate to…', (otherId) => void relate(desk, id, otherId)),
    eachOther(
      'Make it part of…',
      (otherId) => void makePartOf(desk, id, otherId),
      (otherId) => otherId !== parentId && canBePartOf(themes, id, otherId),
    ),
    ...(parentId
      ? [
          {
            id: 'apart',
            label: `Stand apart from “${parent ? themeName(parent) : 'its parent'}”`,
            select: () => void detach(desk, id),
          },
        ]
      : []),
    {
      ...eachOther('Compare with…', (otherId) => desk.set({ compared: [id, otherId] })),
      disabled: others.length === 0,
    },
    eachOther('Combine into…', (otherId) => void combine(desk, id, otherId)),
  ]
}
