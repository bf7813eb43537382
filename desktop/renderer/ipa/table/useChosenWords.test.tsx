import { MemoryRouter } from 'react-router'
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { api } from '../../../testing/api'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeCode } from '../../../testing/makeCode'
import { makeInterview, makeStudy } from '../../../testing/makeProject'
import { makeDocument } from '../../../testing/makeTurn'
import { root } from '../../../testing/pageRoot'
import '../../frame/base.css'
import { SharedAudioProvider } from '../../audio/SharedAudioProvider'
import { AnalysisStudio } from '../AnalysisStudio'

const project = makeStudy({ method_type: 'general', transcripts: [makeInterview()] })

beforeEach(() => {
  localStorage.clear()
  api.transcript.load.mockResolvedValue(
    makeDocument({ text: 'And then?' }, { text: 'The tea was cold.' }),
  )
  api.codebook.add.mockResolvedValue(makeCode({ name: 'Waiting' }))
  api.annotations.add.mockResolvedValue(makeAnnotation())
  api.ipa.list.mockResolvedValue({ pets: [], gets: [] })
  for (const lists of [api.annotations, api.codebook, api.themes, api.diary]) {
    lists.list.mockResolvedValue([])
  }
  api.history.next.mockResolvedValue({ undo: null, redo: null })
})

function openStudio() {
  root.render(
    <MemoryRouter>
      <SharedAudioProvider>
        <main style={{ height: 600 }}>
          <AnalysisStudio project={project} />
        </main>
      </SharedAudioProvider>
    </MemoryRouter>,
  )
}

test('a double click on words that are read takes the whole turn', async () => {
  openStudio()
  await page.getByRole('button', { name: 'Read', exact: true }).click()
  await page.getByText('The tea was cold.').dblClick({ position: { x: 40, y: 10 } })
  await page.getByRole('button', { name: 'Add code' }).click()
  await userEvent.keyboard('Waiting{Enter}')
  await expect
    .poll(() => api.annotations.add.mock.lastCall?.[1])
    .toMatchObject({ quote: 'The tea was cold.', segment_id: 'turn-2' })
})

test('words of a turn are chosen and coded by keyboard, which then goes on in the text', async () => {
  openStudio()
  const first = page.getByText('And then?')
  const second = page.getByText('The tea was cold.')
  await expect.element(first).toBeVisible()
  ;(first.element() as HTMLElement).focus()
  const more = '{Shift>}{ArrowRight}{/Shift}'
  await userEvent.keyboard(`{ArrowDown}${more}${more}`)
  await expect.element(page.getByText('Chosen: The tea', { exact: true })).toBeInTheDocument()
  // A space would scroll, as it does while nothing is chosen.
  let scrolls = true
  const hear = (event: KeyboardEvent) => {
    scrolls = !event.defaultPrevented
  }
  addEventListener('keydown', hear, { once: true })
  await userEvent.keyboard(' ')
  expect(scrolls).toBe(false)
  await userEvent.keyboard(`${more}{Enter}`)
  await page.getByRole('button', { name: 'Add code' }).click()
  await userEvent.keyboard('Waiting{Enter}')
  await expect
    .poll(() => api.annotations.add.mock.lastCall?.[1])
    .toMatchObject({ quote: 'The tea was', segment_id: 'turn-2' })
  await expect.element(second).toHaveFocus()
})
