/*
 * Checks that `combine` neither speaks nor selects when the themes turn out to be archived only as
 * the change is applied, though the desk still showed them in use.
 */
import { expect, test, vi } from 'vitest'
import { makeReflexiveState, makeReflexiveTheme } from '../../../testing/makeReflexiveState'
import type { ThemeDesk } from './ThemeDesk'
import { combine } from './themeActions'

vi.mock('../../frame/api', () => import('../../../testing/api'))

test('nothing is said of combining a theme that was archived just before', async () => {
  const themes = ['home', 'work'].map((id) => makeReflexiveTheme({ id, name: id }))
  const say = vi.fn()
  const select = vi.fn()
  // Hands the change a newer state than the desk knows, and still reports success, so only the
  // unchanged state can keep `combine` silent.
  const act = async (_label: string, change: (state: unknown) => unknown) => {
    change(makeReflexiveState({ themes: themes.map((theme) => ({ ...theme, archived: true })) }))
    return true
  }
  const theme = (id: string) => themes.find((each) => each.id === id)
  const desk = { road: { act, say }, theme, nameOf: String, select }
  await combine(desk as unknown as ThemeDesk, 'home', 'work')
  expect([say, select].map(({ mock }) => mock.calls)).toEqual([[], []])
})
