import { flushSync } from 'react-dom'
import { MemoryRouter } from 'react-router'
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { Annotation } from '../../../shared/coding/annotations'
import type { CaseArrangement } from '../../../shared/ipa/caseArrangements'
import { api } from '../../../testing/api'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makePersonalTheme } from '../../../testing/makePersonalTheme'
import { makeInterview, makeStudy } from '../../../testing/makeProject'
import { makeDocument } from '../../../testing/makeTurn'
import { root } from '../../../testing/pageRoot'
import '../../frame/base.css'
import { SharedAudioProvider } from '../../audio/SharedAudioProvider'
import { AnalysisStudio } from '../AnalysisStudio'

const project = makeStudy({
  transcripts: [makeInterview({ id: 'ann', title: 'Ann' }), makeInterview()],
})
const makePet = (id: string, transcript_id: string) => makePersonalTheme(id, { transcript_id })
const statement = (transcript_id: string, note_text: string, pet: string) =>
  makeAnnotation({
    ...{ id: note_text, transcript_id, segment_id: 'turn-1', note_kind: 'experiential' },
    ...{ note_text, pet },
  })
const arrangement: CaseArrangement = {
  ...{ id: 'first', transcript_id: 'ann', name: 'By room', set_aside: [], reasons: {} },
  ...{ groups: [], updated_at: '' },
}

let extracts: Annotation[]

/** Two interviews, each with its own themes. */
beforeEach(async () => {
  await page.viewport(1200, 800)
  localStorage.clear()
  extracts = [statement('ann', 'Waits', 'Kitchens'), statement('ruth', 'Sails', 'The sea')]
  const pets = [makePet('Kitchens', 'ann'), makePet('Gardens', 'ann'), makePet('The sea', 'ruth')]
  api.transcript.load.mockImplementation(async () => makeDocument({ text: 'And then?' }))
  api.annotations.list.mockImplementation(async () => extracts)
  api.ipa.list.mockResolvedValue({ pets, gets: [] })
  api.ipaWorkspace.list.mockResolvedValue([arrangement])
  for (const lists of [api.codebook, api.themes, api.diary]) lists.list.mockResolvedValue([])
  api.history.next.mockResolvedValue({ undo: null, redo: null })
})

async function open(phase: string) {
  flushSync(() =>
    root.render(
      <MemoryRouter>
        <SharedAudioProvider>
          <main
            style={{ display: 'grid', grid: 'minmax(0, 1fr) / minmax(0, 1fr)', height: '100vh' }}
          >
            <AnalysisStudio project={project} />
          </main>
        </SharedAudioProvider>
      </MemoryRouter>,
    ),
  )
  await page.getByRole('button', { name: phase, exact: true }).click()
}
const mapView = page.getByRole('switch', { name: 'Map view' })
const details = page.getByRole('complementary', { name: 'Map details' })

test('statements can’t be clustered after a move on the map until they have been read again', async () => {
  await open('Personal themes')
  await mapView.click()
  await details.getByText('2 personal themes').click()
  await details.getByRole('button', { name: /^Kitchens/ }).click()
  await details.getByRole('button', { name: 'Waits', exact: true }).click()
  let answer = () => {}
  const held = new Promise<void>((resolve) => {
    answer = resolve
  })
  api.ipaWorkspace.moveStatements.mockImplementation(async (_project, _interview, moves) => {
    extracts = extracts.map((one) => (one.id === 'Waits' ? { ...one, pet: 'Gardens' } : one))
    api.annotations.list.mockImplementation(async () => {
      await held
      return extracts
    })
    return moves
  })
  await details.getByRole('button', { name: /^Gardens/ }).click()
  await expect.poll(() => api.ipaWorkspace.moveStatements.mock.calls.length).toBe(1)
  await mapView.click()
  await page.getByRole('heading', { name: 'Working clusters' }).click()
  const name = page.getByRole('textbox', { name: 'Arrangement name' })
  await expect.element(name).toBeDisabled()
  answer()
  await expect.element(name).toBeEnabled()
  await expect.element(page.getByText('Current theme: Gardens')).toBeVisible()
})

test('the next statement is moved while the last one is being stored', async () => {
  extracts = [statement('ann', 'Waits', 'Kitchens'), statement('ann', 'Sails', 'Kitchens')]
  const replies: (() => void)[] = []
  api.ipaWorkspace.moveStatements.mockImplementation(async (_project, _interview, moves) => {
    await new Promise<void>((answer) => replies.push(answer))
    return moves
  })
  await open('Personal themes')
  await page.getByRole('button', { name: /^All statements/ }).click()
  const inbox = page.getByRole('region', { name: 'Experiential statements' })
  for (const name of ['Waits', 'Sails']) {
    await inbox.getByRole('button', { name: `Move statement: ${name}` }).click()
    await page.getByRole('menuitem', { name: 'Gardens' }).click()
  }
  // Seen at once, sent one after the other.
  await expect
    .element(page.getByRole('listitem', { name: 'Theme: Gardens' }))
    .toHaveTextContent('2')
  expect(replies).toHaveLength(1)
  replies[0]?.()
  await expect.poll(() => replies.length).toBe(2)
  replies[1]?.()
  const sent = api.ipaWorkspace.moveStatements.mock.calls.map(([, , [move]]) => move)
  expect(sent).toEqual(['Waits', 'Sails'].map((key) => ({ key, from: 'Kitchens', to: 'Gardens' })))
})

test('a map can be worked on again when an undo takes away the statement that a theme is being named for', async () => {
  const label = 'Add experiential statement'
  api.history.next.mockResolvedValue({ undo: label, redo: null })
  api.history.undo.mockImplementation(async () => {
    extracts = []
    return { label, files: ['analysis/annotations.json'] }
  })
  await open('Personal themes')
  await mapView.click()
  await details.getByText('2 personal themes').click()
  await details.getByRole('button', { name: /^Kitchens/ }).click()
  await details.getByRole('button', { name: 'Waits', exact: true }).click()
  await details.getByRole('button', { name: 'New personal theme' }).click()
  const begin = page.getByRole('button', { name: /^New personal theme for/ })
  await expect.element(begin).toBeDisabled()
  await page.getByRole('button', { name: /^Undo/ }).click()
  await expect.element(begin).toBeEnabled()
})

test('an interview that can’t be read takes nothing of the others from their comparison and the map', async () => {
  api.transcript.load.mockImplementation(async (_project, id) => {
    if (id === 'ruth') throw new Error('This interview could not be read.')
    return makeDocument({ text: 'And then?' })
  })
  await open('Group themes')
  const first = page.getByRole('region', { name: 'First case', exact: true })
  await expect.element(first.getByText('2 personal themes · 1 statement')).toBeVisible()
  await expect.element(page.getByText('This interview could not be read.')).toBeVisible()

  await page.getByRole('button', { name: 'Build group themes' }).click()
  await mapView.click()
  await expect.element(page.getByText('This interview could not be read.')).toBeVisible()
  await page.getByRole('button', { name: 'PET: Kitchens' }).click()
  await expect
    .element(details.getByRole('list', { name: 'Statements in this view' }))
    .toHaveTextContent('Waits')
})

const box = (name: string) => page.getByLabelText(`Select personal theme: ${name}`)

/** Brings a personal theme into a new group theme, which is made once the answer is called. */
async function groupLate(name: string): Promise<() => void> {
  await box(name).click()
  await userEvent.fill(page.getByLabelText('New group theme name'), 'Rooms')
  let answer = () => {}
  api.ipaWorkspace.groupPets.mockImplementation(
    () =>
      new Promise((resolve) => {
        const made = { id: 'rooms', name: 'Rooms', memo: '', created_at: '', updated_at: '' }
        answer = () => resolve({ ...made, convergence_notes: '', divergence_notes: '' })
      }),
  )
  await userEvent.keyboard('{Enter}')
  await expect.poll(() => api.ipaWorkspace.groupPets.mock.calls.length).toBe(1)
  return () => answer()
}

test('what is ticked while other themes are brought together stays ticked', async () => {
  await open('Group themes')
  const answer = await groupLate('Kitchens')
  await box('The sea').click()
  answer()
  await expect.element(page.getByText('1 personal theme linked to “Rooms”.')).toBeVisible()
  await expect.element(box('The sea')).toBeChecked()
  await expect.element(box('Kitchens')).not.toBeChecked()
})

test('what was brought together is no longer ticked when one comes back, though one left meanwhile', async () => {
  await open('Group themes')
  const answer = await groupLate('Kitchens')
  await page.getByRole('button', { name: 'Personal themes', exact: true }).click()
  await expect.element(box('Kitchens')).not.toBeInTheDocument()
  const reads = api.history.next.mock.calls.length
  answer()
  await expect.poll(() => api.history.next.mock.calls.length).toBeGreaterThan(reads)
  await page.getByRole('button', { name: 'Group themes', exact: true }).click()
  await expect.element(box('Kitchens')).not.toBeChecked()
})

test('what is ticked after one came back stays ticked, though others are brought together only then', async () => {
  await open('Group themes')
  const answer = await groupLate('Kitchens')
  const leaveAndComeBack = async () => {
    await page.getByRole('button', { name: 'Personal themes', exact: true }).click()
    await expect.element(box('The sea')).not.toBeInTheDocument()
    await page.getByRole('button', { name: 'Group themes', exact: true }).click()
  }
  await leaveAndComeBack()
  await box('The sea').click()
  const reads = api.history.next.mock.calls.length
  answer()
  await expect.poll(() => api.history.next.mock.calls.length).toBeGreaterThan(reads)
  await leaveAndComeBack()
  await expect.element(box('The sea')).toBeChecked()
  await expect.element(box('Kitchens')).not.toBeChecked()
})

test('a theme that is deleted on a map that fills the window can be brought back there', async () => {
  api.ipa.removePet.mockImplementation(async () => {
    api.ipa.list.mockResolvedValue({ pets: [makePet('Gardens', 'ann')], gets: [] })
    const undo = 'Delete personal theme “Kitchens”'
    api.history.next.mockResolvedValue({ undo, undoId: 'deleted', redo: null })
    return { ok: true }
  })
  await open('Personal themes')
  await mapView.click()
  await page.getByRole('button', { name: 'Expand map' }).click()
  const expanded = page.getByRole('dialog', { name: 'Case connection map' })
  await expanded.getByRole('button', { name: 'PET: Kitchens' }).click({ button: 'right' })
  await page.getByRole('menuitem', { name: /^Delete personal theme/ }).click()
  await expect.element(expanded.getByText(/^Personal theme deleted/)).toBeVisible()
  api.history.undo.mockResolvedValue(null)
  await expanded.getByRole('button', { name: 'Undo', exact: true }).click()
  await expect.poll(() => api.history.undo.mock.calls.length).toBe(1)
  // The button has gone, and keys go on inside.
  await expect.poll(() => expanded.element().contains(document.activeElement)).toBe(true)
})

test('a theme that can’t be moved to another group isn’t said to have moved', async () => {
  const makeGet = (name: string) => ({
    ...{ id: name, name, memo: '', created_at: '', updated_at: '' },
    ...{ convergence_notes: '', divergence_notes: '' },
  })
  const [home, work] = [makeGet('Home'), makeGet('Work')]
  api.ipa.list.mockResolvedValue({ pets: [makePet('Kitchens', 'ann')], gets: [home, work] })
  api.ipaWorkspace.groupPets.mockResolvedValueOnce(home)
  await open('Group themes')
  await page.getByRole('button', { name: 'Build group themes' }).click()
  await mapView.click()
  await page.getByRole('button', { name: 'PET: Kitchens' }).click()
  const group = details.getByRole('combobox', { name: 'Move to a group theme' })
  await group.selectOptions('Home')
  await expect.element(details.getByText(/^Personal theme moved/)).toBeVisible()

  api.ipaWorkspace.groupPets.mockRejectedValueOnce(new Error('The disk is full.'))
  await group.selectOptions('Work')
  await expect.element(details.getByText('The disk is full.')).toBeVisible()
  await expect.element(details.getByText(/^Personal theme moved/)).not.toBeInTheDocument()
})

test('whoever chooses in the panel of a map by keyboard goes on at the beginning of the next', async () => {
  await open('Group themes')
  await page.getByRole('button', { name: 'Build group themes' }).click()
  await mapView.click()
  for (const row of [/^Ann/, /^Gardens/]) {
    const choice = details.getByRole('button', { name: row })
    await expect.element(choice).toBeVisible()
    ;(choice.element() as HTMLElement).focus()
    await userEvent.keyboard('{Enter}')
    await expect.element(choice).not.toBeInTheDocument()
    await expect.element(details.getByRole('button', { name: '‹ All themes' })).toHaveFocus()
  }
})

test('whoever opens a theme by keyboard goes on at its name', async () => {
  await open('Personal themes')
  await page.getByRole('button', { name: 'Kitchens', exact: true }).click()
  const details = page.getByRole('button', { name: 'Theme details' })
  await expect.element(details).toBeVisible()
  ;(details.element() as HTMLElement).focus()
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByRole('heading', { name: 'Kitchens' })).toHaveFocus()
})

test('themes that can’t be read don’t look as if there were none, and are tried again', async () => {
  const reason = 'Could not read “ipa.json”.'
  const stored = await api.ipa.list('')
  api.ipa.list.mockRejectedValue(new Error(reason))
  await open('Personal themes')
  await expect.element(page.getByText(reason)).toBeVisible()
  await expect
    .element(page.getByText('Your first personal theme starts here'))
    .not.toBeInTheDocument()
  api.ipa.list.mockResolvedValue(stored)
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect.element(page.getByText('2 personal themes', { exact: false })).toBeVisible()
})
