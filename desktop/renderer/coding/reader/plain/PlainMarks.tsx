import type { KeyboardEvent, MouseEvent } from 'react'
import type { Annotation } from '../../../../shared/coding/annotations'
import type { Code } from '../../../../shared/coding/codes'
import { annotationFragments } from '../../../../shared/coding/passageFragments'
import type { TurnPassage } from '../../../../shared/coding/turnPassages'
import { revealCards } from '../goTo'
import type { ReaderPane } from '../ReaderPane'
import { useReader } from '../useReader'
import styles from './PlainMarks.module.css'

interface PlainMarksProps {
  pane: ReaderPane
  text: string
  passages: readonly TurnPassage[]
  codes: readonly Code[]
  tabIndex: number
}

/** A turn's text, in which marked words lead to what they are marked with. */
export function PlainMarks({ pane, text, passages, codes, tabIndex }: PlainMarksProps) {
  const ranges = passages.flatMap(({ extract: { id }, span }) => (span ? { id, ...span } : []))
  if (ranges.length === 0) return text
  return annotationFragments(text.length, ranges).map(({ start, end, assignmentIds }) => {
    const words = text.slice(start, end)
    const covering = passages.filter(({ extract }) => assignmentIds.includes(extract.id))
    if (covering.length === 0) return words
    return (
      <Mark key={start} pane={pane} passages={covering} codes={codes} tabIndex={tabIndex}>
        {words}
      </Mark>
    )
  })
}

interface MarkProps extends Omit<PlainMarksProps, 'text'> {
  children: string
}

function Mark({ pane, passages, codes, tabIndex, children }: MarkProps) {
  const ids = passages.map(({ extract }) => extract.id)
  const lead = useReader(
    pane,
    ({ pointed, picked, spoken }) =>
      [pointed, picked, spoken].find((id) => ids.includes(id)) ?? (ids[0] as string),
  )
  const isLit = useReader(pane, ({ pointed, picked }) => lead === pointed || lead === picked)
  const isSpoken = useReader(pane, ({ pointed, spoken }) => lead === spoken && lead !== pointed)
  const leading = passages.find(({ extract }) => extract.id === lead)
  const names = namesOf(
    passages.map(({ extract }) => extract),
    codes,
  )
  const open = () => revealCards(pane, ids)
  const leave = () => {
    if (pane.get().pointed === lead) pane.set({ pointed: '' })
  }

  function press(event: KeyboardEvent) {
    if (event.key !== 'Enter' && event.key !== ' ') return
    event.preventDefault()
    open()
  }
  return (
    // biome-ignore lint/a11y/useSemanticElements: words in a text, which can be selected across it.
    <span
      role="button"
      tabIndex={tabIndex}
      // What was said is its name.
      aria-description={`Coded passage: ${names}`}
      title={names}
      className={styles.mark}
      data-voice={leading?.extract.note_kind === 'voice' || undefined}
      data-lit={isLit || undefined}
      data-spoken={isSpoken || undefined}
      onMouseDown={leaveUnfocused}
      onClick={({ currentTarget }) => {
        if (getSelection()?.isCollapsed === false) return
        // A light tap is over before it can take the focus again.
        currentTarget.tabIndex = tabIndex
        currentTarget.focus({ preventScroll: true })
        open()
      }}
      onKeyDown={press}
      onFocus={({ currentTarget }) => {
        pane.set({ pointed: lead })
        // Reached by keyboard: a press of the pointer may begin a choice of words.
        if (pane.host.mode !== 'familiarise' && currentTarget.matches(':focus-visible')) open()
      }}
      onBlur={leave}
      onPointerEnter={() => pane.set({ pointed: lead })}
      onPointerLeave={leave}
    >
      {children}
    </span>
  )
}

/**
 * A press at the edge of words that take the focus selects nothing: the caret stands before them by then. Their turn
 * takes it instead, until the press has proved to be a click.
 */
function leaveUnfocused({ currentTarget: mark }: MouseEvent<HTMLElement>): void {
  const { tabIndex } = mark
  mark.removeAttribute('tabindex')
  setTimeout(() => {
    mark.tabIndex = mark.parentElement?.tabIndex ?? tabIndex
  })
}

/** What words are marked with: codes as the codebook lists them, then how they are spoken. */
export function namesOf(extracts: readonly Annotation[], codes: readonly Code[]): string {
  const applied = new Set(extracts.flatMap(({ code_ids }) => code_ids))
  const voices = extracts.filter(({ note_kind }) => note_kind === 'voice')
  return [
    ...codes.filter(({ id }) => applied.has(id)).map(({ name }) => name),
    ...voices.map(({ note_text }) => note_text),
  ].join(', ')
}
