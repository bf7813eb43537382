/*
 * Opens the cover picker before each test and checks what it shows against what it sends to the
 * mocked api. Covers are saved on the press, labels on Enter or when the field is left. The dialog
 * host is drawn too, because a failed label save must still be reported when the panel is gone.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { api } from '../../../testing/api'
import { root } from '../../../testing/pageRoot'
import '../../frame/base.css'
import { ConfirmHost } from '../../frame/dialogs/ConfirmHost'
import { CoverPopover } from './CoverPopover'

const { project } = api

const changed = vi.fn()

beforeEach(async () => {
  project.setCover.mockResolvedValue({ ok: true })
  project.setCoverLabel.mockResolvedValue({ ok: true })
  root.render(
    <>
      <CoverPopover
        projectId="tea"
        title="Tea"
        current="cover-living"
        derived="sea/dots"
        label="Fieldwork"
        ribbon={false}
        onChanged={changed}
      />
      <ConfirmHost />
    </>,
  )
  // The button helper is declared further down, which works because this hook runs only after the
  // whole module has been evaluated.
  await button('Change cover for Tea').click()
})

const button = (name: string) => page.getByRole('button', { name, exact: true })
const pressed = () => page.getByRole('button', { pressed: true }).elements()
/**
 * The names of the pressed swatches in page order, cloth before print.
 */
const worn = () => pressed().map((swatch) => swatch.getAttribute('aria-label'))
const label = page.getByLabelText('Label', { exact: true })

test('each choice shows and is saved at once, and one that is refused goes back', async () => {
  expect(worn()).toEqual(['Sage', 'Gingham'])
  await button('Plum').click()
  expect(project.setCover).toHaveBeenLastCalledWith('tea', 'plum/gingham')
  await expect.poll(() => changed.mock.calls.length).toBe(1)
  await button('Reset to default').click()
  // Reset saves null, not an id, and the picker falls back to the derived cover, “sea/dots”.
  expect(project.setCover).toHaveBeenLastCalledWith('tea', null)
  expect(worn()).toEqual(['Sea green', 'Dots'])

  // Refused just once: Chevron is taken back, and the cover from before the press shows again.
  project.setCover.mockRejectedValueOnce(new Error('Not now.'))
  await button('Chevron').click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('Not now.')
  expect(worn()).toEqual(['Sea green', 'Dots'])
})

test('a label shows while it is typed, and is saved when a press elsewhere closes the panel', async () => {
  await label.fill(' Night  shift ')
  // The preview already has the outer spaces trimmed and the double one made single, as the saved
  // label will.
  expect(document.querySelector('[data-kw-cover] text')?.textContent).toBe('Night shift')
  expect(project.setCoverLabel).not.toHaveBeenCalled()
  await userEvent.click(document.body, { position: { x: 900, y: 700 } })
  await expect.element(label).not.toBeInTheDocument()
  expect(project.setCoverLabel.mock.calls).toEqual([['tea', 'Night shift']])
})

test('a label that could not be saved says so, also once the panel has closed', async () => {
  // Refuses each save, so the one on closing fails like the one on Enter.
  project.setCoverLabel.mockRejectedValue(new Error('Not now.'))
  await label.fill('Night shift')
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByRole('alert')).toHaveTextContent('Not now.')
  await userEvent.click(document.body, { position: { x: 900, y: 700 } })
  await expect.element(page.getByRole('alertdialog')).toHaveTextContent('Not now.')
})

test('a label that was left as it was is not saved, and an emptied one is taken away', async () => {
  await label.click()
  // Enter and leaving the field both try to save, and neither sends the unchanged “Fieldwork”.
  await userEvent.keyboard('{Enter}{Tab}')
  expect(project.setCoverLabel).not.toHaveBeenCalled()
  await label.fill('')
  await userEvent.keyboard('{Enter}{Escape}')
  // An emptied label is sent as null, and closing after Enter doesn't send it a second time.
  expect(project.setCoverLabel.mock.calls).toEqual([['tea', null]])
})
