import axe from 'axe-core'
import { useState } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { Annotation } from '../../shared/coding/annotations'
import { api } from '../../testing/api'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeCode } from '../../testing/makeCode'
import { makeTurn } from '../../testing/makeTurn'
import { root } from '../../testing/pageRoot'
import { applyAppearance } from '../frame/appearance/paintAppearance'
import { palettes } from '../frame/appearance/palettes'
import '../frame/base.css'
import { isPageHeld } from '../frame/useHeldPage'
import { splitTurn, type Turns } from '../transcript/turnEdits'
import { Annotator, type AnnotatorProps } from './Annotator'
import type { AnnotatorTarget } from './AnnotatorTarget'
import { annotatorDrafts } from './annotatorDrafts'
import { draftFor } from './Draft'

const text = 'The tea went cold. Nobody came.'
const segment = makeTurn({ line_number: 12, text })
const place = { quoteStart: 19, quoteEnd: 31, x: 200, y: 100 }
const words: AnnotatorTarget = { segment, quote: 'Nobody came.', ...place }
const heard = vi.fn()
let choose: (target: AnnotatorTarget | undefined) => void

/** A transcript as the studio shows it, and one line of it as the editor does. */
function Host(props: Partial<AnnotatorProps>) {
  const [target, setTarget] = useState<AnnotatorTarget>()
  choose = setTarget
  return (
    <main>
      <p id="turn">{text}</p>
      <textarea aria-label="Text for line 12" defaultValue={text} />
      <Annotator
        projectId="tides"
        transcriptId="ana"
        transcriptTitle=""
        participant=""
        source=""
        showIpa={false}
        target={target}
        onClose={() => setTarget(undefined)}
        onNotice={(notice) => heard(notice)}
        onSegmentNote={(id, field, line) => heard(id, field, line)}
        {...props}
      />
    </main>
  )
}

beforeEach(() => {
  api.annotations.list.mockResolvedValue([])
  api.annotations.add.mockResolvedValue(makeAnnotation())
  api.themes.list.mockResolvedValue([])
  api.ipa.list.mockResolvedValue({ pets: [], gets: [] })
  api.codebook.list.mockResolvedValue([makeCode({ name: 'Home life' })])
})
async function open(target: Partial<AnnotatorTarget> = {}, props: Partial<AnnotatorProps> = {}) {
  root.render(<Host {...props} />)
  await expect.element(page.getByRole('main')).toBeVisible()
  choose({ ...words, ...target })
}

const button = (name: string) => page.getByRole('button', { name, exact: true })
const panel = page.getByRole('dialog', { name: 'Annotate turn 12' })
const press = (keys: string) => userEvent.keyboard(keys)
const pressOutside = () => userEvent.click(document.body, { position: { x: 5, y: 400 } })
const added = () => api.annotations.add.mock.calls.map(([, extract]) => extract)
const full = new Error('This Mac has run out of space.')

test('a passage is coded by keyboard alone, from a text field and back', async () => {
  root.render(<Host />)
  const field = page.getByLabelText('Text for line 12')
  await field.click()
  await press('{Control>}a{/Control}')
  choose(words)
  await expect.element(button('Add code')).toBeVisible()
  await expect.element(field).toHaveFocus()
  await press('{ArrowDown}')
  await expect.element(button('Add code')).toHaveFocus()
  await press('{Enter}')
  await expect.element(page.getByLabelText('Code')).toHaveFocus()
  await press('home{ArrowDown}')
  await expect.element(page.getByRole('option')).toHaveAttribute('aria-selected', 'true')
  await press('{Enter}')
  await expect.element(page.getByLabelText('Code')).toHaveValue('Home life')
  await press('{Enter}')
  await expect.element(panel).not.toBeInTheDocument()
  expect(heard).toHaveBeenCalledWith('Coded as “Home life”.')
  await expect.element(field).toHaveFocus()
})

test('words in a text field are not written over while the menu waits', async () => {
  root.render(<Host />)
  const field = page.getByLabelText('Text for line 12')
  await field.click()
  await press('{Control>}a{/Control}')
  choose(words)
  await expect.element(button('Add code')).toBeVisible()
  await press('Home{Backspace}')
  await expect.element(field).toHaveValue(text)
  await press('{Escape}{ArrowRight}!')
  await expect.element(field).toHaveValue(`${text}!`)
})

test('a note that a power cut has closed is open again', async () => {
  const draft = { ...draftFor({ ...words, action: 'note' }), text: 'Cold.' }
  annotatorDrafts.set('tides:ana:open', { target: words, draft })
  root.render(<Host />)
  await expect.element(page.getByLabelText('Descriptive note')).toHaveValue('Cold.')
  await button('Save').click()
  await expect.element(panel).not.toBeInTheDocument()
  expect(heard).toHaveBeenCalledWith('turn', 'exploratory_notes', 'Cold.')
  expect(annotatorDrafts.keys('tides:')).toEqual([])
})

test('a note is saved from its field, in which Enter begins a new line', async () => {
  await open({ action: 'note' })
  await page.getByLabelText('Descriptive note').click()
  await press('Cold.{Enter}Late.{Control>}{Enter}{/Control}')
  await expect.element(panel).not.toBeInTheDocument()
  expect(heard).toHaveBeenCalledWith('turn', 'exploratory_notes', 'Cold.\nLate.')
})

test('a second press on Save writes nothing more', async () => {
  let end = (_: Annotation) => {}
  api.annotations.add.mockReturnValue(
    new Promise((resolve) => {
      end = resolve
    }),
  )
  await open({ action: 'note' })
  await page.getByLabelText('Descriptive note').fill('Cold.')
  await button('Save').dblClick()
  await press('{Escape}')
  await expect.element(panel).toBeVisible()
  end(makeAnnotation())
  await expect.element(panel).not.toBeInTheDocument()
  expect(added()).toHaveLength(1)
  expect(heard.mock.calls).toEqual([
    ['turn', 'exploratory_notes', 'Cold.'],
    ['Descriptive note added.'],
  ])
})

test('an arrow during a save goes on in the text behind, and what can’t be saved is open again', async () => {
  let refuse = () => {}
  api.annotations.add.mockReturnValueOnce(
    new Promise((_, reject) => {
      refuse = () => reject(full)
    }),
  )
  root.render(<Host />)
  const field = page.getByLabelText('Text for line 12')
  await field.click()
  choose({ ...words, action: 'note' })
  const note = page.getByLabelText('Descriptive note')
  await expect.element(note).toHaveFocus()
  await press('Cold.{Control>}{Enter}{/Control}{ArrowDown}')
  expect(panel.query()).toBeNull()
  await expect.element(field).toHaveFocus()
  refuse()
  await expect.element(note).toHaveValue('Cold.')
  await expect.element(page.getByText(full.message)).toBeVisible()
  await expect.element(field).toHaveFocus()
  await button('Save').click()
  await expect.element(panel).not.toBeInTheDocument()
  expect(heard).toHaveBeenCalledWith('turn', 'exploratory_notes', 'Cold.')
})

test('after an arrow during a save, the next letters stand behind the words that the note is on', async () => {
  api.annotations.add.mockReturnValueOnce(new Promise(() => undefined))
  root.render(<Host />)
  const field = page.getByLabelText('Text for line 12')
  await field.click()
  ;(field.element() as HTMLTextAreaElement).setSelectionRange(19, 31)
  choose({ ...words, action: 'note' })
  await expect.element(page.getByLabelText('Descriptive note')).toHaveFocus()
  await press('Cold.{Control>}{Enter}{/Control}{ArrowDown}So.')
  await expect.element(field).toHaveValue(`${text}So.`)
})

test('what is typed during a save is a note of its own on the same words', async () => {
  let end = (_: Annotation) => {}
  api.annotations.add.mockReturnValueOnce(
    new Promise((resolve) => {
      end = resolve
    }),
  )
  await open({ action: 'note' })
  const note = page.getByLabelText('Descriptive note')
  await expect.element(note).toHaveFocus()
  await press('Cold.{Control>}{Enter}{/Control}Late.')
  end(makeAnnotation())
  await expect.element(note).toHaveValue('Late.')
  await press('{Control>}{Enter}{/Control}')
  await expect.element(panel).not.toBeInTheDocument()
  expect(added().map(({ note_text }) => note_text)).toEqual(['Cold.', 'Late.'])
})

test('a press outside closes a panel only while nothing is written in it', async () => {
  await open({ action: 'note' })
  await expect.element(panel).toBeVisible()
  await pressOutside()
  await expect.element(panel).not.toBeInTheDocument()

  choose({ ...words, action: 'note' })
  await page.getByLabelText('Descriptive note').fill('Cold.')
  await pressOutside()
  choose({ ...words, action: 'mark:risk' })
  await expect.element(page.getByRole('status')).toHaveTextContent('Save or cancel this first.')
  await expect.element(page.getByLabelText('Descriptive note')).toHaveValue('Cold.')
  expect(added()).toEqual([])
  await button('Save').click()
  await expect.poll(() => heard.mock.lastCall?.[0]).toMatch(/^Flagged/)
  expect(added().map(({ note_text }) => note_text)).toEqual(['Cold.', ''])
})

test('a host that lets go of the words takes no note away', async () => {
  await open({ action: 'note' })
  await page.getByLabelText('Descriptive note').fill('Cold.')
  choose(undefined)
  await button('Save').click()
  await expect.element(panel).not.toBeInTheDocument()
  expect(added().map(({ note_text }) => note_text)).toEqual(['Cold.'])
})

/** Opens a note on words that can be corrected meanwhile, which the answer does. */
async function openNote(now = text) {
  let turns: Turns = [{ ...segment, text: now }]
  let tell = () => {}
  const subscribe = (listener: () => void) => {
    tell = listener
    return () => undefined
  }
  const getDocument = () => ({ segments: turns })
  await open({ action: 'note' }, { interview: { subscribe, getDocument } })
  return (now: Turns) => {
    turns = now
    tell()
  }
}

test('words that are corrected while a note is written on them are saved as they stand by then', async () => {
  const correct = await openNote()
  await page.getByLabelText('Descriptive note').fill('Cold.')
  for (const now of [`Well, ${text}`, `Well, ${text.replace('Nobody', 'Nobody at all')}`]) {
    correct([{ ...segment, text: now }])
    await expect.element(panel).toBeVisible()
  }
  await expect.element(panel).toHaveTextContent('Nobody at all came.')
  await button('Save').click()
  await expect.element(panel).not.toBeInTheDocument()
  expect(added()).toMatchObject([{ quote: 'Nobody at all came.', quote_start: 25, quote_end: 44 }])
})

test('words that were typed beside before a note was opened on them are saved where they stand', async () => {
  await openNote(`Well, ${text}`)
  await page.getByLabelText('Descriptive note').fill('Cold.')
  await button('Save').click()
  await expect.element(panel).not.toBeInTheDocument()
  expect(added()).toMatchObject([{ quote: 'Nobody came.', quote_start: 25, quote_end: 37 }])
})

test('words whose line is split while a note is written on them are saved with their own part', async () => {
  const correct = await openNote()
  await page.getByLabelText('Descriptive note').fill('Cold.')
  correct(splitTurn([segment], segment.id, 18, 'second'))
  await button('Save').click()
  await expect.poll(() => heard.mock.calls).toHaveLength(2)
  const place = { segment_id: 'second', quote_start: 0, quote_end: 12 }
  expect(added()).toMatchObject([{ ...place, quote: 'Nobody came.' }])
  expect(heard.mock.calls[0]).toEqual(['second', 'exploratory_notes', 'Cold.'])
})

test('Escape closes a note only while nothing is written in it', async () => {
  await open({ action: 'note' })
  await page.getByLabelText('Descriptive note').fill('Cold.')
  await press('{Escape}')
  await expect.element(page.getByRole('status')).toHaveTextContent('Save or cancel this first.')
  await page.getByLabelText('Descriptive note').fill('')
  await press('{Escape}')
  await expect.element(panel).not.toBeInTheDocument()
})

test('a link or closing the window takes no note away', async () => {
  const asksBeforeClosing = () => !dispatchEvent(new Event('beforeunload', { cancelable: true }))
  const go = (hash: string) => {
    location.hash = hash
    return location.hash
  }
  await open({ action: 'note' })
  await page.getByLabelText('Descriptive note').fill('Cold.')
  expect([go('#/projects'), asksBeforeClosing()]).toEqual(['', true])
  await expect.element(page.getByRole('status')).toHaveTextContent('Save or cancel this first.')
  await button('Cancel').click()
  expect([go('#/projects'), asksBeforeClosing()]).toEqual(['#/projects', false])
  go('')
})

test('what is pressed while a quotation is being saved follows once it is saved, and not after a failure', async () => {
  let end = { saved: (_: Annotation) => {}, failed: (_: Error) => {} }
  api.annotations.add.mockImplementation(
    () =>
      new Promise((saved, failed) => {
        end = { saved, failed }
      }),
  )
  const goOn = vi.fn()
  const quoteAndGoOn = async () => {
    await open({ action: 'quote_bank' })
    await expect.poll(() => isPageHeld(goOn)).toBe(true)
    location.hash = '#/projects'
    expect([location.hash, goOn.mock.calls]).toEqual(['', []])
  }
  await quoteAndGoOn()
  end.failed(full)
  await expect.element(panel).toHaveTextContent('run out of space')
  await button('Cancel').click()
  await expect.element(panel).not.toBeInTheDocument()
  expect([location.hash, goOn.mock.calls]).toEqual(['', []])

  await quoteAndGoOn()
  end.saved(makeAnnotation())
  await expect.poll(() => location.hash).toBe('#/projects')
  expect(goOn).toHaveBeenCalledOnce()
  expect(isPageHeld(goOn)).toBe(false)
  location.hash = ''
})

test('what could not be saved is still there, and is saved when asked again', async () => {
  api.annotations.add.mockRejectedValueOnce(full)
  await open({ action: 'note' })
  await page.getByLabelText('Descriptive note').fill('Cold.')
  await button('Save').click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('run out of space')
  await expect.element(page.getByLabelText('Descriptive note')).toHaveValue('Cold.')
  expect(heard).not.toHaveBeenCalled()
  await button('Save').click()
  await expect.element(panel).not.toBeInTheDocument()
  expect(heard).toHaveBeenCalledTimes(2)
})

test('a quotation that could not be saved at once is offered again', async () => {
  api.annotations.add.mockRejectedValueOnce(full)
  await open({ action: 'quote_bank' })
  await expect.element(panel).toHaveTextContent('run out of space')
  await button('Save').click()
  await expect.element(panel).not.toBeInTheDocument()
  expect(heard.mock.calls).toEqual([['Saved as a quotation.']])
})

test('whether codes are also quotations is remembered for the next passage', async () => {
  const box = page.getByLabelText('Also save as a quotation')
  await open({ action: 'code' })
  await box.click()
  choose({ ...words, quote: 'cold', action: 'code' })
  await expect.element(panel).toHaveTextContent('cold')
  await expect.element(box).not.toBeChecked()
})

function selectWords() {
  getSelection()?.selectAllChildren(document.getElementById('turn') as HTMLElement)
}

test('the card acts on single keys, but not on what is typed elsewhere', async () => {
  await open({}, { showIpa: true, card: true })
  const field = page.getByLabelText('Text for line 12')
  const card = page.getByRole('toolbar', { name: 'Chosen words' })
  await expect.element(card).toBeVisible()
  const typed = field.element() as HTMLTextAreaElement
  typed.select()
  await press('q')
  await expect.element(field).toHaveValue('q')
  expect(added()).toEqual([])

  typed.blur()
  selectWords()
  choose({ ...words })
  await expect.element(card).toBeVisible()
  await press('C')
  const note = page.getByRole('textbox', { name: 'Conceptual note' })
  await expect.element(note).toHaveFocus()
  await expect.element(note).toHaveValue('')
})

test('the card and the menu go with the selection, a panel stays', async () => {
  await open({}, { showIpa: true, card: true })
  selectWords()
  await expect.element(page.getByRole('toolbar')).toBeVisible()
  getSelection()?.removeAllRanges()
  await expect.element(page.getByRole('toolbar')).not.toBeInTheDocument()

  selectWords()
  choose({ ...words, wholeTurn: true })
  await button('Create experiential statement').click()
  getSelection()?.removeAllRanges()
  await expect.element(panel).toBeVisible()
  expect(button('For this section').elements()).toEqual([])
})

const corners = [
  [0, 0],
  [900, 0],
  [0, 600],
  [900, 600],
] as const
test('everything can be reached near every edge of a small window', async () => {
  await page.viewport(900, 600)
  await open({}, { showIpa: true })
  for (const [x, y] of corners) {
    for (const action of [undefined, 'ipa_note', 'pet', 'statement'] as const) {
      choose({ ...words, x, y, action })
      const last = action ? button('Cancel') : button('More…')
      await last.click({ trial: true })
      const { left, top, right, bottom } = last.element().getBoundingClientRect()
      expect(left >= 0 && top >= 0 && right <= 900 && bottom <= 600).toBe(true)
    }
  }
  await page.viewport(1200, 800)
})

async function faults(): Promise<string[]> {
  await Promise.allSettled(document.getAnimations().map(({ finished }) => finished))
  const { violations } = await axe.run('[data-kw-annotator]', { resultTypes: ['violations'] })
  return violations.flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`))
}

for (const { name, room, theme } of palettes) {
  test(`marks and refusals can be read in ${name}`, async () => {
    applyAppearance({ when: theme === 'dark' ? 'night' : 'day', room, contrast: 'standard' })
    await open({}, { showIpa: true })
    await button('More…').click()
    await button('Mark passage…').click()
    await page.getByRole('button', { name: 'Identifying detail' }).hover()
    expect(await faults()).toEqual([])
    choose({ ...words, action: 'ipa_note' })
    await button('Save').click()
    await expect.element(page.getByRole('alert')).toHaveTextContent('Write the note first.')
    expect(await faults()).toEqual([])
  })
}
