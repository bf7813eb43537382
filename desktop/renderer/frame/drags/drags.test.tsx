/*
 * Runs the drag guard on a page with elements that can be dragged, that accept a drop and that
 * refuse one. The page is built anew before each test, and its listeners write what they hear into
 * heard, in order. Two tests drag from one element to another; the other two start a drag by
 * script, which leaves it held at a chosen point.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import '../base.css'
import { nameCarried } from './DragPreview'
import { installDragGuard } from './installDragGuard'

const EVENTS = ['dragenter', 'dragover', 'dragleave', 'drop', 'dragend', 'click', 'keydown']
let removeGuard: () => void
let heard: string[]

beforeEach(() => {
  heard = []
  removeGuard = installDragGuard()
  document.body.innerHTML = `
    <p id="code" draggable="true">A code with a name</p>
    <p id="accepts" tabindex="0">Theme</p>
    <p id="refuses">Wall</p>
    <a id="link" href="#elsewhere">A link</a>
    <ul id="list" style="height: 120px; overflow: auto">${'<li>Row</li>'.repeat(40)}</ul>`
  // The guard listens on the document, so this runs first as the event bubbles. Without the type
  // set here, the guard would find none it knows and carry nothing.
  at('code').addEventListener('dragstart', ({ dataTransfer }) => {
    dataTransfer?.setData('text/kw-subpet', 'Silence')
    if (dataTransfer) nameCarried(dataTransfer, 'A code with a name', 3)
  })
  for (const id of ['accepts', 'refuses', 'code']) {
    for (const type of EVENTS) {
      // dragover comes again and again while something is held, so a repeat of the last entry is
      // not written down.
      at(id).addEventListener(
        type,
        () => heard.at(-1) !== `${id} ${type}` && heard.push(`${id} ${type}`),
      )
    }
  }
  // What is pressed in one place and released in another clicks what holds both.
  document.body.onclick = () => heard.push('page click')
  at('accepts').addEventListener('dragover', (event) => {
    event.preventDefault()
    if (event.dataTransfer) event.dataTransfer.dropEffect = 'move'
  })
})

afterEach(() => {
  removeGuard()
  document.body.onclick = null
  document.body.replaceChildren()
})

const at = (id: string) => document.getElementById(id) as HTMLElement
const preview = () => document.querySelector('[data-analysis-drag-preview]')

test('a drop reaches the element that accepts it, and nothing is clicked or selected', async () => {
  let dropped: DataTransfer | null = null
  let effect: string | undefined
  at('accepts').addEventListener('drop', (event) => {
    dropped = event.dataTransfer
  })
  at('code').addEventListener('dragend', (event) => {
    effect = event.dataTransfer?.dropEffect
  })
  await userEvent.dragAndDrop(at('code'), at('accepts'))
  // What the dragged code itself hears on the way is left out, all but its dragend. A click would
  // show up in this list and fail the test.
  expect(heard.filter((event) => !event.startsWith('code drag') || event.endsWith('end'))).toEqual([
    'accepts dragenter',
    'accepts dragover',
    'accepts drop',
    'accepts dragleave',
    'code dragend',
  ])
  expect((dropped as DataTransfer | null)?.getData('text/kw-subpet')).toBe('Silence')
  expect(effect).toBe('move')
  expect(String(getSelection())).toBe('')
  expect(preview()).toBeNull()
})

test('nothing is dropped where nothing accepts it, and nothing else can be dragged', async () => {
  await userEvent.dragAndDrop(at('code'), at('refuses'))
  expect(heard).not.toContain('refuses drop')
  expect(heard.at(-1)).toBe('code dragend')
  heard = []
  // The link carries none of the listed analysis types, so the guard prevents its drag and begins
  // none of its own.
  await userEvent.dragAndDrop(at('link'), at('accepts'))
  expect(heard.filter((event) => event.includes('drag'))).toEqual([])
})

function pickUp(clientX: number, clientY: number) {
  const dataTransfer = new DataTransfer()
  // It has to bubble to reach the guard on the document.
  const start = { bubbles: true, cancelable: true, dataTransfer, clientX, clientY }
  at('code').dispatchEvent(new DragEvent('dragstart', start))
}

test('Escape puts back what is held, and no one else hears it', async () => {
  const box = at('accepts').getBoundingClientRect()
  at('accepts').focus()
  pickUp(box.left + 5, box.top + 5)
  // Three are carried: the one that is named, and 3 - 1 = 2 more.
  expect(preview()?.textContent).toBe('A code with a name\nand 2 more')
  await userEvent.keyboard('{Escape}')
  expect(heard.slice(-2)).toEqual(['accepts dragleave', 'code dragend'])
  expect(heard).not.toContain('accepts keydown')
  expect(preview()).toBeNull()
})

test('a list moves on while something is held near its end', async () => {
  const box = at('list').getBoundingClientRect()
  // 10 pixels above the bottom is within the 32 where scrolling begins. At 7 pixels a step, 100 is
  // passed with the 15th, at 105.
  pickUp(box.left + 5, box.bottom - 10)
  await expect.poll(() => at('list').scrollTop).toBeGreaterThan(100)
  // A drag whose source has left the page must end without a release or a key.
  at('code').remove()
  await expect.poll(preview).toBeNull()
})
