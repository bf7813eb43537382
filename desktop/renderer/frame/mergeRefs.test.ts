/*
 * Calls merged refs by hand, with a string in place of an element, to check what each kind of ref
 * is told on attaching and on release.
 */
import { expect, test } from 'vitest'
import { mergeRefs } from './mergeRefs'

test('both handles get the element, and both let go of it', () => {
  const holder = { current: null as string | null }
  const told: (string | null)[] = []
  const release = mergeRefs<string>(holder, (element) => void told.push(element))('field')
  expect([holder.current, told]).toEqual(['field', ['field']])
  release?.()
  expect([holder.current, told]).toEqual([null, ['field', null]])
})

test('a handle that tidies up after itself is left to do so', () => {
  const told: string[] = []
  const tidy = (element: string | null) => {
    told.push(`took ${element}`)
    return () => void told.push('tidied up')
  }
  mergeRefs<string>(undefined, tidy)('field')?.()
  // A second call with null would have added 'took null' here.
  expect(told).toEqual(['took field', 'tidied up'])
})
