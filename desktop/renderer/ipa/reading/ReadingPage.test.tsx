/*
 * Runs the reading page in a real browser, since the tests depend on layout, native selection and
 * focus. Most of them open the studio through `openIpaStudio`, act by pointer events, keys or
 * buttons, and then poll until the page has settled. `disk` stands behind the mocked API, so a
 * test fills it before opening and may look in it afterwards. Several tests share one concern:
 * when a control disappears, the focus must land on the words beside it.
 */
import { flushSync } from 'react-dom'
import { MemoryRouter } from 'react-router'
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { api } from '../../../testing/api'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeInterview } from '../../../testing/makeProject'
import { makeDocument } from '../../../testing/makeTurn'
import { disk, item, openIpaStudio, project, words } from '../../../testing/openIpaStudio'
import { root } from '../../../testing/pageRoot'
import { SharedAudioProvider } from '../../audio/SharedAudioProvider'
import { stored } from '../../study/stored'
import { AnalysisStudio } from '../AnalysisStudio'

test('what stands in a margin is level with its words, or as soon below as there is room', async () => {
  await openIpaStudio()
  const line = words(2).getBoundingClientRect()
  // Polled, because the margins get their place only after the first drawing. Less than 6 pixels
  // of difference counts as level.
  await expect.poll(() => Math.abs(item('waits').top - line.top)).toBeLessThan(6)
  // The second item can't be level with its words, as the first is in the way, so it stands 6
  // pixels below it. With 0 digits `toBeCloseTo` allows less than half a pixel either way.
  await expect.poll(() => item('cold').top - item('waits').bottom).toBeCloseTo(6, 0)
  expect(item('waits').right).toBeLessThan(line.left)
})

test('a key pressed right after words were selected is meant for them', async () => {
  await openIpaStudio()
  // Within a text node the offsets of a selection count characters, so 0 to 3 is the first three
  // letters. On the paragraph element they would count child nodes.
  const text = document.createTreeWalker(words(2), NodeFilter.SHOW_TEXT).nextNode() as Text
  text.parentElement?.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
  getSelection()?.setBaseAndExtent(text, 0, text, 3)
  dispatchEvent(new PointerEvent('pointerup'))
  // Sent in the same task as the pointerup, with nothing awaited between. A wait here would let
  // the page catch up first, and the test would no longer show that an immediate key is meant for
  // the new selection.
  document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'd', bubbles: true }))
  await expect
    .element(page.getByRole('textbox', { name: 'Descriptive note on these words' }))
    .toBeVisible()
})

test('words of several turns stay selected, to be copied', async () => {
  await openIpaStudio()
  const [first, last] = [words(1), words(2)]
  first.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
  // Both ends are elements here, so the offsets count children: from before the first child of
  // turn 1 to after the last child of turn 2.
  getSelection()?.setBaseAndExtent(first, 0, last, last.childNodes.length)
  dispatchEvent(new PointerEvent('pointerup'))
  // What was selected is looked at before any key.
  document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'Control', bubbles: true }))
  // `[\s\S]*` also matches the line breaks that the browser puts between the turns, which a plain
  // dot wouldn't.
  expect(getSelection()?.toString()).toMatch(/^And then\?[\s\S]*nobody came\.$/)
})

test('the end of a choice that moves by keyboard passes the one that is held', async () => {
  await openIpaStudio()
  words(2).focus()
  // The chosen words may be split over several marked elements, so their texts are joined. With
  // nothing chosen this is an empty string.
  const chosen = () =>
    [...document.querySelectorAll('[data-selection]')].map((part) => part.textContent).join('')
  // Shift is held over all arrows of one call and released at its end.
  const press = (arrows: string) => userEvent.keyboard(`{Shift>}${arrows}{/Shift}`)
  const text = document.createTreeWalker(words(2), NodeFilter.SHOW_TEXT).nextNode() as Text
  text.parentElement?.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
  getSelection()?.setBaseAndExtent(text, 0, text, 3)
  dispatchEvent(new PointerEvent('pointerup'))
  await expect.poll(chosen).toBe('The')
  // From its end, back to the beginning, and on over the words after it.
  await press('{ArrowLeft}{ArrowRight}')
  await expect.poll(chosen).toBe('')
  await press('{ArrowRight}')
  // Only the word after the held one is left: "The" was chosen by pointer and is no longer part of
  // it.
  await expect.poll(chosen).toBe('tea')
})

test('the key for a personal theme works on words whose statement isn’t drawn', async () => {
  await openIpaStudio()
  await page.getByRole('button', { name: 'Read & reflect' }).click()
  // Waits until the margins are empty. Pressed earlier, the key could still find a drawn
  // statement, and the test would prove nothing.
  await expect.poll(() => document.querySelector('[data-margin-key]')).toBeNull()
  words(2).focus()
  await userEvent.keyboard('{Shift>}{ArrowRight}{ArrowRight}{/Shift}p')
  await expect.element(page.getByRole('menu', { name: 'Personal theme' })).toBeVisible()
})

test('what is removed leaves the focus with the words that it stood beside', async () => {
  await openIpaStudio()
  await page.getByRole('button', { name: 'Actions for statement: Feels it' }).click()
  // End goes to the last entry of the menu and Enter takes it, which the next line confirms by the
  // statement's absence.
  await userEvent.keyboard('{End}{Enter}')
  await expect.poll(() => document.querySelector('[data-margin-key="cold"]')).toBeNull()
  // The button that had the focus went with its statement, and without help the browser would
  // leave the focus on the body.
  await expect.poll(() => document.activeElement).toBe(words(2))
})

test('what is done with chosen words leaves the focus with them, though their tools go', async () => {
  await openIpaStudio()
  words(2).focus()
  await userEvent.keyboard('{Shift>}{ArrowRight}{/Shift}')
  const save = page.getByRole('button', { name: 'Save these words as a quotation' })
  await expect.element(save).toBeVisible()
  // The focus is moved onto the button on purpose: saving takes the button away, and that is the
  // moment under test.
  save.element().focus()
  await userEvent.keyboard('{Enter}')
  // One step with Shift and the right arrow chooses one word, hence the quote "The". It's the last
  // extract on the disk, as it was added just now.
  await expect.poll(() => disk.extracts.at(-1)).toMatchObject({ quote: 'The', in_quote_bank: true })
  await expect.element(save).not.toBeInTheDocument()
  await expect.poll(() => document.activeElement).toBe(words(2))
})

test('a first reading is undisturbed, and only in that visit', async () => {
  // With no extracts the interview counts as not yet worked on, so the page opens in the
  // reflecting lens.
  disk.extracts = []
  await openIpaStudio()
  const reflect = page.getByRole('button', { name: 'Read & reflect' })
  await expect.element(reflect).toHaveAttribute('aria-pressed', 'true')
  // `flushSync` takes the page down before the next line runs, so the second opening is a new
  // mount. The disk still has no extracts, so it's the earlier visit alone that makes the
  // difference.
  flushSync(() => root.render(null))
  await openIpaStudio()
  await expect.element(reflect).toHaveAttribute('aria-pressed', 'false')
})

test('Escape lets go of the words, and then leaves the focus on the text', async () => {
  await openIpaStudio()
  await page.getByRole('button', { name: 'Focus', exact: true }).click()
  words(2).focus()
  await userEvent.keyboard('{Shift>}{ArrowRight}{/Shift}')
  const tools = page.getByRole('toolbar', { name: 'Chosen words' })
  await expect.element(tools).toBeVisible()
  // The two presses are checked apart: after the first the tools are gone but focus mode still
  // stands, and only the second ends that.
  await userEvent.keyboard('{Escape}')
  await expect.element(tools).not.toBeInTheDocument()
  await expect.element(page.getByRole('button', { name: 'Exit focus' })).toBeVisible()
  await userEvent.keyboard('{Escape}')
  await expect.element(page.getByRole('button', { name: 'Exit focus' })).not.toBeInTheDocument()
})

test('the words can be corrected from the page, and from there alone', async () => {
  await openIpaStudio()
  const edit = page.getByRole('menuitem', { name: 'Edit transcript' })
  await page.getByRole('button', { name: 'Tools' }).click()
  await expect.element(edit).toBeVisible()
  await userEvent.keyboard('{Escape}')
  await page.getByRole('switch', { name: 'Table view' }).click()
  await page.getByRole('button', { name: 'Tools' }).click()
  // Waiting for another entry shows that the menu is open. Without it the entry for editing would
  // also be missing from a menu that hasn't been drawn yet.
  await expect.element(page.getByRole('menuitem', { name: 'Earlier notes' })).toBeVisible()
  expect(edit.query()).toBeNull()
})

test('an interview that can’t be read leaves a way to the others', async () => {
  const others = [
    makeInterview({ title: 'First talk' }),
    makeInterview({ id: 'ann', title: 'Ann' }),
  ]
  // Comes before the render, because the test needs the mocked load below to be asked for the
  // interview.
  stored.transcripts.expire()
  // Only `ruth` fails. Another id gets the file on the disk, which is why "And then?" appears once
  // Ann is chosen.
  api.transcript.load.mockImplementation(async (_project, id) => {
    if (id === 'ruth') throw new Error('This interview’s file is damaged.')
    return disk.file
  })
  flushSync(() =>
    root.render(
      <MemoryRouter>
        <SharedAudioProvider>
          <AnalysisStudio project={{ ...project, transcripts: others }} />
        </SharedAudioProvider>
      </MemoryRouter>,
    ),
  )
  await expect.element(page.getByText('This interview’s file is damaged.')).toBeVisible()
  await page.getByRole('button', { name: / Interview$/ }).click()
  await page.getByRole('dialog').getByRole('button', { name: 'Ann' }).click()
  await expect.element(page.getByText('And then?')).toBeVisible()
})

test('an interview that couldn’t be read is tried again where it would stand', async () => {
  stored.transcripts.expire()
  // Rejects a single call, so the load that "Try again" starts meets the usual mock and succeeds.
  api.transcript.load.mockRejectedValueOnce(new Error('Another program has the file.'))
  await openIpaStudio('Another program has the file.')
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect.element(page.getByText('And then?')).toBeVisible()
})

test('a control that goes with what it did leaves the focus beside it', async () => {
  // The quotation on turn 1 is for the second half of the test, where the table shows a button for
  // it.
  disk.extracts = [
    makeAnnotation({ transcript_id: 'ruth', segment_id: 'turn-1', in_quote_bank: true }),
    ...disk.extracts,
  ]
  // Set before opening, so that the page starts with linguistic notes only and has a "Show all
  // notes" button to press.
  localStorage.setItem(`kw-ipa-notes-pass-${project.id}`, 'linguistic')
  await openIpaStudio()
  // Presses a control by keyboard and waits until it's gone. The focus is put on it first, since
  // only a focused control can lose the focus by going.
  const press = async (name: string | RegExp) => {
    const control = page.getByRole('button', { name })
    await expect.element(control).toBeVisible()
    ;(control.element() as HTMLElement).focus()
    await userEvent.keyboard('{Enter}')
    await expect.element(control).not.toBeInTheDocument()
  }
  await press('Show all notes')
  await expect.poll(() => document.activeElement?.closest('[data-ipa-head]')).not.toBeNull()
  words(2).focus()
  await userEvent.keyboard('{Shift>}{ArrowRight}{/Shift}')
  await press('Clear selection')
  await expect.poll(() => document.activeElement).toBe(words(2))
  await userEvent.keyboard('{Shift>}{ArrowRight}{/Shift}')
  const tool = page.getByRole('button', { name: 'More ›' })
  await expect.element(tool).toBeVisible()
  ;(tool.element() as HTMLElement).focus()
  // Here the control goes by Escape and not by its own action, and the focus must come back to the
  // words all the same.
  await userEvent.keyboard('{Escape}')
  await expect.element(tool).not.toBeInTheDocument()
  await expect.poll(() => document.activeElement).toBe(words(2))

  await page.getByRole('switch', { name: 'Table view' }).click()
  const saved = page.getByRole('button', { name: /^Turn 1 is a saved quotation/ })
  ;(saved.element() as HTMLElement).focus()
  await userEvent.keyboard('{Enter}')
  // An answer never comes before the menu has gone.
  api.annotations.takeOutOfBank.mockImplementationOnce(async () => {
    // Leaves the menu 50 milliseconds to close, so that the button disappears after the focus has
    // returned to it.
    await new Promise((done) => setTimeout(done, 50))
    disk.extracts = disk.extracts.map((extract) => ({ ...extract, in_quote_bank: false }))
    return disk.extracts
  })
  await page.getByRole('menuitem', { name: 'Remove from saved quotations' }).click()
  await expect.element(saved).not.toBeInTheDocument()
  await expect.poll(() => document.activeElement).toBe(words(1))
})

test('the head that folded comes back at the start, and folds again after a jump from there', async () => {
  const answer = { speaker: 'Ruth', text: 'The tea was cold.' }
  // Sixty answers after one question make the pane long enough to scroll well past the point where
  // the head folds.
  disk.file = makeDocument({ speaker: 'Interviewer', text: 'And then?' }, ...Array(60).fill(answer))
  await openIpaStudio()
  const pane = document.querySelector('[aria-label="Interview passages"]') as HTMLElement
  const head = () =>
    document.querySelector('[data-focus-header]')?.getAttribute('data-focus-header')
  // Scrolls 200 pixels further at each poll, so the head is given fresh scrolling until it folds.
  const readOn = () => {
    pane.scrollTop += 200
    return head()
  }
  await expect.poll(readOn).toBe('collapsed')
  pane.scrollTop = 0
  await expect.poll(head).toBe('expanded')
  // One jump from the very start, unlike the small steps above: a single scroll must be enough to
  // fold the head again.
  pane.scrollTop = 1000
  await expect.poll(head).toBe('collapsed')
})
