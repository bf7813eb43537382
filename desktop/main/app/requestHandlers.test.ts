import { expect, test } from 'vitest'
import { notBuilt } from '../requests/notBuilt'
import { routes } from './requestHandlers'

/** Operations that nobody has built yet, group by group. This list only ever gets shorter. */
const MISSING = `
paper source savePdf print map`
  .trim()
  .split('\n')
  .map((line) => line.split(' '))
  .flatMap(([group, ...names]) => names.map((name) => `${group}.${name}`))

test('every operation has a handler, but for those known to be missing', () => {
  const missing = [...routes].filter(([, { handler }]) => handler === notBuilt)
  expect(missing.map(([name]) => name)).toEqual(MISSING)
})
