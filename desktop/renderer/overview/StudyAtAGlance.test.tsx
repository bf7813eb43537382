/*
 * Tries out the short view of a study and the editors that open from it, in a browser page. The
 * mocked api reads from and writes to one variable, `file`, so a test can set a text before
 * drawing and check afterwards what was stored. Between them the tests follow a text through
 * opening, typing, saving, failing and being closed, including drafts that outlive the screen.
 */
import { MemoryRouter } from 'react-router'
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { EMPTY_STUDY_CONTEXT, type StudyContext } from '../../shared/records/studyContext'
import { EMPTY_REFLEXIVE_ORIENTATION } from '../../shared/reflexive/reflexiveState'
import { api } from '../../testing/api'
import { clearPage, root } from '../../testing/pageRoot'
import '../frame/base.css'
import { Orientation } from '../reflexive/Orientation'
import { fieldDrafts } from './FieldEditor'
import { StudyAtAGlance } from './StudyAtAGlance'

let file: StudyContext

beforeEach(() => {
  // A fresh copy with one text filled in, so each test starts with "Intended outputs" as the only
  // title unless it sets more.
  file = { ...EMPTY_STUDY_CONTEXT, target_outputs: 'A paper' }
  api.history.next.mockResolvedValue({ undo: null, redo: null })
  api.studyContext.get.mockImplementation(async () => file)
  api.studyContext.set.mockImplementation(async (_project, patch) => {
    file = { ...file, ...patch }
    return file
  })
})

const show = () =>
  root.render(
    <MemoryRouter>
      <StudyAtAGlance projectId="tea" />
    </MemoryRouter>,
  )

/**
 * Not exact, so a part of the button's name is enough to find it.
 */
const button = (name: string) => page.getByRole('button', { name })
const glance = page.getByRole('region', { name: 'Study at a glance' })
const editor = (name: string) => page.getByRole('textbox', { name })
const titles = () =>
  page
    .getByRole('heading', { level: 3 })
    .elements()
    .map((each) => each.textContent)

// With a sample written, the outputs aren't shown although "A paper" is stored. Emptying the
// sample brings them back.
test('a written sample takes the place of the outputs, and an emptied text its own away', async () => {
  file.sample = 'Twelve people'
  show()
  await expect.poll(titles).toEqual(['Sample'])
  await expect.element(glance).toHaveTextContent('No research question yet. Write it here')
  await button('Edit sample').click()
  await editor('Edit sample').clear()
  await userEvent.keyboard('{Control>}{Enter}{/Control}')
  await expect.poll(titles).toEqual(['Intended outputs'])
  // The button that opened the editor went away with the emptied sample, so the focus has to land
  // on the one that took its place.
  await expect.element(button('Edit intended outputs')).toHaveFocus()

  await button('Write your research question').click()
  // Typed with spaces around it and stored without them, as the editor trims before it saves.
  await userEvent.keyboard(' Why tea? ')
  await button('Save').click()
  await expect.poll(titles).toEqual(['Research question', 'Intended outputs'])
  expect(file.research_question).toBe('Why tea?')
})

test('a press beside the editor closes it only while nothing has changed', async () => {
  show()
  await button('Edit intended outputs').click()
  await glance.click({ position: { x: 2, y: 2 } })
  await expect.element(editor('Edit intended outputs')).not.toBeInTheDocument()

  await button('Edit intended outputs').click()
  await editor('Edit intended outputs').fill('Two papers')
  await glance.click({ position: { x: 2, y: 2 } })
  // Gives a delayed closing time to happen; checked at once, the editor would be found open either
  // way.
  await new Promise((resolve) => setTimeout(resolve, 400))
  await expect.element(editor('Edit intended outputs')).toHaveValue('Two papers')
  // An attempt to leave the page must be held while there is a change: the notice appears and the
  // focus returns to the field.
  location.hash = '#elsewhere'
  await expect.element(page.getByText('Save or cancel this first.')).toBeVisible()
  await expect.element(editor('Edit intended outputs')).toHaveFocus()
  // Escape lets go of the change as well, which is why nothing has been sent to the api at the
  // end.
  await userEvent.keyboard('{Escape}')
  await expect.element(editor('Edit intended outputs')).not.toBeInTheDocument()
  expect(api.studyContext.set).not.toHaveBeenCalled()
})

test('an editor that a power cut has closed is open again with what was typed', async () => {
  // Put straight into the draft store under the study's id and the field, the key that the popover
  // looks up when it mounts.
  fieldDrafts.set('tea:target_outputs', 'Two papers')
  show()
  await expect.element(editor('Edit intended outputs')).toHaveValue('Two papers')
  await button('Cancel').click()
  await expect.element(editor('Edit intended outputs')).not.toBeInTheDocument()
  // Cancelling has to remove the draft too, or the editor would open by itself on the next visit.
  expect(fieldDrafts.keys('tea:')).toEqual([])
})

// The question is typed on a different screen, and its save fails. It must still be shown here,
// and go along with the next save that succeeds.
test('a question that could not be saved elsewhere is stored with what is corrected here', async () => {
  const full = new Error('This Mac has run out of space.')
  api.studyContext.set.mockRejectedValue(full)
  root.render(
    <MemoryRouter>
      <Orientation projectId="tea" value={EMPTY_REFLEXIVE_ORIENTATION} change={() => undefined} />
    </MemoryRouter>,
  )
  await editor('Research question').fill('Why tea?')
  await expect.element(page.getByRole('alert')).toBeVisible()
  // The first screen is gone from here on, so the unsaved question can't be coming from its
  // fields.
  await clearPage()

  show()
  await expect.element(glance).toHaveTextContent('Why tea?')
  await button('Edit intended outputs').click()
  await editor('Edit intended outputs').fill('')
  await button('Save').click()
  await expect.element(page.getByRole('alert')).toHaveTextContent(full.message)
  // The empty text is a change like any other and survives the failed save, rather than falling
  // back to "A paper".
  await expect.element(editor('Edit intended outputs')).toHaveValue('')

  api.studyContext.set.mockImplementation(async (_project, patch) => {
    file = { ...file, ...patch }
    return file
  })
  await button('Save').click()
  await expect.poll(titles).toEqual(['Research question'])
  // Only the outputs were edited here, yet both texts are stored. With the outputs emptied, the
  // question is the only title left.
  expect(file).toMatchObject({ research_question: 'Why tea?', target_outputs: '' })
})

test('what is typed while a text is being saved stays to be saved too', async () => {
  show()
  await button('Edit intended outputs').click()
  await editor('Edit intended outputs').fill('Two papers')
  // Replaced by the promise's `resolve` once a save begins, so the test decides when that save
  // ends.
  let store = () => {}
  api.studyContext.set.mockImplementation(async (_project, patch) => {
    await new Promise<void>((resolve) => (store = resolve))
    file = { ...file, ...patch }
    return file
  })
  await userEvent.keyboard('{Control>}{Enter}{/Control}')
  // The save has to be under way first: words typed any earlier would be part of it, and `store`
  // would still do nothing.
  await expect.poll(() => api.studyContext.set.mock.calls.length).toBe(1)
  await userEvent.keyboard(' and a film')
  store()
  // The button is disabled during a save, so its coming back shows that the save has ended and the
  // editor has stayed open.
  await expect.element(button('Save')).toBeEnabled()
  await expect.element(editor('Edit intended outputs')).toHaveValue('Two papers and a film')
  expect(file.target_outputs).toBe('Two papers')
})
