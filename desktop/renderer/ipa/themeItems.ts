import type { Annotation } from '../../shared/coding/annotations'
import type { PersonalTheme } from '../../shared/ipa/ipaThemes'
import type { ActionMenuItem } from '../frame/menus/ActionMenu'
import type { StudioDesk } from './StudioDesk'
import { linkStatement, newThemeFor } from './themeLinks'

// What menus offer for the personal theme of a statement, in the table and on the reading page.

type Pets = readonly PersonalTheme[]

const link = (desk: StudioDesk, statement: Annotation, { id, name }: PersonalTheme) => ({
  id,
  label: name,
  select: () => void linkStatement(desk, statement, name),
})

const newTheme = (desk: StudioDesk, statement: Annotation): ActionMenuItem => ({
  id: 'new',
  label: 'New personal theme…',
  select: () => void (desk.open && newThemeFor(desk, desk.open, statement)),
})

export const openTheme = (desk: StudioDesk, name: string): ActionMenuItem => ({
  id: 'open',
  label: 'Open personal theme',
  detail: name,
  select: () => desk.select({ kind: 'pet', id: name }),
})

/** For the menu of a statement: all themes, with the one that it has. `kept` says what stays when it leaves that. */
export function themeOfStatement(
  desk: StudioDesk,
  statement: Annotation,
  pets: Pets,
  kept: string,
): ActionMenuItem {
  const { pet } = statement
  const unlink = {
    id: 'unlink',
    label: 'Remove personal theme link',
    detail: kept,
    select: () => void linkStatement(desk, statement, ''),
  }
  return {
    id: 'pet',
    label: pet ? 'Change personal theme' : 'Add to a personal theme',
    detail: pet || undefined,
    children: [
      ...pets.map((theme) => ({
        ...link(desk, statement, theme),
        ...(theme.name === pet && { disabled: true, detail: 'Current personal theme' }),
      })),
      newTheme(desk, statement),
      ...(pet ? [unlink] : []),
    ],
  }
}

/** For the tag of the theme that a statement has; without one, the themes that it can have. */
export function themeTagItems(
  desk: StudioDesk,
  statement: Annotation,
  pets: Pets,
  kept: string,
): ActionMenuItem[] {
  const { pet } = statement
  const others = [
    ...pets.filter(({ name }) => name !== pet).map((theme) => link(desk, statement, theme)),
    newTheme(desk, statement),
  ]
  if (!pet) return others
  return [
    openTheme(desk, pet),
    { id: 'change', label: 'Change personal theme', children: others },
    {
      id: 'remove',
      label: 'Remove from this theme',
      detail: kept,
      select: () => void linkStatement(desk, statement, ''),
    },
  ]
}
