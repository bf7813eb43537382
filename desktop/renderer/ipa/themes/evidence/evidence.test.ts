/*
 * Checks how a group theme is traced to its turns and which places on the map step back. The first
 * test sends a small set of annotations and one interview through openTheme, branchesOf and
 * otherThemes. The second needs no fixtures: stepsBack only compares names and keys.
 */
import { expect, test } from 'vitest'
import { makeAnnotation } from '../../../../testing/makeAnnotation'
import { makePersonalTheme } from '../../../../testing/makePersonalTheme'
import { makeDocument } from '../../../../testing/makeTurn'
import { openTheme } from '../openTheme'
import { branchesOf, otherThemes, statementsOfTurn } from './evidence'
import { stepsBack, type Traced } from './traced'

const said = { transcript_id: 'ann', note_kind: 'experiential' } as const
/**
 * Tea and Sea share turn-2, but only Tea belongs to Weather. Rain names Weather in its passage and
 * has no record among the pets.
 */
const annotations = [
  makeAnnotation({ ...said, id: 'a', pet: 'Tea', segment_id: 'turn-2', note_text: 'Waits.' }),
  makeAnnotation({ ...said, id: 'b', pet: 'Sea', segment_id: 'turn-2', note_text: 'Drifts.' }),
  makeAnnotation({ ...said, id: 'c', pet: 'Rain', get: 'Weather', segment_id: 'turn-1' }),
]
/**
 * "Gives up." matches no annotation's note, so only the turn holds it. "Soaked." sits on Rain's
 * turn and must stay out, as Rain is no member.
 */
const texts = {
  ann: makeDocument(
    { text: 'Put in above, since the extracts were saved.', experiential_statement: 'Soaked.' },
    { text: 'The tea went cold.', experiential_statement: 'Waits.\nDrifts.\nGives up.' },
  ),
}
const pet = (name: string) =>
  makePersonalTheme(name, { get: 'Weather', transcript_id: 'ann', participant_pseudonym: 'Ann' })
const ipa = { pets: [pet('Tea'), pet('Gone quiet')], gets: [] }

test('traces a group theme to its turns as they stand now', () => {
  const theme = openTheme({ kind: 'get', name: 'Weather' }, ipa, annotations, [])
  const branches = branchesOf(theme, annotations, texts)
  const shown = branches.map(({ petName, turns }) => [
    petName,
    ...turns.map((turn) => [turn.line, ...statementsOfTurn(turn).map(({ text }) => text)]),
  ])
  // What a turn keeps by itself shows with the members alone, and never twice.
  expect(shown).toEqual([['Gone quiet'], ['Rain', [1]], ['Tea', [2, 'Waits.', 'Gives up.']]])
  // Index 2 is Tea, by the order that was just asserted.
  const [turn] = branches[2]?.turns ?? []
  expect(turn && otherThemes(annotations, texts)('Tea', turn)).toEqual(['Sea'])
})

test('lets everything but the traced chain step back', () => {
  const [petName, turnKey, passageId] = ['Tea', '1', 'a']
  // A place that names no turn or passage can't differ on it, so the theme above a traced turn
  // stays. "notes" counts as a passage id of its own and so steps back from "a".
  const cases: [traced: Traced, place: Traced, stepsBack: boolean][] = [
    [{ petName }, { petName: 'Sea' }, true],
    [{ petName }, { petName, turnKey, passageId }, false],
    [{ petName, turnKey }, { petName }, false],
    [{ petName, turnKey }, { petName, turnKey: '2' }, true],
    [{ petName, turnKey }, { petName, turnKey, passageId: 'notes' }, false],
    [{ petName, turnKey, passageId }, { petName, turnKey }, false],
    [{ petName, turnKey, passageId }, { petName, turnKey, passageId: 'notes' }, true],
  ]
  // The table lists the traced place first, but stepsBack takes it second.
  for (const [traced, place, expected] of cases) expect(stepsBack(place, traced)).toBe(expected)
})
