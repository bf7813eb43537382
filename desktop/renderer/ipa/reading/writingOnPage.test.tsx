/*
 * Drives the opened studio by key, press and scroll, and checks how notes and statements on an
 * interview's words are written, kept, left, refused and removed. Results are read from the page,
 * and in many tests also from `disk`, which holds the extracts and turn fields that the mocked
 * `api` has stored. A test that needs its own interview puts it in `disk.file` before the studio
 * is opened. Slow and failing saves are queued on the mocks as one-time answers, so they must be
 * set before the key that starts the save.
 */
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { Annotation } from '../../../shared/coding/annotations'
import { api } from '../../../testing/api'
import { makeDocument } from '../../../testing/makeTurn'
import { disk, item, openIpaStudio, project, words } from '../../../testing/openIpaStudio'
import { heldTexts } from '../heldTexts'

/** Chooses the last word but one of the answer, and begins a note on it. */
async function beginNote() {
  // Each arrow with Shift takes in one more word, so two of them choose "The tea", the quote that
  // is expected below. The closing `d` is the key that opens the field and is not written into it.
  words(2).focus()
  await userEvent.keyboard('{Shift>}{ArrowRight}{ArrowRight}{/Shift}d')
}
/**
 * A locator looks the field up anew at each use, so this one serves all tests, before the field
 * exists and after it has gone. It fits a descriptive note on chosen words, not one on a whole
 * answer.
 */
const note = page.getByRole('textbox', { name: 'Descriptive note on these words' })

/** Keeps the next note from being stored until the answer is called. */
function holdNextNote(): () => void {
  // The promise runs its function at once, so `store` is already the real release when this helper
  // returns.
  let store = () => {}
  const held = new Promise<void>((resolve) => {
    store = resolve
  })
  // Only one call of `add` is held, and later calls are answered as usual. After the wait the same
  // arguments go to the mock's own implementation, so the held note does reach `disk`.
  api.annotations.add.mockImplementationOnce(async (...args) => {
    await held
    return api.annotations.add.getMockImplementation()?.(...args) as Promise<Annotation>
  })
  return () => store()
}

test('a statement is written on a word that was chosen by two quick presses', async () => {
  await openIpaStudio()
  // The position counts from the corner of the element, so the presses land near the start of the
  // text and not at its middle.
  await userEvent.dblClick(words(2), { position: { x: 12, y: 8 } })
  // The first `s` is the key for a statement, and only "Sips" is its text.
  await userEvent.keyboard('sSips')
  await expect
    .element(page.getByRole('textbox', { name: 'Experiential statement on these words' }))
    .toHaveValue('Sips')
})

test('what is typed while a note is being kept stays to be kept next', async () => {
  await openIpaStudio()
  await beginNote()
  const store = holdNextNote()
  await userEvent.keyboard('A first sip{Enter}')
  // Waiting for this label makes sure that the first note is on its way before more is typed.
  await expect.element(page.getByRole('button', { name: 'Saving…' })).toBeVisible()
  await userEvent.keyboard(' Then')
  store()
  await expect
    .element(page.getByRole('button', { name: 'Descriptive note: A first sip' }))
    .toBeVisible()
  // The stored text has left the field, and so has the blank before "Then".
  await expect.element(note).toHaveValue('Then')
  const line = words(2).getBoundingClientRect()
  // The new note must stand within 6 pixels of the top of its words. It is polled, as the place
  // may settle only after a few frames.
  await expect.poll(() => Math.abs(item('ann:new-2').top - line.top)).toBeLessThan(6)
  expect(disk.extracts.at(-1)).toMatchObject({ note_text: 'A first sip', quote: 'The tea' })
  // A note is kept in two places: as an extract with its quote, and in the turn's own field.
  expect(disk.file.segments[1]?.exploratory_notes).toBe('A first sip')
})

test('a note that is left while it is being kept isn’t said to wait, which would move the words', async () => {
  await openIpaStudio()
  await beginNote()
  const store = holdNextNote()
  await userEvent.keyboard('Sips{Enter}')
  // A dispatched event reaches the listeners for a press, but the browser doesn't move the focus
  // for it as it would for a real one.
  document.body.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
  await expect.element(note).not.toBeInTheDocument()
  // `elements()` looks once and doesn't retry. It has to come before `store()`, while the note is
  // still held, or it would show nothing about the waiting time.
  expect(page.getByText('Not saved yet: a note').elements()).toEqual([])
  store()
  await expect.element(page.getByRole('button', { name: 'Descriptive note: Sips' })).toBeVisible()
})

test('a next note is begun while the last is being kept, whatever its first letter', async () => {
  await openIpaStudio()
  await beginNote()
  const store = holdNextNote()
  // Control with Enter keeps the note and leaves the field open for the next. "sore" and "so"
  // begin with the key for a statement: if the focus fell back to the words, a statement "ore"
  // would be begun instead.
  await userEvent.keyboard('Sips{Control>}{Enter}{/Control}sore{Control>}{Enter}{/Control}so')
  store()
  await expect.element(page.getByRole('button', { name: 'Descriptive note: Sips' })).toBeVisible()
  await expect.element(page.getByRole('button', { name: 'Descriptive note: sore' })).toBeVisible()
  await expect.element(note).toHaveValue('so')
})

test('a note that begins with a blank is kept once, and its field closes', async () => {
  await openIpaStudio()
  await beginNote()
  // The blank is typed into the field, but the note is expected as "Sips", without it.
  await userEvent.keyboard(' Sips{Enter}')
  await expect.element(page.getByRole('button', { name: 'Descriptive note: Sips' })).toBeVisible()
  await expect.element(note).not.toBeInTheDocument()
})

test('a note that is refused is kept again alone, also while the next one is on its way', async () => {
  await openIpaStudio()
  await beginNote()
  let refuse = () => {}
  // One-time answers are used up in the order they were queued: the first `add`, for "Sips", gets
  // this promise, and the second, for "sore", is held by the next line. Swapping the two would
  // refuse the wrong note.
  api.annotations.add.mockReturnValueOnce(
    new Promise((_, reject) => {
      refuse = () => reject(new Error('Another program has the file.'))
    }),
  )
  const store = holdNextNote()
  await userEvent.keyboard('Sips{Control>}{Enter}{/Control}sore{Control>}{Enter}{/Control}tea')
  refuse()
  await expect.element(page.getByText('This could not be saved.')).toBeVisible()
  // The refused "Sips" comes back between "sore", which is still on its way, and "tea", which was
  // only typed.
  await expect.element(note).toHaveValue('sore\nSips\ntea')
  // Three Backspaces take out "tea", so that "sore" and "Sips" are left when Enter is pressed.
  await userEvent.keyboard('{Backspace}{Backspace}{Backspace}{Enter}')
  store()
  await expect.element(page.getByRole('button', { name: 'Descriptive note: Sips' })).toBeVisible()
  await expect.element(note).not.toBeInTheDocument()
  // Two extracts are there from the start, so the made ones begin at index 2. "sore" stands there
  // once although it was in the field at Enter, and "Sips" comes after it because it was sent
  // again later.
  const made = disk.extracts.slice(2).map(({ note_text }) => note_text)
  expect(made).toEqual(['sore', 'Sips'])
})

test('an arrow leads on while a note is being kept, which is open again if it can’t be', async () => {
  await openIpaStudio()
  words(1).focus()
  let refuse = () => {}
  api.annotations.add.mockReturnValueOnce(
    new Promise((_, reject) => {
      refuse = () => reject(new Error('The disk is full.'))
    }),
  )
  // With no words chosen, `d` begins a note on the whole answer. The arrow is pressed while the
  // save has neither succeeded nor failed.
  await userEvent.keyboard('dA question{Enter}{ArrowDown}')
  expect(document.activeElement).toBe(words(2))
  refuse()
  // The refusal opens the field of the first answer again with its text, though the focus had
  // moved on to the second.
  await expect
    .element(page.getByRole('textbox', { name: 'Descriptive note on the whole answer' }))
    .toHaveValue('A question')
  await expect.element(page.getByText('This could not be saved.')).toBeVisible()
})

test('a note is begun while the statement before it is being kept', async () => {
  await openIpaStudio()
  words(2).focus()
  const store = holdNextNote()
  await userEvent.keyboard('sIs left{Enter}dSips')
  // Only the beginning of the name is given, so the field is found whether the note is on chosen
  // words or on the whole answer.
  const field = page.getByRole('textbox', { name: /^Descriptive note/ })
  await expect.element(field).toHaveValue('Sips')
  store()
  await expect.element(page.getByRole('button', { name: /: Is left$/ })).toBeVisible()
  // The statement appears on the page while the note is being written, and must not take the focus
  // from it.
  await expect.element(field).toHaveFocus()
})

test('notes, statements and a quotation are made one after the other while the first is being kept', async () => {
  await openIpaStudio()
  words(2).focus()
  const store = holdNextNote()
  // Each letter after an Enter is a key again: `d` Sips, `l` slow, `s` Waits, `s` sits, then `q`
  // for the quotation. "ssits" is thus the key and the word "sits".
  await userEvent.keyboard('dSips{Enter}lslow{Enter}sWaits{Enter}ssits{Enter}q')
  store()
  await expect.element(page.getByText('Saved as a quotation.')).toBeVisible()
  // Only the first `add` was held, so "Sips" can stand first only if the others waited for it. The
  // quotation adds no fifth extract.
  const made = disk.extracts.slice(2).map((made) => `${made.note_kind}: ${made.note_text}`)
  expect(made).toEqual([
    'exploratory: Sips',
    'linguistic: slow',
    'experiential: Waits',
    'experiential: sits',
  ])
})

test('words are chosen for the next note while the last one is being kept', async () => {
  await openIpaStudio()
  await beginNote()
  const store = holdNextNote()
  // After Enter the choice begins afresh: one arrow gives "The", and doesn't add a third word to
  // "The tea".
  await userEvent.keyboard('Sips{Enter}{Shift>}{ArrowRight}{/Shift}lslow{Enter}')
  store()
  await expect.element(page.getByRole('button', { name: 'Linguistic note: slow' })).toBeVisible()
  expect(disk.extracts.slice(2).map(({ quote }) => quote)).toEqual(['The tea', 'The'])
})

test('what is typed on after a blank isn’t taken for the next note', async () => {
  await openIpaStudio()
  await beginNote()
  const store = holdNextNote()
  // After the blank, `s` must not act as the key for a statement. The text goes into the field of
  // the same kind, without its blank.
  await userEvent.keyboard('Sips{Enter} slowly')
  store()
  await expect.element(page.getByRole('button', { name: 'Descriptive note: Sips' })).toBeVisible()
  await expect.element(note).toHaveValue('slowly')
})

// The two runs differ in when the held note is released: between the key `s` and the word
// "drinks", or only after the whole word.
for (const isKept of [true, false]) {
  test(`the next statement on a turn is written whole, begun ${isKept ? 'just before' : 'long before'} the last one is kept`, async () => {
    await openIpaStudio()
    words(2).focus()
    const store = holdNextNote()
    // `n` begins a note too, which comes out as a descriptive one here.
    await userEvent.keyboard('sSips{Enter}nTea{Enter}s')
    const tea = page.getByRole('button', { name: 'Descriptive note: Tea' })
    if (isKept) {
      store()
      await expect.element(tea).toBeVisible()
    }
    // Its first letter is the key for a descriptive note.
    await userEvent.keyboard('drinks')
    // In the first run this is a second call, which does nothing, as a promise is resolved only
    // once.
    store()
    await expect.element(tea).toBeVisible()
    await expect
      .element(page.getByRole('textbox', { name: 'Experiential statement on the whole answer' }))
      .toHaveValue('drinks')
  })
}

test('a note that was left is there again on the same words, until it is cancelled', async () => {
  await openIpaStudio()
  await beginNote()
  // Escape closes the field without storing the note and gives the focus back to the words, so
  // that `d` works again at once.
  await userEvent.keyboard('Sips{Escape}')
  await expect.element(note).not.toBeInTheDocument()
  expect(document.activeElement).toBe(words(2))
  await userEvent.keyboard('d')
  await expect.element(note).toHaveValue('Sips')
  // `dispatchEvent` answers false when a listener has prevented the default, which is how a page
  // asks before it is closed. The unsaved "Sips" must cause that.
  expect(dispatchEvent(new Event('beforeunload', { cancelable: true }))).toBe(false)
  await page.getByRole('button', { name: 'Cancel' }).click()
  await userEvent.keyboard('d')
  await expect.element(note).toHaveValue('')
})

test('a press beside a note that is begun says that it waits, and leads back to it', async () => {
  await openIpaStudio()
  await beginNote()
  await userEvent.keyboard('Sips')
  document.body.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
  await expect.element(note).not.toBeInTheDocument()
  await expect.element(page.getByText('Not saved yet: a note')).toBeVisible()
  const notice = page.getByRole('status').filter({ hasText: 'Your note is not saved yet.' })
  // The button is looked for inside the notice, as others on the page can have the same name.
  await notice.getByRole('button', { name: 'Go on writing' }).click()
  await expect.element(note).toHaveValue('Sips')
  await expect.element(page.getByText('Not saved yet: a note')).not.toBeInTheDocument()
})

test('a note that is begun stays of the kind whose key was pressed last, also when it is left again', async () => {
  await openIpaStudio()
  await beginNote()
  // `l` doesn't begin a second note: it opens the one that was left, now as a linguistic note.
  await userEvent.keyboard('Sips{Escape}l')
  const linguistic = page.getByRole('textbox', { name: 'Linguistic note on these words' })
  await expect.element(linguistic).toHaveValue('Sips')
  await userEvent.keyboard('{Escape}')
  // Several buttons may fit this name, and a locator that finds more than one can't be clicked
  // without choosing.
  await page.getByRole('button', { name: 'Go on writing' }).first().click()
  await expect.element(linguistic).toHaveValue('Sips')
})

test('a note that is begun is gone on with from another stage too, as the kind that it was', async () => {
  await openIpaStudio()
  await beginNote()
  await userEvent.keyboard('Sips')
  // Pressing a kind while the note is open changes that note's kind, and its text stays.
  await page.getByRole('button', { name: 'Linguistic' }).click()
  await page.getByRole('button', { name: 'Personal themes' }).click()
  await page.getByRole('button', { name: 'Go on writing' }).click()
  await expect
    .element(page.getByRole('textbox', { name: 'Linguistic note on these words' }))
    .toHaveValue('Sips')

  await page.getByRole('button', { name: 'Conceptual' }).click()
  // Goes to the themes and back, after which the note must still have the kind it was given last.
  for (const stage of ['Personal themes', 'Read and annotate']) {
    // By keyboard, nothing is pressed beside the note.
    page.getByRole('button', { name: stage }).element().focus()
    await userEvent.keyboard('{Enter}')
  }
  await page.getByRole('button', { name: 'Go on writing' }).click()
  await expect
    .element(page.getByRole('textbox', { name: 'Conceptual note on these words' }))
    .toHaveValue('Sips')
})

test('a statement that is rewritten is stored, though the window narrows meanwhile', async () => {
  await openIpaStudio()
  await page.getByRole('button', { name: 'Actions for statement: Feels it' }).click()
  await page.getByRole('menuitem', { name: 'Edit statement' }).click()
  await userEvent.keyboard(' all')
  await page.viewport(600, 800)
  // Waits until the narrow layout is in place, where the statement stands below its words instead
  // of beside them.
  await expect.poll(() => item('cold').top).toBeGreaterThan(words(2).getBoundingClientRect().bottom)
  // Only the first save fails. The field must keep the text, so that a second Enter stores it
  // whole.
  api.annotations.update.mockRejectedValueOnce(new Error('The disk is full.'))
  await userEvent.keyboard(' over{Enter}')
  await expect.element(page.getByText('The disk is full.')).toBeVisible()
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByRole('button', { name: /: Feels it all over$/ })).toBeVisible()
  // A function, so that each poll reads the disk anew.
  const written = () => disk.extracts.find(({ id }) => id === 'cold')?.note_text
  await expect.poll(written).toBe('Feels it all over')
})

test('a statement that is emptied to be written anew stays until it is', async () => {
  await openIpaStudio()
  await page.getByRole('button', { name: 'Actions for statement: Feels it' }).click()
  await page.getByRole('menuitem', { name: 'Edit statement' }).click()
  await page.getByRole('textbox', { name: 'Experiential statement for turn' }).fill('')
  // As when the window is about to close.
  expect(await heldTexts.flush()).toBe(true)
  expect(disk.extracts.find(({ id }) => id === 'cold')?.note_text).toBe('Feels it')
})

test('a note that is open while a change is undone goes on from what that brings back', async () => {
  const earlier = makeDocument({ text: 'And then?', linguistic_notes: 'Short' })
  disk.file = makeDocument({ text: 'And then?', linguistic_notes: 'Short and sad' })
  // Set before the studio opens, so that there is a change for the Undo button to offer.
  api.history.next.mockResolvedValue({ undo: 'Edit note', redo: null })
  let answer = () => {}
  const held = new Promise<void>((resolve) => {
    answer = resolve
  })
  // The undo is held until `answer()` is called, and only then is the earlier document put on the
  // disk. This leaves time to open the note and type in it.
  api.history.undo.mockImplementationOnce(async () => {
    await held
    disk.file = earlier
    return { label: 'Edit note', files: ['transcripts/ruth.json'] }
  })
  await openIpaStudio()
  await page.getByRole('button', { name: /^Undo/ }).click()
  await page.getByRole('button', { name: 'Linguistic note: Short and sad' }).click()
  await userEvent.keyboard(' now')
  answer()
  const field = page.getByRole('textbox', { name: 'Linguistic note' })
  // The first " now" was typed on "Short and sad", the text that is undone, and goes with it. The
  // second is added to "Short" and gives "Short now".
  await expect.element(field).toHaveValue('Short')
  await userEvent.keyboard(' now')
  await expect.poll(() => disk.file.segments[0]?.linguistic_notes).toBe('Short now')
})

test('what is being written comes along into view when the window gets smaller', async () => {
  const answers = Array.from({ length: 30 }, () => ({ text: 'The tea was cold. '.repeat(8) }))
  disk.file = makeDocument({ text: 'And then?' }, ...answers)
  await openIpaStudio()
  words(6).focus()
  await userEvent.keyboard('s')
  const field = page.getByRole('textbox', { name: 'Experiential statement on the whole answer' })
  await expect.element(field).toBeVisible()
  await page.viewport(600, 500)
  // A ratio of 1 asks for the whole field, not just an edge of it.
  await expect.element(field).toBeInViewport({ ratio: 1 })
})

test('a note can be typed on after its words were scrolled out of sight', async () => {
  const answers = Array.from({ length: 60 }, () => ({ text: 'The tea was cold.' }))
  disk.file = makeDocument({ text: 'And then?' }, ...answers)
  await openIpaStudio()
  words(2).focus()
  await userEvent.keyboard('d')
  const pane = page.getByRole('region', { name: 'Interview passages' }).element()
  const composer = page.getByRole('dialog', { name: 'Note on the whole answer' })
  await composer.getByRole('textbox').fill('Cold')
  pane.scrollTop = pane.scrollHeight
  // The mark goes when the words are out of sight, but the composer itself must stay on the page
  // with its text.
  await expect.element(composer).not.toHaveAttribute('data-placed')
  // The browser looks where the focus is as it draws.
  await new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn)))
  pane.scrollTop = 0
  await expect.element(composer).toHaveAttribute('data-placed')
  // Nothing is pressed first, so " tea" arrives only if the field kept the focus all through the
  // scrolling.
  await userEvent.keyboard(' tea')
  await expect.element(composer.getByRole('textbox')).toHaveValue('Cold tea')
})

test('a statement that begins below the foot of the text comes into view as a whole', async () => {
  // Made small before the studio opens, so that the foot measured below is the one that holds when
  // the statement is begun.
  await page.viewport(600, 500)
  const answers = Array.from({ length: 30 }, () => ({ text: 'The tea was cold.' }))
  disk.file = makeDocument({ text: 'And then?' }, ...answers)
  await openIpaStudio()
  const pane = page.getByRole('region', { name: 'Interview passages' }).element()
  const foot = pane.getBoundingClientRect().bottom
  // The last words of which any is to be seen.
  const last = [...pane.querySelectorAll<HTMLElement>('[data-source-text]')].findLast(
    (line) => line.getBoundingClientRect().bottom <= foot,
  )
  // Without `preventScroll` the browser might scroll the line into view by itself, and the
  // statement would no longer begin at the foot.
  last?.focus({ preventScroll: true })
  await userEvent.keyboard('s')
  const hint = page.getByText('↵ keep · ⇧↵ another line · esc leave')
  await expect.element(hint).toBeInViewport({ ratio: 1 })
})

test('a note that is emptied stays open to be written anew, and goes when it is left empty', async () => {
  disk.file = makeDocument({ text: 'And then?', linguistic_notes: 'Short' })
  await openIpaStudio()
  await page.getByRole('button', { name: 'Linguistic note: Short' }).click()
  const field = page.getByRole('textbox', { name: 'Linguistic note' })
  await field.fill('')
  // In a turn's own note Enter makes a new line, whereas in a note on chosen words it keeps the
  // note.
  await userEvent.keyboard('Quick{Enter}')
  await expect.element(field).toHaveValue('Quick\n')
  await userEvent.keyboard('and low')
  await expect.poll(() => disk.file.segments[0]?.linguistic_notes).toBe('Quick\nand low')
  await field.fill('')
  // Leaving the field empty is what removes the note; emptying it before did not.
  await userEvent.keyboard('{Escape}')
  await expect.element(page.getByText('Linguistic note removed.')).toBeVisible()
  expect(disk.file.segments[0]?.linguistic_notes).toBe('')
})

test('a note that is emptied goes though the window is closed on it', async () => {
  disk.file = makeDocument({ text: 'And then?', linguistic_notes: 'Short' })
  await openIpaStudio()
  await page.getByRole('button', { name: 'Linguistic note: Short' }).click()
  await page.getByRole('textbox', { name: 'Linguistic note' }).fill('')
  const writes: Promise<unknown>[] = []
  // Listeners run before `dispatchEvent` returns, so whatever they add to `writes` is there to be
  // awaited. If none added the removal, the disk could still say "Short" below.
  dispatchEvent(new CustomEvent('lastwrites', { detail: writes }))
  await Promise.all(writes)
  expect(disk.file.segments[0]?.linguistic_notes).toBe('')
})

test('a note stays open when it becomes one of a kind that isn’t shown', async () => {
  // Set before opening, so that the studio starts with only linguistic notes shown. The note then
  // becomes a conceptual one, which this choice leaves out.
  localStorage.setItem(`kw-ipa-notes-pass-${project.id}`, 'linguistic')
  disk.file = makeDocument({ text: 'And then?', linguistic_notes: 'Short' })
  await openIpaStudio()
  await page.getByRole('button', { name: 'Linguistic note: Short' }).click()
  await page.getByRole('button', { name: 'Conceptual' }).click()
  await expect.poll(() => disk.file.segments[0]?.conceptual_notes).toBe('Short')
  await userEvent.keyboard(' and sad')
  await expect.poll(() => disk.file.segments[0]?.conceptual_notes).toBe('Short and sad')
})

test('a note that was enlarged has the focus again afterwards', async () => {
  disk.file = makeDocument({ text: 'And then?', linguistic_notes: 'Short' })
  await openIpaStudio()
  // The name is left open at its end, so the same locator still finds the note when it says "Short
  // and sad".
  const shown = page.getByRole('button', { name: /^Linguistic note: Short/ })
  await shown.click()
  await page.getByRole('button', { name: 'Enlarge' }).click()
  await expect.element(page.getByRole('button', { name: 'Done' })).toBeVisible()
  await userEvent.keyboard(' and sad{Escape}')
  await expect.element(shown).toHaveFocus()
  await expect.poll(() => disk.file.segments[0]?.linguistic_notes).toBe('Short and sad')
})

test('a note that can’t be removed stays, and nothing says that it went', async () => {
  disk.file = makeDocument({ text: 'And then?', linguistic_notes: 'Short' })
  await openIpaStudio()
  const shown = page.getByRole('button', { name: 'Linguistic note: Short' })
  await expect.element(shown).toBeVisible()
  // Only the first save fails, so the second Delete goes through.
  api.transcript.save.mockRejectedValueOnce(new Error('The disk is full.'))
  ;(shown.element() as HTMLElement).focus()
  await userEvent.keyboard('{Delete}')
  await expect.element(page.getByText('The disk is full.')).toBeVisible()
  await expect.element(shown).toBeVisible()
  expect(page.getByText('Linguistic note removed.').elements()).toEqual([])
  // The focus isn't set again: it must still be on the note after the failed removal.
  await userEvent.keyboard('{Delete}')
  await expect.element(page.getByText('Linguistic note removed.')).toBeVisible()
  expect(disk.file.segments[0]?.linguistic_notes).toBe('')
})

test('why a note can’t be saved stands there until it is, as the words would move with it at each pause', async () => {
  disk.file = makeDocument({ text: 'And then?', linguistic_notes: 'Short' })
  await openIpaStudio()
  await page.getByRole('button', { name: 'Linguistic note: Short' }).click()
  api.transcript.save.mockRejectedValueOnce(new Error('The disk is full.'))
  await userEvent.keyboard(' and')
  const reason = page.getByText('The disk is full.')
  await expect.element(reason).toBeVisible()
  await userEvent.keyboard(' sad')
  // Looked at once, right after typing: the reason must neither vanish with the next key nor stand
  // there twice. It goes when the later save succeeds.
  expect(reason.elements()).toHaveLength(1)
  await expect.element(reason).not.toBeInTheDocument()
  expect(disk.file.segments[0]?.linguistic_notes).toBe('Short and sad')
})

test('Undo takes back a removal that is still fading', async () => {
  disk.file = makeDocument({ text: 'And then?', linguistic_notes: 'Short' })
  let undone: string | undefined
  // Notes what the field holds at the moment of the undo. The answer null means that nothing was
  // undone.
  api.history.undo.mockImplementationOnce(async () => {
    undone = disk.file.segments[0]?.linguistic_notes
    return null
  })
  await openIpaStudio()
  const shown = page.getByRole('button', { name: 'Linguistic note: Short' })
  await expect.element(shown).toBeVisible()
  ;(shown.element() as HTMLElement).focus()
  // Both keys are sent in one go, without waiting between them, so the undo comes while the
  // removal is still under way.
  for (const press of [{ key: 'Delete' }, { key: 'z', ctrlKey: true }]) {
    document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', { ...press, bubbles: true }))
  }
  // An empty text shows that the removal was stored before the undo was asked for. The other way
  // round it would be "Short", and without any undo it stays undefined.
  await expect.poll(() => undone).toBe('')
})
