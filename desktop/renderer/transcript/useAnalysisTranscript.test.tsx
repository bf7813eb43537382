import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { api } from '../../testing/api'
import { makeDocument } from '../../testing/makeTurn'
import { root } from '../../testing/pageRoot'
import { onceDrawn } from '../frame/motion/onceDrawn'
import { stored } from '../study/stored'
import { useAnalysisTranscript } from './useAnalysisTranscript'

const shown: boolean[] = []

function Interview({ id }: { id: string }) {
  const isShown = useAnalysisTranscript('tides', id).value !== undefined
  if (shown.at(-1) !== isShown) shown.push(isShown)
  return isShown && 'Its words'
}

test('an interview that is opened again is shown once, and not taken away in between', async () => {
  api.transcript.load.mockImplementation(async () => makeDocument({ text: 'And then?' }))
  // Something else in the window shows it all the time.
  const leave = stored.transcripts.subscribe(['tides', 'ruth'], () => undefined)
  root.render(<Interview id="ruth" />)
  await expect.element(page.getByText('Its words')).toBeVisible()
  root.render(<Interview id="" />)
  await expect.element(page.getByText('Its words')).not.toBeInTheDocument()
  shown.length = 0
  root.render(<Interview id="ruth" />)
  await expect.element(page.getByText('Its words')).toBeVisible()
  await new Promise<void>(onceDrawn)
  expect(shown).toEqual([false, true])
  leave()
})
