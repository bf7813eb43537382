import { expect, test } from 'vitest'
import { standIn } from '../../../testing/standIn'
import { openPath, revealPath } from './openPath'

test('a file that nothing can open is a problem in words', async () => {
  const given = standIn('xdg-open', '', 3)
  expect(await openPath('/study/Anna & co.pdf', 'linux')).toMatch(/^No application/)
  expect(given()).toEqual(['/study/Anna & co.pdf'])
  standIn('xdg-open')
  expect(await openPath('/study/Anna & co.pdf', 'linux')).toBe('')
})

test('an item is shown selected, or its folder where the file manager can’t select', async () => {
  const opened = standIn('xdg-open')
  const selected = standIn('gdbus')
  await revealPath("/study/Anna's, first.pdf", 'linux')
  expect(selected()?.at(-2)).toBe(`['file:///study/Anna%27s,%20first.pdf']`)
  expect(opened()).toBeUndefined()
  standIn('gdbus', '', 1)
  await revealPath("/study/Anna's, first.pdf", 'linux')
  await expect.poll(() => opened()).toEqual(['/study'])
})
