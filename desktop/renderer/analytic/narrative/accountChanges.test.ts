import { expect, test } from 'vitest'
import { makeAccount, makeAnalyticState, makeEpisode } from '../../../testing/makeAnalyticState'
import { moveEpisode, revisedAccount } from './accountChanges'

const episodes = ['A', 'B', 'C', 'D'].map((id) => makeEpisode({ id }))
const state = makeAnalyticState({ accounts: [makeAccount('Ann', { episodes })] })
const order = ({ accounts }: typeof state) => accounts[0]?.episodes.map(({ id }) => id).join('')

const moves: [rule: string, episode: string, to: number, order: string][] = [
  ['takes the place of the one it is dropped on, later', 'A', 2, 'BCAD'],
  ['takes the place of the one it is dropped on, earlier', 'D', 1, 'ADBC'],
  ['stays where it is', 'A', 0, 'ABCD'],
  ['never leaves the list', 'D', 4, 'ABCD'],
  ['has gone meanwhile', 'E', 1, 'ABCD'],
]
for (const [rule, episode, to, expected] of moves) {
  test(`an episode that moves ${rule}`, () => {
    expect(order(moveEpisode('Ann', episode, to)(state))).toBe(expected)
  })
}

test('a revision of two accounts joins their interviews and links, and is to be written anew', () => {
  const first = makeAccount('Ann', {
    transcriptIds: ['i1'],
    voice: 'Quick',
    episodes: [makeEpisode({ id: 'A', name: 'Leaving', when: 'Then', evidenceIds: ['p1'] })],
  })
  const second = makeAccount('Ben', {
    transcriptIds: ['i2', 'i1'],
    episodes: [makeEpisode({ id: 'B', name: 'Home', evidenceIds: ['p2', 'p3'] })],
  })
  const revised = revisedAccount('Both', [first, second])
  expect(revised).toMatchObject({ name: 'Both', transcriptIds: ['i1', 'i2'], voice: '' })
  expect(revised.episodes.map(({ name, when, evidenceIds }) => [name, when, evidenceIds])).toEqual([
    ['Leaving', '', ['p1']],
    ['Home', '', ['p2', 'p3']],
  ])
  expect(revised.episodes.map(({ id }) => id)).not.toContain('A')
})
