/*
 * Checks where a passage is said to be used and what revising an account leaves behind.
 */
import { expect, test } from 'vitest'
import { makeAccount, makeAnalyticState, makeEpisode } from '../../testing/makeAnalyticState'
import { passageOrigin, reviseNarrativeAccount } from './narrativeAccounts'

const account = (name: string, ...evidenceIds: string[]) =>
  makeAccount(name, { episodes: [makeEpisode({ evidenceIds })] })
/**
 * Ann is archived and still counts as a place where p1 is used, which is why p1 has two origins.
 */
const state = makeAnalyticState({
  method: 'narrative',
  accounts: [{ ...account('Ann', 'p1'), archived: true }, account('Ben', 'p1', 'p2')],
})

test('a passage names each episode that uses it', () => {
  expect(passageOrigin(state, 'p1')).toBe('Leaving in Ann · Leaving in Ben')
  expect(passageOrigin(state, 'p3')).toBe('Marked, not yet in an episode')
})

test('a revised account stays, archived, and its successor names it', () => {
  const { accounts } = reviseNarrativeAccount(state, ['Ben'], account('Cara'))
  // The successor comes last and carries no archived flag, while Ann stays archived as before.
  expect(accounts.map(({ name, archived }) => [name, archived])).toEqual([
    ['Ann', true],
    ['Ben', true],
    ['Cara', undefined],
  ])
  expect(accounts[2]?.priorAccountIds).toEqual(['Ben'])
})
