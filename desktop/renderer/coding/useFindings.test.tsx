import { useRef, useState } from 'react'
import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import { FindForm } from './FindForm'
import { useFindings } from './useFindings'

const show = vi.fn<(letters: string) => void>()
const first = 'Tea (cold) at half-past, and more tea.'

function Interview() {
  const text = useRef<HTMLDivElement>(null)
  const [query, setQuery] = useState('')
  const [turns, setTurns] = useState([
    { id: 'one', text: first },
    { id: 'two', text: 'No tea.' },
  ])
  const findings = useFindings({
    turns,
    query,
    text: () => text.current,
    mark: 'data-words',
    show: (letters) => show(String(letters)),
  })
  return (
    <>
      <FindForm
        ref={null}
        query={query}
        onQuery={setQuery}
        findings={findings}
        placeholder=""
        of=" / "
        signs={['<', '>', '×']}
        close={() => undefined}
      />
      <button
        type="button"
        onClick={() => setTurns([...turns, { id: 'three', text: 'More tea.' }])}
      >
        Write
      </button>
      <div ref={text}>
        {turns.map(({ id, text }) => (
          <p key={id} data-words={id}>
            {text}
          </p>
        ))}
      </div>
    </>
  )
}

const count = page.getByRole('status')
const find = (query: string) => userEvent.fill(page.getByRole('searchbox'), query)

/** What is painted by now. */
const painted = (name: string) =>
  [...(CSS.highlights.get(name) ?? [])].map((range) => {
    const { startContainer, startOffset, endOffset } = range as StaticRange
    return startContainer.textContent?.slice(startOffset, endOffset)
  })

test('signs are found as they are, and blanks alone are nothing to look for', async () => {
  root.render(<Interview />)
  for (const [query, found] of [
    ['(COLD) at', '1 / 1'],
    ['f-p', '1 / 1'],
    ['t.a', 'No matches'],
    [' ', 'No matches'],
    ['', ''],
  ] as const) {
    await find(query)
    await expect.element(count).toHaveTextContent(found)
  }
})

test('places are stepped through around their ends, and what changes the text scrolls to none', async () => {
  root.render(<Interview />)
  await find('tea')
  await expect.element(count).toHaveTextContent('1 / 3')
  await userEvent.keyboard('{Shift>}{Enter}{/Shift}')
  await expect.element(count).toHaveTextContent('3 / 3')
  await expect.poll(() => painted('kw-find')).toEqual(['Tea', 'tea', 'tea'])
  expect(show).toHaveBeenCalledTimes(2)
  await page.getByRole('button', { name: 'Write' }).click()
  await expect.element(count).toHaveTextContent('3 / 4')
  await expect.poll(() => painted('kw-find')).toHaveLength(4)
  expect(painted('kw-find-active')).toEqual(['tea'])
  expect(show).toHaveBeenCalledTimes(2)
})
