import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { makeStudy } from '../../testing/makeProject'
import { clearPage, root } from '../../testing/pageRoot'
import { StudioDesk } from './StudioDesk'
import { TextBox } from './table/TextBox'
import { useHeldText } from './useHeldText'
import type { OpenInterview } from './useInterview'

const interview = (id: string) => ({ interview: { id } }) as OpenInterview
const desk = new StudioDesk(makeStudy())
const write = vi.fn(async (_open: OpenInterview, _text: string) => {})

function Box() {
  const { store: _store, ...box } = useHeldText({ desk, key: `${desk.project.id}:new`, write })
  return <TextBox {...box} />
}

test('what is typed as another interview opens belongs to the one in which it was typed', async () => {
  desk.open = interview('ann')
  root.render(<Box />)
  await page.getByRole('textbox').click()
  await userEvent.keyboard('Half a thou')
  desk.open = interview('ben')
  clearPage()
  await expect.poll(() => write.mock.calls).toEqual([[interview('ann'), 'Half a thou']])
})
