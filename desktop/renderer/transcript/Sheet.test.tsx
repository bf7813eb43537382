import { flushSync } from 'react-dom'
import { MemoryRouter } from 'react-router'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { makeDocument } from '../../testing/makeTurn'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { SharedAudioProvider } from '../audio/SharedAudioProvider'
import { onceDrawn } from '../frame/motion/onceDrawn'
import { LineDesk } from './LineDesk'
import { OpenTranscript } from './OpenTranscript'
import { Sheet } from './Sheet'

const text = `Well,  it was the long drive home,\nand ${'nobody said a word until we '.repeat(9)}stopped.`
const words = [{ id: 'well', text: 'Well,', start: 0, end: 1 }]

test('what is heard lies over the field in the same rows, however wide the window is', () => {
  const interview = makeDocument({ text, words })
  const desk = new LineDesk(new OpenTranscript('tea', 'ruth', interview))
  const show = (width: number) =>
    flushSync(() =>
      root.render(
        <MemoryRouter>
          <SharedAudioProvider>
            <div style={{ width }}>
              <Sheet
                desk={desk}
                src="kw-audio://tea/tape"
                size="comfortable"
                font="serif"
                showsPseudonyms={false}
                isMomentHeard={false}
              />
            </div>
          </SharedAudioProvider>
        </MemoryRouter>,
      ),
    )
  const rows = () => {
    const field = page.getByLabelText('Text for line 1').element()
    const heard = document.querySelector('[data-live-text]') as HTMLElement
    const { lineHeight, paddingTop, paddingBottom } = getComputedStyle(field)
    const letters = document.createRange()
    letters.selectNodeContents(heard)
    const written = field.clientHeight - parseFloat(paddingTop) - parseFloat(paddingBottom)
    const tops = Array.from(letters.getClientRects(), ({ top }) => Math.round(top))
    return [new Set(tops).size, Math.round(written / parseFloat(lineHeight))]
  }
  for (const width of [1000, 870, 790, 730, 640]) {
    show(width)
    const [heard, written] = rows()
    expect(heard).toBeGreaterThan(3)
    expect(heard).toBe(written)
  }
})

test('an interview opens where its address leads, and stays there in larger type', async () => {
  const answers = Array.from({ length: 60 }, () => ({ text: 'Nobody said a word. '.repeat(20) }))
  const interview = makeDocument(...answers)
  const desk = new LineDesk(new OpenTranscript('tea', 'ruth', interview))
  const show = async (size: 'compact' | 'large') => {
    flushSync(() =>
      root.render(
        <MemoryRouter initialEntries={['/?line=40&letter=200']}>
          <SharedAudioProvider>
            <main style={{ height: 500, overflowY: 'auto' }}>
              <Sheet
                desk={desk}
                src={undefined}
                size={size}
                font="serif"
                showsPseudonyms={false}
                isMomentHeard={false}
              />
            </main>
          </SharedAudioProvider>
        </MemoryRouter>,
      ),
    )
    await new Promise<void>(onceDrawn)
  }
  const middle = () => {
    const { top, height } = page
      .getByLabelText('Text for line 40')
      .element()
      .getBoundingClientRect()
    return top + height / 2 - (document.querySelector('main')?.getBoundingClientRect().top ?? 0)
  }
  await show('compact')
  await expect.poll(middle).toBeCloseTo(8, -1)
  await show('large')
  await expect.poll(middle).toBeCloseTo(8, -1)
})
