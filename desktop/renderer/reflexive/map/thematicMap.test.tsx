/*
 * Drives the map in a browser through its accessible names and reads the outcome back from the
 * state of the studio. Every test starts afresh in map view, with Rent and Moving in Home, nothing
 * in Work, and Hours in no theme.
 */
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { ReflexiveState } from '../../../shared/reflexive/reflexiveState'
import { makeReflexiveTheme } from '../../../testing/makeReflexiveState'
import { openReflexiveStudio } from '../../../testing/openReflexiveStudio'

/**
 * Set anew before each test; calling it again gives the state to compare at that moment, which is
 * why the checks poll.
 */
let file: () => ReflexiveState

/** "Home: Rent, Moving; Work: ". */
const sorted = () =>
  file()
    .themes.map(({ name, codeIds }) => `${name}: ${codeIds.join(', ')}`)
    .join('; ')

beforeEach(async () => {
  file = openReflexiveStudio('themes', {
    themes: [
      makeReflexiveTheme({ id: 'home', name: 'Home', codeIds: ['Rent', 'Moving'] }),
      makeReflexiveTheme({ id: 'work', name: 'Work' }),
    ],
    codes: ['Rent', 'Moving', 'Hours'],
  })
  await page.getByRole('switch', { name: 'Map view' }).click()
})

const node = (name: string) =>
  page.getByRole('application').getByRole('button', { name, exact: true })

test('a code moves from theme to theme, is kept in both with Alt, and is taken out of all', async () => {
  await userEvent.dragAndDrop(node('Code: Rent'), node('Theme: Work'))
  await expect.poll(sorted).toBe('Home: Moving; Work: Rent')
  // The theme that received the code also unfolds, so Rent can be dragged out of it next.
  await expect.element(node('Theme: Work')).toHaveAttribute('aria-expanded', 'true')

  // Alt has to stay down for the whole drag, since that makes it a copy and not a move.
  await userEvent.keyboard('{Alt>}')
  await userEvent.dragAndDrop(node('Code: Rent'), node('Theme: Home'))
  await userEvent.keyboard('{/Alt}')
  await expect.poll(sorted).toBe('Home: Moving, Rent; Work: Rent')

  // A code in two themes is named with both, and names are matched exactly, so the plain "Code:
  // Rent" would find nothing here.
  await userEvent.dragAndDrop(
    node('Code: Rent, in Home and Work'),
    node('Not yet in a theme: 1 code'),
  )
  await expect.poll(sorted).toBe('Home: Moving; Work: ')
})

test('a theme put onto another one becomes part of it when that is meant', async () => {
  await userEvent.dragAndDrop(node('Theme: Work'), node('Theme: Home'))
  // Dropping one theme on another only opens a menu; the parent is set by the choice made in it.
  await page.getByRole('menuitem', { name: 'Make it part of “Home”' }).click()
  await expect.poll(() => file().themes[1]?.parentId).toBe('home')
})

test('a press folds the codes of the theme in hand away, and another one shows them', async () => {
  // Home shows its codes before anything is pressed, so the first press folds them.
  await expect.element(node('Code: Rent')).toBeVisible()
  await node('Theme: Home').click()
  await expect.element(node('Code: Rent')).not.toBeInTheDocument()
  await node('Theme: Home').click()
  await expect.element(node('Code: Rent')).toBeVisible()
})
