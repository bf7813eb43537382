/*
 * Reads reasons back out of a memo by the code's name and a colon, and checks what remains without
 * them.
 */
import { expect, test } from 'vitest'
import { memoWithoutReasons, reasonsIn } from './codeReasons'

test('the reasons for a code are lines of the memo, until the code has another name', () => {
  const memo = 'first memo\nGuarded talk: rehearsed\n\n Guarded talk: and slow \nHome: far'
  const [guarded, home] = [{ name: 'Guarded talk' }, { name: 'Home' }]
  expect(reasonsIn(memo, guarded)).toEqual(['rehearsed', 'and slow'])
  expect(memoWithoutReasons(memo, [guarded, home])).toBe('first memo')
  // No line opens with "Care: ", so just Home's goes; blank lines and outer blanks go too.
  expect(memoWithoutReasons(memo, [{ name: 'Care' }, home])).toBe(
    'first memo\nGuarded talk: rehearsed\nGuarded talk: and slow',
  )
})
