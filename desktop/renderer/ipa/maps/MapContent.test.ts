/*
 * Tries the lookups behind the map panel on one interview whose two statements sit in two themes
 * that share a group theme. The table goes through what may be selected and lists the statements
 * isInPanel then accepts; the last test has keyNow find a record whose id differs from the
 * statement's key.
 */
import { expect, test } from 'vitest'
import type { CaseStatement } from '../../../shared/ipa/caseStatements'
import type { GroupTheme } from '../../../shared/ipa/ipaThemes'
import { makePersonalTheme } from '../../../testing/makePersonalTheme'
import { GROUP_IDS, isInPanel, itemsOnMap, keyNow } from './MapContent'

const statement = (key: string, line: number, pet: string): CaseStatement => ({
  ...{ key, line, pet, segment_id: key, text: key, quote: '', color: '' },
})
const pets = ['Tide', 'Salt'].map((id) =>
  makePersonalTheme(id, { transcript_id: 'ann', get: 'Sea' }),
)
const statements = [statement('late', 9, 'Tide'), statement('early', 2, 'Salt')]
const cases = [{ id: 'ann', participant: 'Ann', audioId: 'tape', statements, pets }]
const gets = [{ id: 'sea', name: 'Sea' } as GroupTheme]
const items = itemsOnMap({ cases, pets, gets }, GROUP_IDS)

test.each([
  ['itself', 'es:ann:late', ['late']],
  ['its theme', 'pet:Tide', ['late']],
  ['a group theme, for the first of each participant', 'get:sea', ['early']],
  ['a participant', 'case:ann', []],
  ['all themes', '', []],
])('the panel lets a statement be heard while it tells of %s', (_, selected, heard) => {
  const inPanel = statements.filter(({ key }) => isInPanel(items, selected, `es:ann:${key}`))
  expect(inPanel.map(({ key }) => key)).toEqual(heard)
})

test('a statement of a turn that ends in a blank is found again by its new record', () => {
  const own = { ...statement('segment:1', 1, ''), segment_id: '1', text: 'Waits', quote: 'Yes. ' }
  const record = { id: 'new', segment_id: '1', note_text: 'Waits', quote: 'Yes.' }
  // The first record has the same turn and quotation but another note, so it is passed over.
  expect(keyNow(own, [{ ...record, id: 'another', note_text: 'Hopes' }, record])).toBe('new')
})
