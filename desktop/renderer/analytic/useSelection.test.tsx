import { MemoryRouter } from 'react-router'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { makeAccount, makeAnalyticState } from '../../testing/makeAnalyticState'
import { makeStudy } from '../../testing/makeProject'
import { root } from '../../testing/pageRoot'
import { WorkspaceController } from '../studio/WorkspaceController'
import { addAccount } from './narrative/accountChanges'
import { useSelection } from './useSelection'

const study = makeStudy({ method_type: 'narrative' })

function openWorkspace() {
  const state = makeAnalyticState({ method: 'narrative', accounts: [makeAccount('Home')] })
  return new WorkspaceController(
    {
      ...{ defaultLabel: 'Write', arrangeLabel: 'Arrange', exportRefusal: '' },
      read: async () => state,
      save: async (_project, _expected, written) => written,
    },
    study.id,
    state,
  )
}

function InHand({ controller }: { controller: ReturnType<typeof openWorkspace> }) {
  const { selected, select } = useSelection(study, controller, { stage: 'organise', caseId: '' })
  return (
    <button type="button" onClick={() => select('Away')}>
      {selected}
    </button>
  )
}

const open = (controller: ReturnType<typeof openWorkspace>, address = '/') =>
  root.render(
    <MemoryRouter initialEntries={[address]}>
      <InHand controller={controller} />
    </MemoryRouter>,
  )

test('when what is in hand is undone, the first one that is left takes its place', async () => {
  const controller = openWorkspace()
  controller.edit(addAccount(makeAccount('Away')))
  open(controller)
  const inHand = page.getByRole('button')
  await expect.element(inHand).toHaveTextContent('Home')
  await inHand.click()
  await expect.element(inHand).toHaveTextContent('Away')
  controller.edit((state) => ({ ...state, accounts: [makeAccount('Home')] }))
  await expect.element(inHand).toHaveTextContent('Home')
})

test('an account that the address names is in hand, also an archived one', async () => {
  const controller = openWorkspace()
  controller.edit(addAccount(makeAccount('Left', { archived: true })))
  open(controller, '/?account=Left')
  await expect.element(page.getByRole('button')).toHaveTextContent('Left')
})
