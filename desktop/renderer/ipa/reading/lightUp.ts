/*
 * Marks the elements that belong to one pointed part with data attributes. Each call wipes the old
 * marks in the whole area, works out which statement and note keys the part stands for, and then
 * marks pieces of text and margin items in that part's own turn only.
 */
import { keyTokens } from './keyTokens'

const MARKS = [
  'data-lift',
  'data-join-start',
  'data-join-end',
  'data-lit',
  'data-half',
  'data-note-lit',
]
const LIT = MARKS.map((mark) => `[${mark}]`).join()

const listed = (element: Element, name: string): string[] =>
  element.getAttribute(name)?.split(' ').filter(Boolean) ?? []

/**
 * Lights up what belongs to a part of the page: a statement or a note with its words, or words with all that is written
 * on them, without drawing anything anew.
 */
export function lightUp(area: Element, part: Element | null): void {
  // This comes before the early returns, so a null part, or one outside a turn, just puts the
  // lights out.
  for (const element of area.querySelectorAll(LIT)) {
    for (const mark of MARKS) element.removeAttribute(mark)
  }
  const turn = part?.closest('[data-source-segment]')
  if (!part || !turn) return
  const item = part.closest<HTMLElement>('[data-margin-key]')
  const words = part.closest('[data-ipa-fragment]')
  // Margin keys go through keyTokens here and again in the last loop, so both sides compare in one
  // form.
  const own = item ? [keyTokens([item.dataset.marginKey ?? ''])] : []
  const isStatement = item?.dataset.kind === 'statement'
  const statements = item
    ? isStatement
      ? own
      : []
    : words
      ? listed(words, 'data-statement-ids')
      : []
  const notes = item ? (isStatement ? [] : own) : words ? listed(words, 'data-note-ids') : []
  if (statements.length + notes.length === 0) return

  const half = new Set<string>()
  const lifted = new Set<Element>()
  for (const piece of turn.querySelectorAll('[data-statement-ids], [data-note-ids]')) {
    const noted = listed(piece, 'data-note-ids')
    if (listed(piece, 'data-statement-ids').some((key) => statements.includes(key))) {
      lifted.add(piece)
      piece.toggleAttribute('data-lift', true)
      for (const key of noted) half.add(key)
    }
    piece.toggleAttribute(
      'data-note-lit',
      noted.some((key) => notes.includes(key)),
    )
  }
  // Joins need a second pass: whether the next piece is lifted is known only once the first loop
  // has ended.
  for (const piece of lifted) {
    const [before, after] = [piece.previousElementSibling, piece.nextElementSibling]
    piece.toggleAttribute('data-join-start', before !== null && lifted.has(before))
    piece.toggleAttribute('data-join-end', after !== null && lifted.has(after))
  }
  for (const each of turn.querySelectorAll<HTMLElement>('[data-margin-key]')) {
    const key = keyTokens([each.dataset.marginKey ?? ''])
    const isPointed = [...statements, ...notes].includes(key)
    each.toggleAttribute('data-lit', isPointed)
    // Notes on the words of a pointed statement are half lit, unless pointed at themselves.
    each.toggleAttribute('data-half', !isPointed && half.has(key))
  }
}
