import { useState } from 'react'
import { flushSync } from 'react-dom'
import { MemoryRouter } from 'react-router'
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { api } from '../../testing/api'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeCode } from '../../testing/makeCode'
import { makeInterview, makeStudy } from '../../testing/makeProject'
import { makeDocument } from '../../testing/makeTurn'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { SharedAudioProvider } from '../audio/SharedAudioProvider'
import { useOpenSource } from './useOpenSource'
import { usePassages } from './usePassages'

const long = `Yes. ${'I said it again and again. '.repeat(80)}`
const project = makeStudy({
  transcripts: [makeInterview({ id: 'ada' }), makeInterview({ id: 'ruth' })],
})
const extracts = [
  makeAnnotation({
    id: 'of-ada',
    transcript_id: 'ada',
    quote: 'Yes.',
    speaker: 'Ada',
  }),
  makeAnnotation({
    id: 'of-ruth',
    transcript_id: 'ruth',
    quote: long,
    speaker: 'Ruth',
    code_ids: ['home', 'away'],
  }),
]
const answers = new Map<string, (document: TranscriptDocument) => void>()
const answer = (interview: string) =>
  answers.get(interview)?.({ ...makeDocument({ text: long }), participant_pseudonym: interview })

const controller = { refresh: async () => undefined }

function Studio() {
  const [error, fail] = useState<unknown>()
  const { openSource, dialog } = useOpenSource(project, { fail, controller }, () => undefined)
  const { quote, row } = usePassages(project, openSource)
  return (
    <main>
      <p>{error instanceof Error && error.message}</p>
      {row('of-ada')}
      {row('of-ruth')}
      {quote('gone', <button type="button">Remove link</button>)}
      {dialog}
    </main>
  )
}

beforeEach(async () => {
  api.annotations.list.mockImplementation(async () => extracts)
  api.codebook.list.mockImplementation(async () => [
    makeCode({ id: 'away', name: 'Away' }),
    makeCode({ id: 'home', name: 'Home' }),
  ])
  api.transcript.load.mockImplementation(
    (_project, id) => new Promise((resolve) => answers.set(id, resolve)),
  )
  flushSync(() =>
    root.render(
      <MemoryRouter>
        <SharedAudioProvider>
          <Studio />
        </SharedAudioProvider>
      </MemoryRouter>,
    ),
  )
  await expect.element(page.getByText('A source quotation is unavailable.')).toBeVisible()
})

const passage = (name: string) => page.getByRole('button', { name: new RegExp(`^${name}.*“`) })
const openSource = () => page.getByRole('button', { name: 'Show in transcript' }).click()

test('of two sources asked for in a row, only the second one opens', async () => {
  await passage('Ada').click()
  await openSource()
  await passage('Ruth').click()
  await openSource()
  await expect.poll(() => answers.size).toBe(2)
  answer('ruth')
  const dialog = page.getByRole('dialog', { name: 'Ruth, Participant · source context' })
  await expect.element(dialog).toBeVisible()
  await expect.element(dialog.getByRole('heading', { name: 'Away, Home' })).toBeVisible()
  answer('ada')
  await userEvent.keyboard('{Escape}')
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  await expect.element(page.getByRole('button', { name: 'Show in transcript' })).toHaveFocus()
})

test('a long passage can be read to its end on its card', async () => {
  await passage('Ruth').hover()
  const card = page.getByRole('tooltip')
  await expect.element(card).toBeVisible()
  await card.hover()
  const scrolled = new Promise((done) => card.element().addEventListener('scroll', done))
  card.element().scrollTo({ top: 9999 })
  await scrolled
  await expect.element(card).toBeVisible()
  document.dispatchEvent(new Event('scroll'))
  await expect.element(card).not.toBeInTheDocument()
})
