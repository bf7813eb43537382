import { expect, test } from 'vitest'
import { exactCode, type RankingOptions, rankCodes } from './rankCodes'

const codes = ['Belonging', 'Longing for home', 'Home life', 'Home  life', 'apple', 'Banana'].map(
  (name) => ({ id: name, name }),
)
const rank = (query: string, options?: RankingOptions) =>
  rankCodes(codes, query, options).map(({ code, score }) => `${code.name} ${score}`)

const typed: [query: string, offered: string[]][] = [
  ['ho', ['Home  life 800', 'Home life 800', 'Longing for home 600']],
  ['lo ho', ['Longing for home 400']],
  [' HOME   Life ', ['Home  life 1000', 'Home life 1000']],
  ['nging', ['Belonging 200', 'Longing for home 200']],
  ['tea', []],
]
test.each(typed)('typing "%s" offers codes, the best first', (query, offered) => {
  expect(rank(query)).toEqual(offered)
})

test('what was typed is found in the name, unless the name is written otherwise', () => {
  const matches = rankCodes(codes, 'home life').map(({ match }) => match)
  expect(matches).toEqual([undefined, { start: 0, end: 9 }])
})

test('codes used lately and in this interview come first', () => {
  const recency = new Map([
    ['apple', 400],
    ['Banana', 500],
    ['Belonging', 400],
    ['Home life', 100],
  ])
  const options = { recency, inSource: new Set(['Banana']), exclude: new Set(['Home  life']) }
  expect(rank('', options)).toEqual([
    'Banana 700',
    'apple 520',
    'Belonging 520',
    'Home life 360',
    'Longing for home 0',
  ])
  expect(rank('b', options)).toEqual(['Banana 880', 'Belonging 852'])
})

test('a typed text names a code in any case, and a blank one names none', () => {
  expect(exactCode(codes, ' home life')?.id).toBe('Home life')
  expect(exactCode(codes, ' ')).toBeUndefined()
})
