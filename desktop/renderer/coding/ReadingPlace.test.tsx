import { flushSync } from 'react-dom'
import { expect, test } from 'vitest'
import { root } from '../../testing/pageRoot'
import { ReadingPlace } from './ReadingPlace'

const LINES = Array.from({ length: 60 }, (_, line) => `Line ${line}`)

test('the words that are read stay where they are while the frame above them folds away', async () => {
  flushSync(() =>
    root.render(
      <main style={{ display: 'flex', flexDirection: 'column', height: 400 }}>
        <header style={{ height: 90, flex: 'none', transition: 'height 200ms linear' }} />
        <section style={{ flex: 1, overflowY: 'auto', overflowAnchor: 'none' }}>
          <div>
            {LINES.map((line) => (
              <p key={line} style={{ margin: 0, height: 30 }}>
                {line}
              </p>
            ))}
          </div>
        </section>
      </main>,
    ),
  )
  const area = document.querySelector('section') as HTMLElement
  const frame = document.querySelector('header') as HTMLElement
  const leave = new ReadingPlace(area, 'p').watch()
  area.scrollTop = 600
  await new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn)))
  const topOf = () => area.querySelectorAll('p')[20]?.getBoundingClientRect().top ?? 0
  const before = topOf()
  const folded = new Promise((ended) => frame.addEventListener('transitionend', ended))
  frame.style.height = '0'
  await folded
  await expect.poll(() => Math.abs(topOf() - before)).toBeLessThan(4)
  leave()
})
