/*
 * Checks the stylesheet of the fragments in a real browser, since only there do words have places
 * and computed styles. One test lifts a coded passage and compares where each word stands before
 * and after; the other sets quiet listening against a mark style.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { annotationTones, toneVariables } from '../../../../shared/coding/markTones'
import { annotationFragments } from '../../../../shared/coding/passageFragments'
import { root } from '../../../../testing/pageRoot'
import '../../../frame/base.css'
import styles from './RtaAnnotatedText.module.css'

/**
 * One sentence takes 54 characters, so the text has 216. The passage from 17 to 130 runs from the
 * first “the” into the third “tea” and, at 300 pixels, over several lines.
 */
const text = 'I sat there with the tea going cold, and nobody came. '.repeat(4)
const tones = toneVariables(annotationTones('#9a4a3b', '#f8f6f1', '#2b2a26'))

function wordPlaces(): string[] {
  const range = document.createRange()
  // Each span holds a single text node, so a match's index can serve directly as an offset for the
  // range.
  return [...document.querySelectorAll('p span')].flatMap(({ firstChild: words }) =>
    [...(words?.textContent ?? '').matchAll(/\w+/g)].map(({ index, 0: word }) => {
      range.setStart(words as Node, index)
      range.setEnd(words as Node, index + word.length)
      const { left, top } = range.getBoundingClientRect()
      return `${word} ${left.toFixed(1)} ${top.toFixed(1)}`
    }),
  )
}

test('a passage lights up under the pointer without moving a word', async () => {
  root.render(
    <p data-code-marks="fill" style={{ width: 300 }}>
      {annotationFragments(text.length, [{ id: 'coded', start: 17, end: 130 }]).map((fragment) => (
        <span
          key={fragment.start}
          className={styles.fragment}
          data-annotation-state={fragment.assignmentIds.length ? 'coded' : 'plain'}
          style={tones}
        >
          {text.slice(fragment.start, fragment.end)}
        </span>
      ))}
    </p>,
  )
  await expect.element(page.getByRole('paragraph')).toBeVisible()
  // A font that arrives later would move the words by itself.
  await document.fonts.ready
  const before = wordPlaces()
  const passage = document.querySelector('[data-annotation-state="coded"]') as HTMLElement
  passage.dataset.lift = ''
  // Colours and shadows may still be on their way, so the end of the transitions is awaited before
  // they are read.
  await Promise.all(passage.getAnimations().map(({ finished }) => finished))
  expect(getComputedStyle(passage).boxShadow).toContain('2px')
  expect(getComputedStyle(passage).backgroundColor).toBe(tones['--annotation-lift'])
  expect(wordPlaces()).toEqual(before)
})

test('while one listens quietly, words are marked in no style', () => {
  root.render(
    <p data-code-marks="underline" data-listening="">
      <span className={styles.fragment} data-passive-code="" data-annotation-state="plain">
        Nobody came.
      </span>
    </p>,
  )
  const words = document.querySelector('span') as HTMLElement
  expect(getComputedStyle(words).textDecorationLine).toBe('none')
})
