import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import type { GroupTheme, IpaStore } from '../../../../shared/ipa/ipaThemes'
import { api } from '../../../../testing/api'
import { makeStudy } from '../../../../testing/makeProject'
import { root } from '../../../../testing/pageRoot'
import { flushProject } from '../../../frame/saving/unsavedWork'
import { stored } from '../../../study/stored'
import { useIpaThemes } from '../../../study/useStored'
import { StudioDesk } from '../../StudioDesk'
import { GroupMemo } from './GroupMemo'

const desk = new StudioDesk(makeStudy())
const projectId = desk.project.id
let get: GroupTheme = {
  ...{ id: 'home', name: 'Home', memo: 'Old.', created_at: '', updated_at: '' },
  ...{ convergence_notes: '', divergence_notes: '' },
}

const nextFrame = () => new Promise(requestAnimationFrame)

function Shown() {
  const [first] = useIpaThemes(projectId).value?.gets ?? []
  return first && <GroupMemo desk={desk} get={first} />
}

test('what is written stands, also when the themes are read again before it is stored', async () => {
  api.ipa.list.mockImplementation(async () => ({ pets: [], gets: [get] }))
  api.ipa.updateGet.mockImplementation(async (_project, _id, patch) => {
    get = { ...get, ...patch }
    return get
  })
  root.render(<Shown />)
  const memo = page.getByRole('textbox', { name: 'Group memo: Home' })
  await expect.element(memo).toHaveValue('Old.')

  const older: IpaStore = { pets: [], gets: [get] }
  let answer = (_older: IpaStore) => {}
  api.ipa.list.mockImplementationOnce(
    () =>
      new Promise((resolve) => {
        answer = resolve
      }),
  )
  stored.ipaThemes.expire()
  await memo.fill('New.')
  await flushProject(projectId)
  await nextFrame()
  await nextFrame()
  expect(memo.element()).toHaveValue('New.')
  answer(older)
  await stored.ipaThemes.latest(projectId)
  await expect.element(memo).toHaveValue('New.')
})
