/*
 * Types into real text boxes tied to held texts, and checks what reaches `write` and for which
 * interview. Both tests share one desk and one mock, so the second clears the calls of the first.
 */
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

// The interview is taken at each keystroke, not at saving. Ben is open by the time the box goes
// and its text is flushed, but the write still gets Ann.
test('what is typed as another interview opens belongs to the one in which it was typed', async () => {
  desk.open = interview('ann')
  root.render(<Box />)
  await page.getByRole('textbox').click()
  await userEvent.keyboard('Half a thou')
  desk.open = interview('ben')
  await clearPage()
  await expect.poll(() => write.mock.calls).toEqual([[interview('ann'), 'Half a thou']])
})

function Row() {
  const { store: _store, ...box } = useHeldText({
    ...{ desk, key: `${desk.project.id}:statement`, write },
    ...{ stored: 'Waits alone', canRestore: true },
  })
  return (
    <table>
      <tbody>
        <tr>
          <td>
            <TextBox {...box} />
          </td>
          <td tabIndex={-1} data-find-text="turn">
            The tea went cold.
          </td>
        </tr>
      </tbody>
    </table>
  )
}

// Escape drops the held text before the focus moves, so the blur that follows finds nothing
// waiting and stores nothing. The cell needs its `tabIndex` to take the focus.
test('Escape puts back what is stored, and leads out of the box to the words of its turn', async () => {
  write.mockClear()
  root.render(<Row />)
  const box = page.getByRole('textbox')
  await box.click()
  await userEvent.keyboard(' again{Escape}')
  await expect.element(box).toHaveValue('Waits alone')
  expect(document.activeElement?.textContent).toBe('The tea went cold.')
  expect(write).not.toHaveBeenCalled()
})
