import { expect, test, vi } from 'vitest'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { api, onReply } from '../frame/api'
import { layReply } from '../study/layReply'
import { StudioDesk } from './StudioDesk'
import { changeSubthemes, placePet } from './subthemes'

vi.mock('../frame/api', async (importOriginal) => {
  const { answerFromHandlers } = await import('../../testing/answerFromHandlers')
  answerFromHandlers()
  return importOriginal()
})
temporaryDataFolder()
onReply(layReply)

test('of two quick changes to subthemes neither undoes the other', async () => {
  const { id } = await api.project.create({ title: 'Tides', method_type: 'ipa' })
  const desk = new StudioDesk(await api.project.get(id))
  const get = await api.ipa.addGet(id, { name: 'Waiting' })
  const strand = (name: string, pet_names: string[]) => ({
    id: name,
    name,
    divergent: false,
    pet_names,
  })
  const change = (next: Parameters<typeof changeSubthemes>[2]) =>
    desk.change(() => changeSubthemes(id, get.id, next))
  await Promise.all([
    change((all) => [...all, strand('Alone', ['Tea'])]),
    change((all) => [...all, strand('Together', [])]),
    change(placePet('Tea', 'Together')),
  ])
  const { gets } = await api.ipa.list(id)
  expect(gets[0]?.subthemes).toEqual([strand('Alone', []), strand('Together', ['Tea'])])
})
