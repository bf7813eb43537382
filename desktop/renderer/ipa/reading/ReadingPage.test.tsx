import { flushSync } from 'react-dom'
import { MemoryRouter } from 'react-router'
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { type Annotation, EMPTY_FLAGS } from '../../../shared/coding/annotations'
import type { PersonalTheme } from '../../../shared/ipa/ipaThemes'
import type { TranscriptDocument } from '../../../shared/transcript/transcriptDocument'
import { api } from '../../../testing/api'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeInterview, makeStudy } from '../../../testing/makeProject'
import { makeDocument } from '../../../testing/makeTurn'
import { root } from '../../../testing/pageRoot'
import '../../frame/base.css'
import { SharedAudioProvider } from '../../audio/SharedAudioProvider'
import { PromptHost } from '../../frame/dialogs/PromptHost'
import { removeDraftsOf } from '../../frame/saving/Drafts'
import { stored } from '../../study/stored'
import { AnalysisStudio } from '../AnalysisStudio'
import { heldTexts } from '../heldTexts'

const project = makeStudy({ method_type: 'ipa', transcripts: [makeInterview()] })
const statement = (id: string, quote: string, quote_start: number, note_text: string) =>
  makeAnnotation({
    ...{ id, quote, quote_start, quote_end: quote_start + quote.length, note_text },
    ...{ transcript_id: 'ruth', segment_id: 'turn-2', note_kind: 'experiential' },
  })

let file: TranscriptDocument
let extracts: Annotation[]

/** A study that answers as the stores do. */
beforeEach(async () => {
  await page.viewport(1200, 800)
  localStorage.clear()
  removeDraftsOf(project.id)
  file = makeDocument(
    { speaker: 'Interviewer', text: 'And then?' },
    { speaker: 'Ruth', text: 'The tea was cold, and nobody came.' },
  )
  extracts = [
    statement('waits', 'tea', 4, 'Waits for someone who is late'),
    statement('cold', 'cold', 12, 'Feels it'),
  ]
  api.transcript.load.mockImplementation(async () => file)
  api.transcript.save.mockImplementation(async (_project, _interview, document) => {
    file = document
    return { ok: true }
  })
  api.annotations.list.mockImplementation(async () => extracts)
  api.annotations.add.mockImplementation(async (_project, input) => {
    const flags = { ...EMPTY_FLAGS, ...input.flags }
    const added = makeAnnotation({ ...input, flags, id: `new-${extracts.length}` } as Annotation)
    extracts = [...extracts, added]
    return added
  })
  api.annotations.update.mockImplementation(async (_project, id, patch) => {
    extracts = extracts.map((each) =>
      each.id === id ? ({ ...each, ...patch } as Annotation) : each,
    )
    return extracts.find((each) => each.id === id) as Annotation
  })
  api.annotations.remove.mockImplementation(async (_project, id) => {
    extracts = extracts.filter((each) => each.id !== id)
    return { ok: true }
  })
  api.ipa.list.mockResolvedValue({ pets: [], gets: [] })
  for (const lists of [api.codebook, api.themes, api.diary]) lists.list.mockResolvedValue([])
  api.history.next.mockResolvedValue({ undo: null, redo: null })
})

async function open(shown = 'And then?') {
  flushSync(() =>
    root.render(
      <MemoryRouter>
        <SharedAudioProvider>
          <main
            style={{ display: 'grid', grid: 'minmax(0, 1fr) / minmax(0, 1fr)', height: '100vh' }}
          >
            <AnalysisStudio project={project} />
          </main>
          <PromptHost />
        </SharedAudioProvider>
      </MemoryRouter>,
    ),
  )
  await expect.element(page.getByText(shown)).toBeVisible()
}

const words = (turn: number) =>
  document.querySelector<HTMLElement>(`[data-find-text="turn-${turn}"]`) as HTMLElement
const item = (key: string) =>
  document.querySelector(`[data-margin-key="${key}"]`)?.getBoundingClientRect() as DOMRect

/** Chooses the last word but one of the answer, and begins a note on it. */
async function beginNote() {
  words(2).focus()
  await userEvent.keyboard('{Shift>}{ArrowRight}{ArrowRight}{/Shift}d')
}
const note = page.getByRole('textbox', { name: 'Descriptive note on these words' })

test('what stands in a margin is level with its words, or as soon below as there is room', async () => {
  await open()
  const line = words(2).getBoundingClientRect()
  await expect.poll(() => Math.abs(item('waits').top - line.top)).toBeLessThan(6)
  await expect.poll(() => item('cold').top - item('waits').bottom).toBeCloseTo(6, 0)
  expect(item('waits').right).toBeLessThan(line.left)
})

test('what is typed while a note is being kept stays to be kept next', async () => {
  await open()
  await beginNote()
  let store = () => {}
  const held = new Promise<void>((resolve) => {
    store = resolve
  })
  const add = api.annotations.add.getMockImplementation()
  api.annotations.add.mockImplementationOnce(async (...args) => {
    await held
    return add?.(...args) as Promise<Annotation>
  })
  await userEvent.keyboard('A first sip{Enter}')
  await expect.element(page.getByRole('button', { name: 'Saving…' })).toBeVisible()
  await userEvent.keyboard(' Then')
  store()
  await expect
    .element(page.getByRole('button', { name: 'Descriptive note: A first sip' }))
    .toBeVisible()
  await expect.element(note).toHaveValue('Then')
  const line = words(2).getBoundingClientRect()
  await expect.poll(() => Math.abs(item('ann:new-2').top - line.top)).toBeLessThan(6)
  expect(extracts.at(-1)).toMatchObject({ note_text: 'A first sip', quote: 'The tea' })
  expect(file.segments[1]?.exploratory_notes).toBe('A first sip')
})

test('a key pressed right after words were selected is meant for them', async () => {
  await open()
  const text = document.createTreeWalker(words(2), NodeFilter.SHOW_TEXT).nextNode() as Text
  text.parentElement?.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
  getSelection()?.setBaseAndExtent(text, 0, text, 3)
  dispatchEvent(new PointerEvent('pointerup'))
  document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'd', bubbles: true }))
  await expect.element(note).toBeVisible()
})

test('words of several turns stay selected, to be copied', async () => {
  await open()
  const [first, last] = [words(1), words(2)]
  first.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
  getSelection()?.setBaseAndExtent(first, 0, last, last.childNodes.length)
  dispatchEvent(new PointerEvent('pointerup'))
  // What was selected is looked at before any key.
  document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'Control', bubbles: true }))
  expect(getSelection()?.toString()).toMatch(/^And then\?[\s\S]*nobody came\.$/)
})

test('the end of a choice that moves by keyboard passes the one that is held', async () => {
  await open()
  words(2).focus()
  const chosen = () =>
    [...document.querySelectorAll('[data-selection]')].map((part) => part.textContent).join('')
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
  await expect.poll(chosen).toBe('tea')
})

test('a note that was left is there again on the same words, until it is cancelled', async () => {
  await open()
  await beginNote()
  await userEvent.keyboard('Sips{Escape}')
  await expect.element(note).not.toBeInTheDocument()
  expect(document.activeElement).toBe(words(2))
  await userEvent.keyboard('d')
  await expect.element(note).toHaveValue('Sips')
  expect(dispatchEvent(new Event('beforeunload', { cancelable: true }))).toBe(false)
  await page.getByRole('button', { name: 'Cancel' }).click()
  await userEvent.keyboard('d')
  await expect.element(note).toHaveValue('')
})

test('a press beside a note that is begun says that it waits, and leads back to it', async () => {
  await open()
  await beginNote()
  await userEvent.keyboard('Sips')
  document.body.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
  await expect.element(note).not.toBeInTheDocument()
  await expect.element(page.getByText('Not saved yet: a note')).toBeVisible()
  const notice = page.getByRole('status').filter({ hasText: 'Your note is not saved yet.' })
  await notice.getByRole('button', { name: 'Go on writing' }).click()
  await expect.element(note).toHaveValue('Sips')
  await expect.element(page.getByText('Not saved yet: a note')).not.toBeInTheDocument()
})

test('a note that is begun is gone on with from another stage too', async () => {
  await open()
  await beginNote()
  await userEvent.keyboard('Sips')
  await page.getByRole('button', { name: 'Personal themes' }).click()
  await expect.element(note).not.toBeInTheDocument()
  await page.getByRole('button', { name: 'Go on writing' }).click()
  await expect.element(note).toHaveValue('Sips')
})

test('a statement that is rewritten is stored, though the window narrows meanwhile', async () => {
  await open()
  await page.getByRole('button', { name: 'Actions for statement: Feels it' }).click()
  await page.getByRole('menuitem', { name: 'Edit statement' }).click()
  await userEvent.keyboard(' all')
  await page.viewport(600, 800)
  await expect.poll(() => item('cold').top).toBeGreaterThan(words(2).getBoundingClientRect().bottom)
  api.annotations.update.mockRejectedValueOnce(new Error('The disk is full.'))
  await userEvent.keyboard(' over{Enter}')
  await expect.element(page.getByText('The disk is full.')).toBeVisible()
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByRole('button', { name: /: Feels it all over$/ })).toBeVisible()
  expect(extracts.find(({ id }) => id === 'cold')?.note_text).toBe('Feels it all over')
})

test('a statement that is emptied to be written anew stays until it is', async () => {
  await open()
  await page.getByRole('button', { name: 'Actions for statement: Feels it' }).click()
  await page.getByRole('menuitem', { name: 'Edit statement' }).click()
  await page.getByRole('textbox', { name: 'Experiential statement for turn' }).fill('')
  // As when the window is about to close.
  expect(await heldTexts.flush()).toBe(true)
  expect(extracts.find(({ id }) => id === 'cold')?.note_text).toBe('Feels it')
})

test('a note that is open while a change is undone goes on from what that brings back', async () => {
  const earlier = makeDocument({ text: 'And then?', linguistic_notes: 'Short' })
  file = makeDocument({ text: 'And then?', linguistic_notes: 'Short and sad' })
  api.history.next.mockResolvedValue({ undo: 'Edit note', redo: null })
  let answer = () => {}
  const held = new Promise<void>((resolve) => {
    answer = resolve
  })
  api.history.undo.mockImplementationOnce(async () => {
    await held
    file = earlier
    return { label: 'Edit note', files: ['transcripts/ruth.json'] }
  })
  await open()
  await page.getByRole('button', { name: /^Undo/ }).click()
  await page.getByRole('button', { name: 'Linguistic note: Short and sad' }).click()
  await userEvent.keyboard(' now')
  answer()
  const field = page.getByRole('textbox', { name: 'Linguistic note' })
  await expect.element(field).toHaveValue('Short')
  await userEvent.keyboard(' now')
  await expect.poll(() => file.segments[0]?.linguistic_notes).toBe('Short now')
})

test('what is being written comes along into view when the window gets smaller', async () => {
  const answers = Array.from({ length: 30 }, () => ({ text: 'The tea was cold. '.repeat(8) }))
  file = makeDocument({ text: 'And then?' }, ...answers)
  await open()
  words(6).focus()
  await userEvent.keyboard('s')
  const field = page.getByRole('textbox', { name: 'Experiential statement on the whole answer' })
  await expect.element(field).toBeVisible()
  await page.viewport(600, 500)
  await expect.element(field).toBeInViewport({ ratio: 1 })
})

test('a note can be typed on after its words were scrolled out of sight', async () => {
  const answers = Array.from({ length: 60 }, () => ({ text: 'The tea was cold.' }))
  file = makeDocument({ text: 'And then?' }, ...answers)
  await open()
  words(2).focus()
  await userEvent.keyboard('d')
  const pane = page.getByRole('region', { name: 'Interview passages' }).element()
  const composer = page.getByRole('dialog', { name: 'Note on the whole answer' })
  await composer.getByRole('textbox').fill('Cold')
  pane.scrollTop = pane.scrollHeight
  await expect.element(composer).not.toHaveAttribute('data-placed')
  // The browser looks where the focus is as it draws.
  await new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn)))
  pane.scrollTop = 0
  await expect.element(composer).toHaveAttribute('data-placed')
  await userEvent.keyboard(' tea')
  await expect.element(composer.getByRole('textbox')).toHaveValue('Cold tea')
})

test('a statement that begins below the foot of the text comes into view as a whole', async () => {
  await page.viewport(600, 500)
  const answers = Array.from({ length: 30 }, () => ({ text: 'The tea was cold.' }))
  file = makeDocument({ text: 'And then?' }, ...answers)
  await open()
  const pane = page.getByRole('region', { name: 'Interview passages' }).element()
  const foot = pane.getBoundingClientRect().bottom
  // The last words of which any is to be seen.
  const last = [...pane.querySelectorAll<HTMLElement>('[data-source-text]')].findLast(
    (line) => line.getBoundingClientRect().bottom <= foot,
  )
  last?.focus({ preventScroll: true })
  await userEvent.keyboard('s')
  const hint = page.getByText('↵ keep · ⇧↵ another line · esc leave')
  await expect.element(hint).toBeInViewport({ ratio: 1 })
})

test('a note that is emptied stays open to be written anew, and goes when it is left empty', async () => {
  file = makeDocument({ text: 'And then?', linguistic_notes: 'Short' })
  await open()
  await page.getByRole('button', { name: 'Linguistic note: Short' }).click()
  const field = page.getByRole('textbox', { name: 'Linguistic note' })
  await field.fill('')
  await userEvent.keyboard('Quick{Enter}')
  await expect.element(field).toHaveValue('Quick\n')
  await userEvent.keyboard('and low')
  await expect.poll(() => file.segments[0]?.linguistic_notes).toBe('Quick\nand low')
  await field.fill('')
  await userEvent.keyboard('{Escape}')
  await expect.element(page.getByText('Linguistic note removed.')).toBeVisible()
  expect(file.segments[0]?.linguistic_notes).toBe('')
})

test('a note that is emptied goes though the window is closed on it', async () => {
  file = makeDocument({ text: 'And then?', linguistic_notes: 'Short' })
  await open()
  await page.getByRole('button', { name: 'Linguistic note: Short' }).click()
  await page.getByRole('textbox', { name: 'Linguistic note' }).fill('')
  const writes: Promise<unknown>[] = []
  dispatchEvent(new CustomEvent('lastwrites', { detail: writes }))
  await Promise.all(writes)
  expect(file.segments[0]?.linguistic_notes).toBe('')
})

test('a note stays open when it becomes one of a kind that isn’t shown', async () => {
  localStorage.setItem(`kw-ipa-notes-pass-${project.id}`, 'linguistic')
  file = makeDocument({ text: 'And then?', linguistic_notes: 'Short' })
  await open()
  await page.getByRole('button', { name: 'Linguistic note: Short' }).click()
  await page.getByRole('button', { name: 'Conceptual' }).click()
  await expect.poll(() => file.segments[0]?.conceptual_notes).toBe('Short')
  await userEvent.keyboard(' and sad')
  await expect.poll(() => file.segments[0]?.conceptual_notes).toBe('Short and sad')
})

test('a note that was enlarged has the focus again afterwards', async () => {
  file = makeDocument({ text: 'And then?', linguistic_notes: 'Short' })
  await open()
  const shown = page.getByRole('button', { name: /^Linguistic note: Short/ })
  await shown.click()
  await page.getByRole('button', { name: 'Enlarge' }).click()
  await expect.element(page.getByRole('button', { name: 'Done' })).toBeVisible()
  await userEvent.keyboard(' and sad{Escape}')
  await expect.element(shown).toHaveFocus()
  await expect.poll(() => file.segments[0]?.linguistic_notes).toBe('Short and sad')
})

test('a note that can’t be removed stays, and nothing says that it went', async () => {
  file = makeDocument({ text: 'And then?', linguistic_notes: 'Short' })
  await open()
  const shown = page.getByRole('button', { name: 'Linguistic note: Short' })
  await expect.element(shown).toBeVisible()
  api.transcript.save.mockRejectedValueOnce(new Error('The disk is full.'))
  ;(shown.element() as HTMLElement).focus()
  await userEvent.keyboard('{Delete}')
  await expect.element(page.getByText('The disk is full.')).toBeVisible()
  await expect.element(shown).toBeVisible()
  expect(page.getByText('Linguistic note removed.').elements()).toEqual([])
  await userEvent.keyboard('{Delete}')
  await expect.element(page.getByText('Linguistic note removed.')).toBeVisible()
  expect(file.segments[0]?.linguistic_notes).toBe('')
})

test('Undo takes back a removal that is still fading', async () => {
  file = makeDocument({ text: 'And then?', linguistic_notes: 'Short' })
  let undone: string | undefined
  api.history.undo.mockImplementationOnce(async () => {
    undone = file.segments[0]?.linguistic_notes
    return null
  })
  await open()
  const shown = page.getByRole('button', { name: 'Linguistic note: Short' })
  await expect.element(shown).toBeVisible()
  ;(shown.element() as HTMLElement).focus()
  for (const press of [{ key: 'Delete' }, { key: 'z', ctrlKey: true }]) {
    document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', { ...press, bubbles: true }))
  }
  await expect.poll(() => undone).toBe('')
})

test('what is removed leaves the focus with the words that it stood beside', async () => {
  await open()
  await page.getByRole('button', { name: 'Actions for statement: Feels it' }).click()
  await userEvent.keyboard('{End}{Enter}')
  await expect.poll(() => document.querySelector('[data-margin-key="cold"]')).toBeNull()
  await expect.poll(() => document.activeElement).toBe(words(2))
})

test('what is done with chosen words leaves the focus with them, though their tools go', async () => {
  await open()
  words(2).focus()
  await userEvent.keyboard('{Shift>}{ArrowRight}{/Shift}')
  const save = page.getByRole('button', { name: 'Save these words as a quotation' })
  await expect.element(save).toBeVisible()
  save.element().focus()
  await userEvent.keyboard('{Enter}')
  await expect.poll(() => extracts.at(-1)).toMatchObject({ quote: 'The', in_quote_bank: true })
  await expect.element(save).not.toBeInTheDocument()
  await expect.poll(() => document.activeElement).toBe(words(2))
})

test('a first reading is undisturbed, and only in that visit', async () => {
  extracts = []
  await open()
  const reflect = page.getByRole('button', { name: 'Read & reflect' })
  await expect.element(reflect).toHaveAttribute('aria-pressed', 'true')
  flushSync(() => root.render(null))
  await open()
  await expect.element(reflect).toHaveAttribute('aria-pressed', 'false')
})

test('Escape lets go of the words, and then leaves the focus on the text', async () => {
  await open()
  await page.getByRole('button', { name: 'Focus', exact: true }).click()
  words(2).focus()
  await userEvent.keyboard('{Shift>}{ArrowRight}{/Shift}')
  const tools = page.getByRole('toolbar', { name: 'Chosen words' })
  await expect.element(tools).toBeVisible()
  await userEvent.keyboard('{Escape}')
  await expect.element(tools).not.toBeInTheDocument()
  await expect.element(page.getByRole('button', { name: 'Exit focus' })).toBeVisible()
  await userEvent.keyboard('{Escape}')
  await expect.element(page.getByRole('button', { name: 'Exit focus' })).not.toBeInTheDocument()
})

test('the words can be corrected from the page, and from there alone', async () => {
  await open()
  const edit = page.getByRole('menuitem', { name: 'Edit transcript' })
  await page.getByRole('button', { name: 'Tools' }).click()
  await expect.element(edit).toBeVisible()
  await userEvent.keyboard('{Escape}')
  await page.getByRole('switch', { name: 'Table view' }).click()
  await page.getByRole('button', { name: 'Tools' }).click()
  await expect.element(page.getByRole('menuitem', { name: 'Earlier notes' })).toBeVisible()
  expect(edit.query()).toBeNull()
})

test('an interview that can’t be read leaves a way to the others', async () => {
  const others = [
    makeInterview({ title: 'First talk' }),
    makeInterview({ id: 'ann', title: 'Ann' }),
  ]
  stored.transcripts.expire()
  api.transcript.load.mockImplementation(async (_project, id) => {
    if (id === 'ruth') throw new Error('This interview’s file is damaged.')
    return file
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
  api.transcript.load.mockRejectedValueOnce(new Error('Another program has the file.'))
  await open('Another program has the file.')
  await page.getByRole('button', { name: 'Try again' }).click()
  await expect.element(page.getByText('And then?')).toBeVisible()
})

test('a key that is held down in the table saves a quotation once', async () => {
  await open()
  await page.getByRole('switch', { name: 'Table view' }).click()
  await page.getByRole('cell', { name: 'And then?' }).click()
  await userEvent.keyboard('{q>4/}')
  await expect.element(page.getByText('Turn 1 saved as a quotation')).toBeVisible()
  await new Promise((done) => setTimeout(done, 100))
  expect(api.annotations.add).toHaveBeenCalledOnce()
  expect(api.annotations.update).not.toHaveBeenCalled()
})

test('a statement that was given for a new theme outlives a name that is taken', async () => {
  extracts = [makeAnnotation({ transcript_id: 'ruth', segment_id: 'turn-1', pet: 'Tea' })]
  await open()
  await page.getByRole('switch', { name: 'Table view' }).click()
  await page.getByRole('button', { name: 'Turn → Tea' }).click()
  api.ipa.addPet.mockRejectedValueOnce(new Error('A PET named "Waiting" already exists.'))
  api.ipa.addPet.mockResolvedValueOnce({} as PersonalTheme)
  await page.getByRole('menuitem', { name: /New Personal Experiential Theme/ }).click()
  await userEvent.keyboard('Waiting{Enter}')
  const statement = page.getByRole('textbox', { name: /^Experiential statement for turn 1: req/ })
  await statement.fill('Is left alone')
  await page.getByRole('button', { name: 'OK' }).click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('already exists')
  await page.getByRole('textbox', { name: /^New Personal/ }).fill('Waits')
  await userEvent.keyboard('{Enter}')
  await expect.element(page.getByText(/^"Waits" created/)).toBeVisible()
  expect(extracts.at(-1)).toMatchObject({ note_text: 'Is left alone', pet: 'Waits' })
})

test('a note that is being written on the table stays when another view or phase is pressed', async () => {
  await open()
  const table = page.getByRole('switch', { name: 'Table view' })
  await table.click()
  await page.getByRole('cell', { name: 'And then?' }).click()
  await userEvent.keyboard('n')
  const words = page.getByRole('textbox', { name: 'Descriptive note' })
  await words.fill('Asked quickly')
  await table.click()
  await expect.element(page.getByText('Save or cancel this first.')).toBeVisible()
  await page.getByRole('button', { name: 'Personal themes' }).click()
  await expect.element(words).toHaveValue('Asked quickly')
  await page.getByRole('button', { name: 'Cancel' }).click()
  await page.getByRole('button', { name: 'Personal themes' }).click()
  await expect.element(page.getByText('And then?')).not.toBeInTheDocument()
})

test('a control that goes with what it did leaves the focus beside it', async () => {
  extracts = [
    makeAnnotation({ transcript_id: 'ruth', segment_id: 'turn-1', in_quote_bank: true }),
    ...extracts,
  ]
  localStorage.setItem(`kw-ipa-notes-pass-${project.id}`, 'linguistic')
  await open()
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
  await userEvent.keyboard('{Escape}')
  await expect.element(tool).not.toBeInTheDocument()
  await expect.poll(() => document.activeElement).toBe(words(2))

  await page.getByRole('switch', { name: 'Table view' }).click()
  const saved = page.getByRole('button', { name: /^Turn 1 is a saved quotation/ })
  ;(saved.element() as HTMLElement).focus()
  await userEvent.keyboard('{Enter}')
  // An answer never comes before the menu has gone.
  const update = api.annotations.update.getMockImplementation()
  api.annotations.update.mockImplementationOnce(async (...args) => {
    await new Promise((done) => setTimeout(done, 50))
    return update?.(...args) as Promise<Annotation>
  })
  await page.getByRole('menuitem', { name: 'Remove from saved quotations' }).click()
  await expect.element(saved).not.toBeInTheDocument()
  await expect.poll(() => document.activeElement).toBe(words(1))
})

test('the table goes on with what is looked for on the page, at the same place', async () => {
  await open()
  await page.getByRole('button', { name: 'Find in this interview' }).click()
  await userEvent.keyboard('a')
  await expect.element(page.getByText('1 / 5')).toBeVisible()
  await userEvent.keyboard('{Enter}{Enter}')
  await page.getByRole('switch', { name: 'Table view' }).click()
  await expect.element(page.getByRole('table', { name: 'Analysis table' })).toBeVisible()
  await expect.element(page.getByRole('searchbox')).toHaveValue('a')
  await expect.element(page.getByText('3 / 5')).toBeVisible()
})

test('the head that folded comes back at the start, and folds again after a jump from there', async () => {
  const answer = { speaker: 'Ruth', text: 'The tea was cold.' }
  file = makeDocument({ speaker: 'Interviewer', text: 'And then?' }, ...Array(60).fill(answer))
  await open()
  const pane = document.querySelector('[aria-label="Interview passages"]') as HTMLElement
  const head = () =>
    document.querySelector('[data-focus-header]')?.getAttribute('data-focus-header')
  const readOn = () => {
    pane.scrollTop += 200
    return head()
  }
  await expect.poll(readOn).toBe('collapsed')
  pane.scrollTop = 0
  await expect.poll(head).toBe('expanded')
  pane.scrollTop = 1000
  await expect.poll(head).toBe('collapsed')
})

test('a table that is little longer than its room keeps its head, so that its end can be reached', async () => {
  await open()
  await page.getByRole('switch', { name: 'Table view' }).click()
  const table = page.getByRole('table', { name: 'Analysis table' })
  await expect.element(table).toBeVisible()
  const pane = document.querySelector('[aria-label="Interview turns"]') as HTMLElement
  ;(table.element() as HTMLElement).style.height = `${pane.clientHeight + 200}px`
  pane.scrollTop = 200
  await new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn)))
  expect(pane.scrollTop).toBe(200)
  expect(document.querySelector('[data-focus-header="expanded"]')).not.toBeNull()
})

test('the table opens at the turn to which the text has followed the voice', async () => {
  const answers = Array.from({ length: 60 }, () => ({ text: 'The tea was cold. '.repeat(20) }))
  file = makeDocument({ text: 'And then?' }, ...answers)
  await open()
  words(40).scrollIntoView()
  await expect.element(words(40)).toBeInViewport()
  await page.getByRole('switch', { name: 'Table view' }).click()
  await expect.element(page.getByRole('table')).toBeVisible()
  await expect.element(words(40)).toBeInViewport()
})

test('the cells beside a long answer are written next to the words in view', async () => {
  file = makeDocument({ text: 'And then?' }, { text: 'The tea was cold. '.repeat(900) })
  await open()
  await page.getByRole('switch', { name: 'Table view' }).click()
  const add = page.getByRole('button', { name: 'Add conceptual note for turn 2' })
  await expect.element(add).toBeInTheDocument()
  document.querySelector('[aria-label="Interview turns"]')?.scrollTo(0, 3000)
  add.element().dispatchEvent(new MouseEvent('click', { bubbles: true }))
  const cell = page.getByRole('textbox', { name: 'Conceptual note for turn 2' })
  await expect.element(cell).toHaveFocus()
  await expect.element(cell).toBeInViewport({ ratio: 1 })
})
