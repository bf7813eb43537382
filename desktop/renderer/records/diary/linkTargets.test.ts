/*
 * Checks that a link by an earlier name follows its code: 'Sea' leads to Water, but 'Tide' leads
 * to the code called that now, as current names are tried first.
 */
import { expect, test } from 'vitest'
import { linkTargets, targetOf } from './linkTargets'

test('a link finds its code by an earlier name, unless another code has that name now', () => {
  const codes = [
    { id: 'sea', name: 'Water', previous_names: ['Sea', 'Tide'] },
    { id: 'moon', name: 'Tide' },
  ]
  const targets = linkTargets('study', { codes, pets: [], gets: [], themes: [], annotations: [] })
  const find = (ref: string) => targetOf(targets, { kind: 'code', ref })?.label
  expect(['Sea', 'Tide', 'Sand'].map(find)).toEqual(['Code: Water', 'Code: Tide', undefined])
})
