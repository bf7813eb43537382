import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { api } from '../../../../testing/api'
import { makeAnnotation } from '../../../../testing/makeAnnotation'
import { makeCode } from '../../../../testing/makeCode'
import { makeReflexiveTheme } from '../../../../testing/makeReflexiveState'
import {
  asked,
  openReflexiveReader,
  pressOnTurn,
  study,
} from '../../../../testing/openReflexiveReader'

/**
 * Text and screen edges of the placed margin items, in document order and not by height. The first
 * test relies on that order when it takes Home before Loss.
 */
const tops = () =>
  [...document.querySelectorAll('[data-placed]')].map((item) => {
    const { top, bottom } = item.getBoundingClientRect()
    return { text: item.textContent, top, bottom }
  })

// Puts two codes on one passage, so that their labels compete for the same height. The memo has
// two parts: the line that begins with a code's name is the reason for that code, and the rest
// belongs to the passage.
beforeEach(() => {
  study.codes = [makeCode(), makeCode({ id: 'loss', name: 'Loss' })]
  const [extract] = study.extracts
  if (extract) {
    Object.assign(extract, { code_ids: ['home', 'loss'], memo: 'Loss: it went\nAsk her again.' })
  }
})

test('codes stand beside their words, one below the other, and can be taken off there', async () => {
  const themes = [
    makeReflexiveTheme({ name: 'Leaving', evidenceIds: [study.extracts[0]?.id ?? ''] }),
  ]
  await openReflexiveReader({ rta: { themes } })
  await expect.poll(() => tops().length).toBe(2)
  const [home, loss] = tops()
  expect(home?.text).toContain('Home')
  // Labels must not touch: if Home ends at 120 pixels, Loss may begin at 124 or lower.
  expect(loss?.top).toBeGreaterThanOrEqual((home?.bottom ?? 0) + 4)

  // The title joins the code's name and its reason from the memo by a line break, so this also
  // checks that the memo was taken apart.
  await page.getByTitle('Loss\nbecause it went').click()
  const menu = page.getByRole('dialog', { name: 'Code: Loss' })
  await expect.element(menu).toHaveTextContent('because it went')
  await expect.element(menu).toHaveTextContent('Memo on this passageAsk her again.')
  await expect.element(menu).toHaveTextContent('Quoted in Leaving')
  await menu.getByRole('button', { name: 'Rename' }).click()
  await menu.getByRole('button', { name: 'Cancel' }).click()
  // Cancel has to hand focus back to Rename, or the Enter that follows would open nothing.
  await expect.element(menu.getByRole('button', { name: 'Rename' })).toHaveFocus()
  await userEvent.keyboard('{Enter}')
  await expect.element(menu.getByLabelText('Code name')).toHaveFocus()
  // Nothing clears the field first, so the expected name holds only if typing replaces the old
  // one.
  await userEvent.keyboard('Losing{Enter}')
  await expect.element(menu).not.toBeInTheDocument()
  expect(api.codebook.update).toHaveBeenLastCalledWith('tea', 'loss', { name: 'Losing' })

  await page.getByTitle('Losing', { exact: true }).click()
  await page.getByRole('button', { name: 'Remove from this passage' }).click()
  await expect.poll(() => tops().length).toBe(1)
  // The pressed button goes away with the label; focus must land on the words of the turn, or a
  // keyboard reader would lose their place.
  expect(document.activeElement?.getAttribute('data-turn-words')).toBe('turn-2')
})

test('Tab reaches the labels of the turn that is read, not those of all others on its way', async () => {
  await openReflexiveReader()
  await expect.poll(() => tops().length).toBe(2)
  // Once turn 2 is the one being read, its first label is the next stop after its words.
  await pressOnTurn(2, '{Tab}')
  await expect.element(page.getByTitle('Home', { exact: true })).toHaveFocus()
  // Turn 2 still has labels further down, but from turn 1 two Tabs must already lead out of the
  // turns. Labels left in the Tab order would catch the focus on the way.
  await pressOnTurn(1, '{Tab}{Tab}')
  expect(document.activeElement?.closest('[data-source-segment]')).toBeNull()
})

test('a note stays beside its words, and with all that lies on them, when their turn was joined to another', async () => {
  // The note names a segment that isn't the turn pressed on below, as after a join, so its quote
  // has to lead it to the words.
  const words = { segmentId: 'joined', quote: 'tea', start: 0, end: 3 }
  await openReflexiveReader({ rta: { notes: [{ id: 'old', text: 'Why tea?', ...words }] } })
  await expect.element(page.getByRole('button', { name: 'Reading note: Why tea?' })).toBeVisible()
  await pressOnTurn(2, '{Shift>}{ArrowRight}{ArrowRight}{ArrowRight}{ArrowRight}{/Shift}')
  await page.getByRole('button', { name: 'Codes here' }).click()
  const inspector = page.getByRole('region', { name: 'Codes on this passage' })
  await expect.element(inspector).toHaveTextContent('1 note')
})

test('a note that has lost its words stands at the head of its turn', async () => {
  const words = { segmentId: 'turn-1', quote: 'warm', start: 4, end: 8 }
  await openReflexiveReader({ rta: { notes: [{ id: 'old', text: 'Why?', ...words }] } })
  const note = page.getByRole('button', { name: 'Reading note: Why?' })
  await expect.element(note).toBeVisible()
  // Distance in pixels between the note and the top of its turn, whichever is higher. It is
  // measured anew at each poll, because the note may still be moving to its place.
  const fromHead = () => {
    const turn = document.querySelector('[data-turn-words="turn-1"]')?.getBoundingClientRect()
    const { top = 0 } = tops().find(({ text }) => text === 'Why?') ?? {}
    return Math.abs(top - (turn?.top ?? 0))
  }
  await expect.poll(fromHead).toBeLessThan(10)
})

test('a letter begins a note beside the chosen words, and the next one follows it', async () => {
  await openReflexiveReader({ mode: 'familiarise' })
  // The first letter has to open the field and also be kept in it: the value must be the full Why,
  // with no letter lost while focus moves.
  await pressOnTurn(2, '{Shift>}{ArrowRight}{/Shift}Why')
  const field = page.getByRole('textbox', { name: 'Reading note' })
  await expect.element(field).toHaveValue('Why')
  await expect.element(field).toHaveFocus()
  // Escape closes the field but keeps what was written, and focus goes to the finished note.
  await userEvent.keyboard('{Escape}')
  const note = page.getByRole('button', { name: 'Reading note: Why' })
  await expect.element(note).toHaveFocus()
  await note.click()
  await page.getByRole('button', { name: 'Remove' }).click()
  await expect.element(note).not.toBeInTheDocument()
})

// The added passage has a code that isn't in the codebook and a quote that no longer fits the
// turn. It can have no label beside words, yet must still be listed and removable.
test('what lies on a turn is listed beside it, also when its words have changed', async () => {
  study.extracts = [
    ...study.extracts,
    makeAnnotation({
      ...{ id: 'lost', transcript_id: 'ruth', segment_id: 'turn-2', code_ids: ['gone'] },
      ...{ quote: 'was warm', quote_start: 8, quote_end: 16 },
    }),
  ]
  await openReflexiveReader()
  await page.getByRole('button', { name: 'Passages', exact: true }).click()
  await expect.element(page.getByText('link to the source needs review')).toBeVisible()
  await pressOnTurn(2, '{Shift>}{ArrowRight}{ArrowRight}{ArrowRight}{ArrowRight}{/Shift}')
  await page.getByRole('button', { name: 'Codes here' }).click()
  const inspector = page.getByRole('region', { name: 'Codes in this turn' })
  // Home and Loss from the first passage and the unknown code from the lost one make three codes
  // on two passages.
  await expect.element(inspector).toHaveTextContent('3 codes · 2 passages')
  await expect.element(inspector).toHaveTextContent('link to the source needs review')
  await inspector.getByRole('button', { name: 'Open Loss' }).click()
  expect(asked.openCollection).toHaveBeenCalledWith('loss')
  // With its one code taken off, the lost passage no longer counts. Two codes remain, and the
  // heading changes from the turn to the passage.
  await inspector.getByRole('button', { name: 'Remove Unavailable code' }).click()
  await expect
    .element(page.getByRole('region', { name: 'Codes on this passage' }))
    .toHaveTextContent('2 codes')
  await userEvent.keyboard('{Escape}')
  await expect.element(page.getByText('Codes on this passage')).not.toBeInTheDocument()
})
