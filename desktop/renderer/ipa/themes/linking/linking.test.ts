/*
 * Runs changes of links through a desk and reads the outcome back from the api, so that what is
 * stored counts and not just what is answered. A new project with one interview, and a desk of its
 * own, precede each test; `queue` reads the shared `id` as it is called, and so belongs inside a
 * test. The last test works on plain data, and takes a drag through text and back.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { CaseArrangement } from '../../../../shared/ipa/caseArrangements'
import { addInterview } from '../../../../testing/addInterview'
import { makeDocument } from '../../../../testing/makeTurn'
import { temporaryDataFolder } from '../../../../testing/temporaryDataFolder'
import { api, onReply } from '../../../frame/api'
import { dropInterview } from '../../../frame/saving/unsavedWork'
import { layReply } from '../../../study/layReply'
import { StudioDesk } from '../../StudioDesk'
import { arrangementKey, arrangementSaves } from './arrangementSaves'
import { createPet, moveStatements } from './changeLinks'
import { movesInto, readStatementDrag, statementDrag } from './statementDrag'

// Vitest lifts this above the imports, so the helper is imported inside. It has to run before the
// real module is loaded, which is then passed on as it is.
vi.mock('../../../frame/api', async (importOriginal) => {
  const { answerFromHandlers } = await import('../../../../testing/answerFromHandlers')
  answerFromHandlers()
  return importOriginal()
})
temporaryDataFolder()
onReply(layReply)

/**
 * The key while the turn keeps the statement. Once linked, the statement goes by the id of its
 * extract.
 */
const OWN = 'segment:turn-1'
let desk: StudioDesk
let id: string

beforeEach(async () => {
  id = (await api.project.create({ title: 'Tides', method_type: 'ipa' })).id
  const said = { text: 'The tea went cold.', experiential_statement: 'Is left.' }
  addInterview(id, 'Ann', makeDocument(said))
  desk = new StudioDesk(await api.project.get(id))
})

const arrange = (keys: string[], reasons = {}): CaseArrangement => ({
  ...{ id: 'first', transcript_id: 'Ann', name: '', set_aside: [], reasons, updated_at: '' },
  groups: [{ id: 'one', name: '', statement_keys: keys }],
})
/**
 * Only leaves it waiting: the next change of links stores it first.
 */
const queue = (arrangement: CaseArrangement) =>
  arrangementSaves.queue(arrangementKey(id, arrangement), { projectId: id, arrangement })

test('an arrangement that waits keeps a statement whose key changes as it joins a theme', async () => {
  queue(arrange([OWN]))
  // Both start at once, yet run one after the other. The first stores what waits under the old key
  // and only then links the statement, which was seen in no theme.
  const [first, second] = await Promise.all([
    createPet(desk, 'Ann', 'Waiting', { [OWN]: '' }),
    createPet(desk, 'Ann', 'Again', {}),
  ])
  expect([first.name, second.name]).toEqual(['Waiting', 'Again'])
  const [extract] = await api.annotations.list(id)
  const [stored] = await api.ipaWorkspace.list(id, 'Ann')
  expect(extract).toMatchObject({ pet: 'Waiting', note_text: 'Is left.' })
  expect(stored?.groups[0]?.statement_keys).toEqual([extract?.id])
})

test('no link is changed while an arrangement can’t be saved, until its interview is deleted', async () => {
  await api.ipa.addPet(id, { name: 'Waiting', transcript_id: 'Ann' })
  // The same key twice is refused on saving. That fails the move before anything is sent, hence no
  // annotation below.
  queue(arrange([OWN, OWN]))
  const move = () => moveStatements(desk, 'Ann', [{ key: OWN, from: '', to: 'Waiting' }])
  await expect(move()).rejects.toThrow('A statement can only occupy one place')
  expect(await api.annotations.list(id)).toEqual([])
  dropInterview(id, 'Ann')
  expect(await move()).toMatchObject([{ from: '', to: 'Waiting' }])
})

// Both moves name the old key. By the turn of the second, `keysNow` leads from it to the key that
// the first one answered, and a single extract ends up in Tea.
test('a statement that its turn kept can be moved on while it is being moved', async () => {
  for (const name of ['Waiting', 'Tea']) await api.ipa.addPet(id, { name, transcript_id: 'Ann' })
  await Promise.all([
    moveStatements(desk, 'Ann', [{ key: OWN, from: '', to: 'Waiting' }]),
    moveStatements(desk, 'Ann', [{ key: OWN, from: 'Waiting', to: 'Tea' }]),
  ])
  expect(await api.annotations.list(id)).toMatchObject([{ pet: 'Tea', note_text: 'Is left.' }])
})

test('statements are dropped only where and as they were seen', () => {
  const statements = [
    { key: 'a', pet: '' },
    { key: 'b', pet: 'Tea' },
  ]
  // Follows the order of the keys and passes over the unknown one: b from Tea, then a from no
  // theme.
  const drag = statementDrag('tides', 'Ann', statements, ['b', 'a', 'gone'])
  const read = (text: string, transcript = 'Ann', now = statements) =>
    readStatementDrag(text, 'tides', transcript, now)
  const text = JSON.stringify(drag)
  expect(read(text)).toEqual(drag)
  expect(movesInto(drag, { name: 'Tea', transcript_id: 'Ann' })).toEqual([
    { key: 'a', from: '', to: 'Tea' },
  ])
  expect(movesInto(drag, { name: 'Tea', transcript_id: 'Bo' })).toEqual([])
  // Four entries with two distinct keys, so the sizes differ and the whole drag is refused.
  const twice = JSON.stringify({ ...drag, statements: [...drag.statements, ...drag.statements] })
  const refused = [
    read('{'),
    read(text, 'Bo'),
    read(text, 'Ann', [{ key: 'a', pet: 'Sea' }]),
    read(JSON.stringify({ ...drag, statements: [] })),
    read(twice),
  ]
  expect(refused).toEqual(refused.map(() => undefined))
})
