/*
 * Drives the whole analytic studio in a browser page against a mocked api, and checks what is
 * stored, what is shown and above all where the keyboard focus ends up. The mocks read and write
 * one shared variable, file, which stands for the stored analysis. It is rebuilt before each test,
 * so a test that needs another start replaces it before it calls open.
 */
import { MemoryRouter } from 'react-router'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { AnalyticState } from '../../../shared/analytic/analyticState'
import { EMPTY_CONTENT_UNIT } from '../../../shared/analytic/contentUnits'
import { api } from '../../../testing/api'
import { makeAnalyticCategory, makeAnalyticState } from '../../../testing/makeAnalyticState'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeCode } from '../../../testing/makeCode'
import { makeInterview, makeStudy } from '../../../testing/makeProject'
import { root } from '../../../testing/pageRoot'
import { SharedAudioProvider } from '../../audio/SharedAudioProvider'
import { codeKey, queueCodeEdit, reflexiveCodeSaves } from '../../coding/reflexiveCodeSaves'
import '../../frame/base.css'
import { AnalyticStudio } from '../AnalyticStudio'
import { analyticWorkspaces } from '../analyticWorkspaces'

const project = makeStudy({
  method_type: 'content_analysis',
  transcripts: ['Ann', 'Ben'].map((id) => makeInterview({ id, title: id })),
})
/**
 * p0 and p1 are said by Ann, p2 by Ben. The order of review and the numbers in the grid and the
 * counts below follow from this.
 */
const passages = ['Ann', 'Ann', 'Ben'].map((transcript_id, index) =>
  makeAnnotation({ id: `p${index}`, transcript_id, quote: `Passage ${index}`, code_ids: ['tea'] }),
)

/**
 * What is stored at the moment. Tests look here to see that a change got past the screen.
 */
let file: AnalyticState

/**
 * The phase in the address chooses the stage that is shown. Call it once the file and the mocks
 * needed for opening are set.
 */
function open(phase: string) {
  root.render(
    <MemoryRouter initialEntries={[`/?phase=${phase}`]}>
      <SharedAudioProvider>
        <main style={{ height: 800 }}>
          <AnalyticStudio project={project} />
        </main>
      </SharedAudioProvider>
    </MemoryRouter>,
  )
}

beforeEach(() => {
  localStorage.clear()
  file = makeAnalyticState({
    method: 'content_analysis',
    orientation: { approach: '', unit: 'One meaning', context: '' },
    categories: ['Home', 'Away'].map((id) => makeAnalyticCategory(id)),
    units: { p0: { ...EMPTY_CONTENT_UNIT, categoryIds: ['Home'] } },
  })
  // Each save adds a dot to the last stored revision, so no two saves in a row share one, whatever
  // revision the draft carries.
  const store = async (draft: AnalyticState) => {
    file = { ...draft, revision: `${file.revision}.` }
    return file
  }
  // Reads the variable when it is called, so a file replaced inside a test is the one that opens.
  api.analytic.read.mockImplementation(async () => file)
  api.analytic.save.mockImplementation((_id, _expected, draft) => store(draft))
  // Reviewing p1 is refused by default, which the first test relies on. Other units are stored as
  // a save would store them.
  api.analytic.reviewUnit.mockImplementation(async (_id, _expected, draft, unitId) => {
    if (unitId === 'p1') throw new Error('The passage cannot be found.')
    return store(draft)
  })
  api.annotations.list.mockResolvedValue(passages)
  api.codebook.list.mockResolvedValue([makeCode({ id: 'tea', name: 'Tea' })])
  api.history.next.mockResolvedValue({ undo: null, redo: null })
})
// All tests share one project id, so a workspace left under it could reach into the next test.
afterEach(() => analyticWorkspaces.drop(project.id))

const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
const desk = page.getByRole('region', { name: 'Content unit review' })
const box = (name: string) => desk.getByRole('checkbox', { name })

// Walks through all three units: p0 already stands in Home and passes, p1 is refused by the mock,
// and p2 is set aside.
test('a reviewed unit leads to the next, and one that is refused stays as it was', async () => {
  open('explore')
  await button('Review and next').click()
  await expect.element(desk.getByText('Passage 1')).toBeVisible()
  await expect.element(desk.getByLabelText('Condensed meaning')).toHaveFocus()
  expect(file.units.p0?.reviewed).toBe(true)
  // p1 has no category yet, so the review gate holds the button until Away is ticked.
  await expect.element(button('Mark reviewed')).toBeDisabled()
  await box('Away').click()
  // It stands in the other list now.
  await expect.element(box('Away')).toHaveFocus()
  await button('Review and next').click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('The passage cannot be found.')
  await expect.element(desk.getByText('In progress')).toBeVisible()
  await expect.element(button('Review and next')).toHaveFocus()
  // The refusal left p1 on the desk, so the step to p2 has to be made by hand.
  await button('Next unit').click()
  // A unit that is set aside needs no category to be reviewed.
  await box('Outside the scope').click()
  await button('Review and next').click()
  await expect.element(desk.getByText('No further unreviewed units in this view.')).toBeVisible()
  await expect.element(button('Reopen review')).toHaveFocus()
})

test('writing goes on in the next unit when the review of the last one is refused meanwhile', async () => {
  open('explore')
  // Gets its real body once the review is asked for. Calling it later lets the test choose the
  // moment of the refusal.
  let refuse = () => {}
  api.analytic.reviewUnit.mockImplementationOnce(
    () =>
      new Promise((_resolve, reject) => {
        refuse = () => reject(new Error('The disk is full.'))
      }),
  )
  await button('Review and next').click()
  const summary = desk.getByLabelText('Condensed meaning')
  await expect.element(summary).toHaveFocus()
  await userEvent.keyboard('On the ')
  refuse()
  await expect.element(page.getByText('The disk is full.')).toBeVisible()
  // Waits a frame, so that a focus moved late by the refusal would already have happened. The rest
  // of the word would then land elsewhere and the value would fall short.
  await new Promise(requestAnimationFrame)
  await userEvent.keyboard('way')
  await expect.element(summary).toHaveValue('On the way')
})

test('a review isn’t said to be saved while something else of the study is', async () => {
  file = {
    ...file,
    units: { p0: { ...EMPTY_CONTENT_UNIT, categoryIds: ['Home'], reviewed: true } },
  }
  open('explore')
  const standing = desk.getByRole('status').first()
  await expect.element(standing).toHaveTextContent('Reviewed')
  // Never settles, so the saving of the code is still under way when the standing of the unit is
  // read again.
  api.codebook.update.mockReturnValue(new Promise(() => undefined))
  queueCodeEdit({ projectId: project.id, codeId: 'tea', patch: { name: 'Tea time' } })
  await expect.element(page.getByText('Saving…')).toBeVisible()
  await expect.element(standing).toHaveTextContent('Reviewed')
  // The save above can't finish, so its queue entry is dropped here and not left for later tests.
  reflexiveCodeSaves.drop(codeKey(project.id, 'tea'))
})

test('the keyboard stays at a category that an undo brings back to the other list', async () => {
  // Holds the state from before the assignment, which the mocked undo puts back under another
  // revision.
  const before = file
  api.history.undo.mockImplementation(async () => {
    file = { ...before, revision: 'undone' }
    return { label: 'Assign content category', files: [] } as never
  })
  open('explore')
  await box('Away').click()
  // The assignment must be stored before the undo is pressed, or there would be nothing in the
  // file to take back.
  await expect.poll(() => file.units.p0?.categoryIds).toEqual(['Home', 'Away'])
  await userEvent.keyboard('{Control>}z{/Control}')
  await expect.element(box('Away')).not.toBeChecked()
  // Ticking moved the box to the list of assigned categories and the undo moves it back. The focus
  // has to follow it both ways.
  await expect.element(box('Away')).toHaveFocus()
})

// The search and the unit's own list both decide whether a category is on the screen, so a box can
// vanish under the keyboard and come back later.
test('what is typed into the search stays there when it finds a category that was taken from the unit', async () => {
  open('explore')
  const search = page.getByRole('searchbox', { name: 'Find a category to assign' })
  await userEvent.fill(search, 'Aw')
  ;(box('Home').element() as HTMLElement).focus()
  // Space unticks Home. It is no longer assigned and doesn't match "Aw", so its box is gone and
  // the focus goes to the field for a new name.
  await userEvent.keyboard(' ')
  await expect.element(page.getByLabelText('New category for this unit')).toHaveFocus()
  await userEvent.fill(search, '')
  await userEvent.keyboard('Hom')
  // "Hom" already finds Home again. The last letter is typed apart, to show that the box which
  // came back didn't take the focus from the search.
  await userEvent.keyboard('e')
  await expect.element(search).toHaveValue('Home')
})

test('the name of a category that exists assigns that one, another name makes one', async () => {
  open('explore')
  const name = page.getByRole('textbox', { name: 'New category for this unit' })
  // Spaces around the name and the case of its letters don't count, so this means Away.
  await userEvent.fill(name, ' away ')
  await button('Assign existing category').click()
  await expect.poll(() => file.units.p0?.categoryIds).toEqual(['Home', 'Away'])
  await userEvent.fill(name, 'Between')
  await userEvent.keyboard('{Enter}')
  // A category just made still needs its rules, so the keyboard goes on to its definition.
  await expect.element(desk.getByRole('textbox', { name: 'Definition' })).toHaveFocus()
  expect(file.categories.map(({ name }) => name)).toEqual(['Home', 'Away', 'Between'])
})

test('writing goes on while a category is being made for a unit, and a refused one is there to be named again', async () => {
  // The storing mock is kept, since each held save passes on to it once it is let through.
  const store = api.analytic.save.getMockImplementation()
  let answer = (_failure?: Error) => {}
  // Makes just the next save wait for answer: called without a value it lets the save through,
  // with an error it refuses it. It must be called before the action that saves.
  const hold = () =>
    api.analytic.save.mockImplementationOnce(async (...draft) => {
      const failure = await new Promise<Error | undefined>((resolve) => {
        answer = resolve
      })
      if (failure) throw failure
      return store?.(...draft) ?? file
    })
  open('explore')
  const name = page.getByRole('textbox', { name: 'New category for this unit' })
  const summary = desk.getByLabelText('Condensed meaning')
  // First round: the save succeeds while the user already writes elsewhere, and the focus must
  // stay there.
  hold()
  await userEvent.fill(name, 'Between')
  await userEvent.keyboard('{Enter}')
  await summary.click()
  await userEvent.keyboard('On the ')
  answer()
  await expect.poll(() => file.categories).toHaveLength(3)
  await new Promise(requestAnimationFrame)
  await userEvent.keyboard('way')
  await expect.element(summary).toHaveValue('On the way')

  // Second round: the save is refused while nobody has moved on, so both the name and the focus
  // come back to the field.
  hold()
  await userEvent.fill(name, 'Beyond')
  await userEvent.keyboard('{Enter}')
  await expect.element(name).toHaveValue('')
  answer(new Error('The disk is full.'))
  await expect.element(name).toHaveValue('Beyond')
  await expect.element(name).toHaveFocus()

  // Third round: the field still holds "Beyond", so Enter alone tries again. The refusal brings
  // the name back, but leaves the focus in the summary.
  hold()
  await userEvent.keyboard('{Enter}')
  await expect.element(name).toHaveValue('')
  await summary.click()
  await userEvent.keyboard(' home')
  answer(new Error('The disk is full.'))
  await expect.element(name).toHaveValue('Beyond')
  await new Promise(requestAnimationFrame)
  await userEvent.keyboard(' again')
  await expect.element(summary).toHaveValue('On the way home again')
})

test('the grid is walked through by its arrows, and a cell narrows the list to its units', async () => {
  open('explore')
  await button('Ann, Home, 1 unit').click()
  await expect.element(button('Ann, Home, 1 unit')).toHaveAttribute('aria-pressed', 'true')
  // Down goes from Ann to Ben and right goes from Home to Away. Nothing of Ben's has been decided
  // on, so that cell holds 0 units.
  await userEvent.keyboard('{ArrowDown}{ArrowRight}{Enter}')
  await expect.element(button('Ben, Away, 0 units')).toHaveAttribute('aria-pressed', 'true')
  await expect.element(page.getByText('No units match this view.')).toBeVisible()
  await button('Show all units').click()
  await expect.element(button(/Passage 2/)).toBeVisible()
})

test('revising a category from a unit opens its card at its rules, and reopens what it placed', async () => {
  file = {
    ...file,
    units: { p0: { ...EMPTY_CONTENT_UNIT, categoryIds: ['Away'], reviewed: true } },
  }
  open('explore')
  await button('Revise this category: Away').click()
  const include = page.getByRole('textbox', { name: 'Include' })
  await expect.element(include).toHaveFocus()
  // Typing a rule is enough to reopen p0, since it stands in the category whose rule changes.
  await userEvent.keyboard('Far')
  await expect.poll(() => file.units.p0?.reviewed).toBe(false)
  expect(file.categories[1]?.inclusion).toBe('Far')
})

// Only p0 is both reviewed and included. p1 is excluded and p2 isn't reviewed, so neither adds to
// a row.
test('counts hold what was reviewed and included, in each category and each interview', async () => {
  const reviewed = { ...EMPTY_CONTENT_UNIT, reviewed: true }
  file = {
    ...file,
    units: {
      p0: { ...reviewed, categoryIds: ['Home', 'Away'] },
      p1: { ...reviewed, excluded: true },
      p2: { ...EMPTY_CONTENT_UNIT, categoryIds: ['Home'] },
    },
  }
  open('write')
  await button('Descriptive counts').click()
  await page.getByRole('checkbox', { name: 'By interview' }).click()
  const rows = () =>
    [...document.querySelectorAll('tr')].map((row) =>
      [...row.cells].map(({ textContent }) => textContent).join(' '),
    )
  // p0 stands in two categories and counts once in each row, yet the total below is 1 unit and not
  // 2. The passage that needs review is p2.
  await expect.poll(rows).toEqual(['Category Units Ann Ben', 'Home 1 1 0', 'Away 1 1 0'])
  await expect
    .element(page.getByText(/in this register/))
    .toHaveTextContent('1 reviewed, included unit in this register. 1 coded passage needs review.')
})
