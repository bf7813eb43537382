import { useState } from 'react'
import { flushSync } from 'react-dom'
import { MemoryRouter } from 'react-router'
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { Annotation } from '../../../shared/coding/annotations'
import { api } from '../../../testing/api'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeCode } from '../../../testing/makeCode'
import { makeInterview, makeStudy } from '../../../testing/makeProject'
import { makeDocument } from '../../../testing/makeTurn'
import { root } from '../../../testing/pageRoot'
import '../../frame/base.css'
import { SharedAudioProvider } from '../../audio/SharedAudioProvider'
import type { ReaderHost, ReflexiveHost } from './ReaderHost'
import { ReflexiveCoding } from './ReflexiveCoding'

const project = makeStudy({ method_type: 'reflexive_ta', transcripts: [makeInterview()] })
const observe = vi.fn()
const ignore = () => undefined
let codes = [makeCode()]
let extracts: Annotation[]

/** A study that answers as the stores do. */
beforeEach(() => {
  localStorage.clear()
  codes = [makeCode()]
  extracts = [
    makeAnnotation({
      ...{ transcript_id: 'ruth', segment_id: 'turn-2', code_ids: ['home'] },
      ...{ quote: 'cold', quote_start: 12, quote_end: 16 },
    }),
  ]
  const file = makeDocument({ text: 'And then?' }, { text: 'The tea was cold.' })
  api.transcript.load.mockResolvedValue(file)
  api.annotations.list.mockImplementation(async () => extracts)
  api.codebook.list.mockImplementation(async () => codes)
  api.reflexive.code.mockImplementation(async (_project, input) => {
    const { segmentId, start, end, words, codeId, name = '' } = input
    const known = extracts.find(({ quote_start }) => quote_start === start)
    if (!codeId && !codes.some((code) => code.name === name)) {
      codes = [...codes, makeCode({ id: name.toLowerCase(), name })]
    }
    const id = codeId ?? name.toLowerCase()
    return makeAnnotation({
      ...{ id: 'new', transcript_id: 'ruth', segment_id: segmentId },
      ...{ quote: words, quote_start: start, quote_end: end },
      ...known,
      code_ids: [...new Set([...(known?.code_ids ?? []), id])],
    })
  })
})

function Studio(host: Partial<ReaderHost>) {
  const [focus, setFocus] = useState(false)
  const rta: ReflexiveHost = {
    ...{ focus, setFocus, notes: [], themes: [], archivedCodeIds: [] },
    ...{ noteChange: ignore, onNoteOpen: ignore, openCollection: ignore },
    ...{ onParticipant: ignore, onQuestion: ignore },
  }
  return (
    <main style={{ display: 'grid', grid: 'minmax(0, 1fr) / auto', height: 600 }}>
      <ReflexiveCoding
        project={project}
        caseId="ruth"
        openSource={ignore}
        observe={observe}
        rta={rta}
        {...host}
      />
    </main>
  )
}

async function open(host: Partial<ReaderHost> = {}) {
  flushSync(() =>
    root.render(
      <MemoryRouter>
        <SharedAudioProvider>
          <Studio {...host} />
        </SharedAudioProvider>
      </MemoryRouter>,
    ),
  )
  await expect.element(page.getByText('And then?')).toBeVisible()
}

const picker = page.getByRole('dialog', { name: 'Code these words' })
const tools = page.getByRole('toolbar', { name: 'Selected passage actions' })
const chosen = () =>
  [...document.querySelectorAll('[data-selection]')].map((part) => part.textContent).join('')

async function choose(turn: number, keys: string) {
  document.querySelector<HTMLElement>(`[data-turn-words="turn-${turn}"]`)?.focus()
  await userEvent.keyboard(keys)
}

test('words are coded from the keyboard, with a reason that is kept once', async () => {
  await open()
  await choose(2, '{Shift>}{ArrowRight}{ArrowRight}{Alt>}{ArrowRight}{/Alt}{/Shift}')
  expect(chosen()).toBe('tea')
  await userEvent.keyboard('Lo')
  await expect.element(picker.getByRole('combobox')).toHaveValue('Lo')
  await userEvent.keyboard('ss')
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
  expect(api.annotations.update).toHaveBeenLastCalledWith('tea', 'new', { memo: 'Loss: it went' })
  expect(api.reflexive.code).toHaveBeenLastCalledWith(
    'tea',
    expect.objectContaining({ words: 'tea', start: 4, codeId: 'loss' }),
  )
  await expect.element(page.getByText('Applied “Loss” to “tea”')).toBeInTheDocument()
  expect(chosen()).toBe('')
})

test('Escape leaves one thing at a time', async () => {
  await open()
  await page.getByRole('button', { name: 'Focus', exact: true }).click()
  await choose(2, '{Shift>}{ArrowRight}{/Shift}{Control>}f{/Control}')
  await expect.element(page.getByLabelText('Find in this interview')).toHaveFocus()
  await page.getByRole('button', { name: 'Show panel' }).click()
  await tools.getByRole('button', { name: 'Apply or create code' }).click()
  await expect.element(picker).toBeVisible()

  const left = async () => [
    picker.elements().length,
    page.getByLabelText('Find in this interview').elements().length,
    page.getByRole('button', { name: 'Hide panel' }).elements().length,
    chosen(),
    page.getByRole('button', { name: 'Exit focus' }).elements().length,
  ]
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

test('while somebody reads to get to know an interview, only what is coded meanwhile stands out', async () => {
  await open({ mode: 'familiarise' })
  const state = (words: string) =>
    [...document.querySelectorAll<HTMLElement>('[data-rta-fragment]')].find(
      ({ textContent }) => textContent === words,
    )?.dataset.fresh
  const resting = page.getByText('Earlier codes resting ·')
  await expect.element(resting).toBeVisible()
  expect(state('cold')).toBeUndefined()
  await choose(2, '{Shift>}{ArrowRight}{/Shift}')
  await tools.getByRole('button', { name: 'Apply or create code' }).click()
  await userEvent.keyboard('Start{Enter}')
  await expect.poll(() => state('The')).toBe('true')
  await resting.getByRole('button', { name: 'Show' }).click()
  await expect.element(resting).not.toBeInTheDocument()

  await choose(1, '{Enter}')
  expect(observe).toHaveBeenCalledWith(expect.objectContaining({ id: 'turn-1' }), 0, 9, '')
})
