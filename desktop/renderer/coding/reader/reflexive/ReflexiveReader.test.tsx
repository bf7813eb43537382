/*
 * Drives the whole reader in a real browser page and checks what a person would see, where the
 * focus stands and what is sent to the mocked `api`. Most tests open the reader, choose words in a
 * turn with keys through `pressOnTurn`, and then go on in the tools, the picker or the side panel.
 * Slow or failing storage is played by replacing a single answer of the mock, so later calls are
 * answered as usual. Shared locators and `chosen` read the page afresh at each use, which lets the
 * polling checks wait for a state to arrive.
 */
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { api } from '../../../../testing/api'
import { makeAnnotation } from '../../../../testing/makeAnnotation'
import { asked, openReflexiveReader, pressOnTurn } from '../../../../testing/openReflexiveReader'
import { FOCUS_WORK } from '../../../frame/readingFocus'

/**
 * A locator finds its element anew whenever it is used, so this one stays good while the picker is
 * closed and opened again.
 */
const picker = page.getByRole('dialog', { name: 'Code these words' })
const tools = page.getByRole('toolbar', { name: 'Selected passage actions' })
/**
 * Chosen words can lie in several fragments, because a code or note that begins among them cuts
 * the text. Joining the parts gives the choice as one string, and an empty string when nothing is
 * chosen.
 */
const chosen = () =>
  [...document.querySelectorAll('[data-selection]')].map((part) => part.textContent).join('')

test('words are coded from the keyboard, with a reason that is kept once', async () => {
  await openReflexiveReader()
  // Shift with the arrow takes in “The”, then “The tea”. With Alt held as well, the arrow moves
  // the start instead of the end, which leaves “tea”, the words from position 4 on.
  await pressOnTurn(2, '{Shift>}{ArrowRight}{ArrowRight}{Alt>}{ArrowRight}{/Alt}{/Shift}')
  expect(chosen()).toBe('tea')
  // The first letter both opens the picker and lands in its field, so nothing typed on the words
  // is lost.
  await userEvent.keyboard('Lo')
  await expect.element(picker.getByRole('combobox')).toHaveValue('Lo')
  await userEvent.keyboard('ss')
  // Only the next update fails. The code itself is stored by another call, so the picker has to
  // stay open with the reason for a second try.
  api.annotations.update.mockRejectedValueOnce(new Error('The disk is full.'))
  await picker.getByLabelText(/Why this code/).fill('it went')
  await userEvent.keyboard('{Enter}')
  await expect.element(picker.getByRole('alert')).toHaveTextContent('The disk is full.')

  api.annotations.update.mockImplementation(async (_project, _id, patch) => ({
    ...makeAnnotation({ id: 'new', transcript_id: 'ruth', code_ids: ['loss'] }),
    ...(patch as object),
  }))
  await userEvent.keyboard('{Enter}')
  await expect.element(picker).not.toBeInTheDocument()
  // The first “tea” is the project's id and has nothing to do with the chosen word. The memo goes
  // to the passage “new” that coding made, with the code's name set before the reason.
  expect(api.annotations.update).toHaveBeenLastCalledWith('tea', 'new', { memo: 'Loss: it went' })
  expect(api.reflexive.code).toHaveBeenLastCalledWith(
    'tea',
    expect.objectContaining({ words: 'tea', start: 4, codeId: 'loss' }),
  )
  await expect.element(page.getByText('Applied “Loss” to “tea”')).toBeInTheDocument()
  expect(chosen()).toBe('')
})

/** Keeps the next words from being coded until the answer is called. */
function holdNextCode(): () => void {
  // A promise runs its function at once, so `store` already resolves the held answer by the time
  // this helper returns. The empty function only gives the variable a value until then.
  let store = () => {}
  const coded = makeAnnotation({ quote: 'The', quote_start: 0, quote_end: 3, code_ids: ['loss'] })
  api.reflexive.code.mockReturnValueOnce(
    new Promise((resolve) => {
      store = () => resolve(coded)
    }),
  )
  return () => store()
}

test('what is typed while words are being coded is looked for next', async () => {
  await openReflexiveReader()
  const store = holdNextCode()
  // “Ho” is typed after Enter, while the first code is still held back. It must become the next
  // search and not be added to “Loss” or dropped.
  await pressOnTurn(2, '{Shift>}{ArrowRight}{/Shift}Loss{Enter}Ho')
  store()
  await expect.element(picker.getByRole('combobox')).toHaveValue('Ho')
})

test('whoever goes on elsewhere while words are being coded stays there', async () => {
  await openReflexiveReader()
  const store = holdNextCode()
  await pressOnTurn(2, '{Shift>}{ArrowRight}{/Shift}Loss{Enter}')
  // Moves the focus away before the answer comes. A late answer may report the code and clear the
  // choice, but must not pull the focus out of the find field.
  await page.getByRole('button', { name: 'Find in transcript' }).click()
  store()
  await expect.element(page.getByText('Applied “Loss” to “The”')).toBeInTheDocument()
  await expect.element(page.getByLabelText('Find in this interview')).toHaveFocus()
  await expect.poll(chosen).toBe('')
})

test('Escape leaves one thing at a time', async () => {
  await openReflexiveReader()
  await page.getByRole('button', { name: 'Focus', exact: true }).click()
  await pressOnTurn(2, '{Shift>}{ArrowRight}{/Shift}{Control>}f{/Control}')
  await expect.element(page.getByLabelText('Find in this interview')).toHaveFocus()
  await page.getByRole('button', { name: 'Show panel' }).click()
  await tools.getByRole('button', { name: 'Apply or create code' }).click()
  await expect.element(picker).toBeVisible()

  // In order: open pickers, find fields, open panels, the chosen words, and whether the text is in
  // focus mode. Each step below is compared with all five, so an Escape that closes two things
  // fails.
  const left = async () => [
    picker.elements().length,
    page.getByLabelText('Find in this interview').elements().length,
    page.getByRole('button', { name: 'Hide panel' }).elements().length,
    chosen(),
    page.getByRole('button', { name: 'Exit focus' }).elements().length,
  ]
  // The picker goes first, then the find bar, the panel, the chosen words and at last focus mode.
  // The panel counts 1 again in the last row because leaving focus mode brings it back beside the
  // text.
  const steps = [
    [0, 1, 1, 'The', 1],
    [0, 0, 1, 'The', 1],
    [0, 0, 0, 'The', 1],
    [0, 0, 0, '', 1],
    // Beside the text again.
    [0, 0, 1, '', 0],
  ]
  for (const step of steps) {
    await userEvent.keyboard('{Escape}')
    await expect.poll(left).toEqual(step)
  }
})

test('the way back to the sidebar can be placed beside the text', async () => {
  await openReflexiveReader()
  await page.getByRole('button', { name: 'Focus', exact: true }).click()
  // Gives undefined while no element matches the selector, so a renamed or missing column fails
  // here just as one without width does.
  const column = () => document.querySelector(FOCUS_WORK)?.getBoundingClientRect().width
  await expect.poll(column).toBeGreaterThan(0)
})

test('what was typed for chosen words waits for them while the picker is closed', async () => {
  await openReflexiveReader()
  // Tab moves from the code field to the reason, so both drafts are filled before the picker
  // closes.
  await pressOnTurn(2, '{Shift>}{ArrowRight}{/Shift}Sta{Tab}it began')
  await userEvent.keyboard('{Escape}')
  await expect.element(picker).not.toBeInTheDocument()
  await tools.getByRole('button', { name: 'Apply or create code' }).click()
  await expect.element(picker.getByRole('combobox')).toHaveValue('Sta')
  await expect.element(picker.getByLabelText(/Why this code/)).toHaveValue('it began')
})

for (const [how, enter] of [
  ['once', '{Enter}'],
  ['for another code', '{Shift>}{Enter}{/Shift}'],
]) {
  test(`words that are chosen while others are coded ${how} stay the chosen ones`, async () => {
    await openReflexiveReader()
    // The usual answer is fetched before it is replaced for one call. The held call can then still
    // give a proper result, only later.
    const answer = api.reflexive.code.getMockImplementation() as typeof api.reflexive.code
    let store = () => {}
    const held = new Promise<void>((resolve) => {
      store = resolve
    })
    api.reflexive.code.mockImplementationOnce(async (...args) => {
      await held
      return answer(...args)
    })
    await pressOnTurn(2, `{Shift>}{ArrowRight}{/Shift}Loss${enter}`)
    // Waits until storing has begun. Otherwise Escape could close the picker before there is
    // anything to hold back.
    await expect.element(picker).toHaveTextContent('Saving…')
    await userEvent.keyboard('{Escape}')
    await pressOnTurn(1, '{Shift>}{ArrowRight}{/Shift}')
    expect(chosen()).toBe('And')
    store()
    await expect.element(page.getByText('Applied “Loss” to “The”')).toBeInTheDocument()
    // One more frame gives a late clearing of the choice time to happen, so the last check would
    // notice it.
    await new Promise(requestAnimationFrame)
    expect(chosen()).toBe('And')
  })
}

test('what is offered for chosen words stays beside them when something comes above', async () => {
  await openReflexiveReader()
  const top = (element?: Element | null) => element?.getBoundingClientRect().top ?? 0
  // Measured from the chosen words and not from the window, so the number stays the same exactly
  // when the panel moves along with them.
  const gap = (panel: typeof tools) =>
    Math.round(top(panel.element()) - top(document.querySelector('[data-selection]')))
  const first = document.querySelector<HTMLElement>('[data-turn-words="turn-1"]')
  await pressOnTurn(2, '{Shift>}{ArrowRight}{/Shift}')
  // First the tools, while 40 pixels are added above, then the picker, while they are taken away
  // again. The “S” at the end of the first round opens the picker for the second.
  for (const [panel, room] of [
    [tools, '40px'],
    [picker, '0'],
  ] as const) {
    await expect.element(panel).toHaveAttribute('data-placed')
    // Long after it was placed.
    for (let frame = 0; frame < 5; frame += 1) await new Promise(requestAnimationFrame)
    const before = gap(panel)
    if (first) first.style.marginTop = room
    await expect.poll(() => gap(panel)).toBe(before)
    await userEvent.keyboard('S')
  }
})

test('Escape leads from the tools of chosen words back to the words', async () => {
  await openReflexiveReader()
  // Enter and one Escape leave the focus on the button of the tools. The next Escape takes the
  // tools away, and the focus must not vanish with them but return to the turn's text.
  await pressOnTurn(2, '{Shift>}{ArrowRight}{/Shift}{Enter}{Escape}')
  await expect.element(tools.getByRole('button', { name: 'Apply or create code' })).toHaveFocus()
  await userEvent.keyboard('{Escape}')
  await expect.element(tools).not.toBeInTheDocument()
  await expect.poll(() => document.activeElement?.getAttribute('data-turn-words')).toBe('turn-2')
})

test('Escape leaves a panel open that stands beside the text of a small window', async () => {
  await page.viewport(1000, 700)
  await openReflexiveReader()
  await page.getByRole('button', { name: 'Show panel' }).click()
  await pressOnTurn(2, '{Shift>}{ArrowRight}{/Shift}')
  await userEvent.keyboard('{Escape}{Escape}')
  await expect.poll(chosen).toBe('')
  await expect.element(page.getByRole('button', { name: 'Hide panel' })).toBeVisible()
  // The window's size outlasts a test, so it is set back for those that follow.
  await page.viewport(1200, 800)
})

test('a turn that was looked into is left with the panel of a small window', async () => {
  await page.viewport(1000, 700)
  await openReflexiveReader()
  // Four words reach as far as the coded “cold”, which is what makes “Codes here” available.
  await pressOnTurn(2, '{Shift>}{ArrowRight}{ArrowRight}{ArrowRight}{ArrowRight}{/Shift}')
  await page.getByRole('button', { name: 'Codes here' }).click()
  await page.getByRole('button', { name: 'Close codes here' }).click()
  await page.getByRole('button', { name: 'Show panel' }).click()
  await page.getByRole('button', { name: 'Close codes', exact: true }).click()
  await expect.element(page.getByRole('button', { name: 'Show panel' })).toHaveFocus()
  await page.viewport(1200, 800)
})

test('what lies on a turn leads back to it, also where its button goes with the panel', async () => {
  await page.viewport(800, 700)
  await openReflexiveReader()
  await page.getByRole('button', { name: 'Show panel' }).click()
  // Opening the inspector puts the focus on its Close button. Escape then closes the panel too, so
  // the focus has to go to the words of turn 2.
  await page.getByRole('button', { name: /code.? in this turn/ }).click()
  await expect.element(page.getByRole('button', { name: 'Close', exact: true })).toHaveFocus()
  await userEvent.keyboard('{Escape}')
  await expect.element(page.getByRole('button', { name: 'Show panel' })).toBeVisible()
  await expect.poll(() => document.activeElement?.getAttribute('data-turn-words')).toBe('turn-2')
  await page.viewport(1200, 800)
})

test('Escape passes over what is open in a hidden panel', async () => {
  await openReflexiveReader()
  await pressOnTurn(2, '{Shift>}{ArrowRight}{ArrowRight}{ArrowRight}{ArrowRight}{/Shift}')
  await page.getByRole('button', { name: 'Codes here' }).click()
  // The inspection is still open inside the panel that is now away. A single Escape must clear the
  // choice and not be spent on something nobody sees.
  await page.getByRole('button', { name: 'Hide panel' }).click()
  await userEvent.keyboard('{Escape}')
  await expect.poll(chosen).toBe('')
})

test('while somebody reads to get to know an interview, only what is coded meanwhile stands out', async () => {
  await openReflexiveReader({ mode: 'familiarise' })
  const state = (words: string) =>
    [...document.querySelectorAll<HTMLElement>('[data-rta-fragment]')].find(
      ({ textContent }) => textContent === words,
    )?.dataset.fresh
  const resting = page.getByText('Earlier codes resting ·')
  await expect.element(resting).toBeVisible()
  expect(state('cold')).toBeUndefined()
  await pressOnTurn(2, '{Shift>}{ArrowRight}{/Shift}')
  await tools.getByRole('button', { name: 'Apply or create code' }).click()
  await userEvent.keyboard('Start{Enter}')
  await expect.poll(() => state('The')).toBe('true')
  // The button disappears with its line, so the focus is expected on the region of the passages
  // instead of being lost.
  await resting.getByRole('button', { name: 'Show' }).click()
  await expect.element(resting).not.toBeInTheDocument()
  await expect.element(page.getByRole('region', { name: 'Interview passages' })).toHaveFocus()

  // Without chosen words, Enter in this mode asks for a note on the turn, here on positions 0 to 9
  // and with no text yet.
  await pressOnTurn(1, '{Enter}')
  expect(asked.observe).toHaveBeenCalledWith('turn-1', 0, 9, '')
})
