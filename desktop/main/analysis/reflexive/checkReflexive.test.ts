import { expect, test } from 'vitest'
import {
  EMPTY_REFLEXIVE_ORIENTATION,
  type ReflexiveTheme,
} from '../../../shared/reflexive/reflexiveState'
import type { FamiliarisationNote } from '../../../shared/studio/methodWorkspace'
import { makeReflexiveState, makeReflexiveTheme } from '../../../testing/makeReflexiveState'
import { checkReflexive } from './checkReflexive'

const theme = (fields: object) => ({ themes: [makeReflexiveTheme(fields)] })
const pair = (first: Partial<ReflexiveTheme>, second: Partial<ReflexiveTheme>) => ({
  themes: [
    { id: 'first', ...first },
    { id: 'second', ...second },
  ].map(makeReflexiveTheme),
})
const note = (fields: object) => ({
  familiarisation: { dataset: { text: '', observations: [{ id: 'note', text: '', ...fields }] } },
})
const anchor = { segmentId: '', quote: 'tide', start: 4, end: 8 }
const decisions = (count: number, fields = {}) =>
  theme({
    decisions: Array.from({ length: count }, (_, index) => ({
      id: `${index}`,
      at: '',
      text: '',
      kind: 'split',
      ...fields,
    })),
  })
const layout = (spacing: unknown, positions: unknown = {}) => ({ layout: { spacing, positions } })
const reserved = (value: unknown) => JSON.parse(`{"__proto__": ${JSON.stringify(value)}}`)

const UNREADABLE = 'The theme workspace could not be read. Its saved file has been kept.'
const PARENT = 'Choose another existing theme as the parent.'
const CIRCULAR = 'Subthemes cannot contain a circular relationship.'
const INVALID = 'A theme contains invalid fields.'
const REVIEW = 'The theme review contains invalid fields.'
const DECISION = 'An analytic decision note is invalid.'
const ANCHOR = 'A familiarisation source anchor is invalid.'
const POSITIONS = 'The map positions could not be saved.'

const refused: [fault: string, state: object, refusal: string][] = [
  ['another version', { version: 2 }, UNREADABLE],
  ['2001 themes', { themes: Array(2001).fill({}) }, UNREADABLE],
  [
    'a question without an answer',
    { orientation: { tools: '' } },
    'The analytic orientation contains invalid fields.',
  ],
  [
    'codes set aside that are no texts',
    { archivedCodeIds: [1] },
    'The archived codes could not be read.',
  ],
  [
    'a journal under a reserved name',
    { familiarisation: reserved({}) },
    'The familiarisation journal could not be read.',
  ],
  [
    'a journal without notes',
    { familiarisation: { dataset: { text: '' } } },
    'A familiarisation journal is invalid.',
  ],
  ['a note without an id', note({ id: '' }), 'A familiarisation note is invalid.'],
  ['a note on no words', note({ ...anchor, end: 4 }), ANCHOR],
  ['a note without its words', note({ segmentId: 'turn' }), ANCHOR],
  ['two themes with one id', pair({ id: 'first' }, { id: 'first' }), INVALID],
  ['an unknown status', theme({ status: 'done' }), INVALID],
  [
    'an included theme without a name',
    theme({ status: 'included', name: ' ' }),
    'Give this theme a name before including it in findings.',
  ],
  ['a commentary that is no text', theme({ commentary: { quote: 1 } }), REVIEW],
  ['an empty field instead of none', theme({ scope: null }), REVIEW],
  [
    'linked passages that are no list',
    theme({ linkedEvidenceIds: {} }),
    'A linked passage is invalid.',
  ],
  [
    'a passage note under a reserved name',
    theme({ evidenceNotes: reserved('') }),
    'A passage review note is invalid.',
  ],
  [
    'a quotation between two places',
    theme({ quotationPositions: { quote: 0.5 } }),
    'A quotation position is invalid.',
  ],
  ['501 decisions', decisions(501), DECISION],
  ['an unknown decision', decisions(1, { kind: 'merge' }), DECISION],
  ['a theme in itself', theme({ parentId: 'theme' }), PARENT],
  ['a theme in one that is gone', pair({ parentId: 'second' }, { parentId: 'gone' }), PARENT],
  ['two themes in each other', pair({ parentId: 'second' }, { parentId: 'first' }), CIRCULAR],
  [
    'a theme related to itself',
    theme({ relations: [{ targetId: 'theme', label: '' }] }),
    'Choose another existing theme for the relationship.',
  ],
  ['no map', { layout: undefined }, POSITIONS],
  ['too much space', layout(100.5), POSITIONS],
  [
    'a place off the map',
    layout(40, { theme: { x: 0, y: 20_000.5 } }),
    'The map contains an invalid position.',
  ],
  [
    'a fault in a theme before one in the map',
    { ...theme({ name: 1 }), layout: undefined },
    INVALID,
  ],
]

test.each(refused)('%s is refused', (_fault, state, refusal) => {
  expect(() => checkReflexive({ ...makeReflexiveState(), ...state })).toThrow(refusal)
})

test('everything that is allowed passes', () => {
  const observations: FamiliarisationNote[] = [
    { id: 'a', text: '', ...anchor },
    { id: 'b', text: '' },
  ]
  const state = {
    ...makeReflexiveState({
      orientation: { ...EMPTY_REFLEXIVE_ORIENTATION, further: 'text' },
      familiarisation: { Ann: { text: '', observations } },
      layout: { spacing: 100, positions: { 'code:sea': { x: -20_000, y: 20_000 } } },
    }),
    ...decisions(500, { subject: '', unknown: true }),
    unknown: true,
  }
  expect(() => checkReflexive(state)).not.toThrow()
  expect(() =>
    checkReflexive({ ...state, ...pair({ parentId: '' }, { parentId: 'first' }) }),
  ).not.toThrow()
})
