import { type KeyboardEvent, useDeferredValue, useEffect, useMemo, useRef, useState } from 'react'
import { findRanges } from '../../../shared/coding/findRanges'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import text from '../../frame/controls/text.module.css'
import { drawInViewFirst } from '../../frame/drawInViewFirst'
import { highlight, highlightAll } from '../../transcript/highlight'
import { textRange } from '../../transcript/textRange'
import styles from './FindBar.module.css'
import { glide, wordsOf } from './goTo'
import type { ReaderPane } from './ReaderPane'
import type { ReaderProps } from './ReaderProps'
import { useReader } from './useReader'

/** Steps through the places where something was said. The text stays as it is drawn. */
export function FindBar({ pane, material }: ReaderProps) {
  const query = useReader(pane, (state) => state.query)
  const field = useRef<HTMLInputElement>(null)
  useEffect(() => field.current?.focus({ preventScroll: true }), [])
  const { matches, current, step } = useMatches({ pane, material })

  function pressKey(event: KeyboardEvent) {
    if (event.key !== 'Enter' || event.nativeEvent.isComposing) return
    event.preventDefault()
    step(event.shiftKey ? -1 : 1)
  }
  const arrow = (name: string, sign: string, by: 1 | -1) => (
    <button
      type="button"
      aria-label={name}
      className={buttons.icon}
      disabled={matches.length === 0}
      onClick={() => step(by)}
    >
      {sign}
    </button>
  )
  return (
    <search className={styles.bar}>
      <input
        ref={field}
        aria-label="Find in this interview"
        placeholder="Find in transcript"
        className={fields.field}
        value={query}
        onChange={(event) => pane.set({ query: event.currentTarget.value })}
        onKeyDown={pressKey}
      />
      <span role="status" className={text.quiet}>
        {query && (matches.length > 0 ? `${current + 1} of ${matches.length}` : 'No matches')}
      </span>
      {arrow('Previous match', '↑', -1)}
      {arrow('Next match', '↓', 1)}
      <button type="button" className={buttons.quiet} onClick={() => closeFind(pane)}>
        Close find
      </button>
    </search>
  )
}

export const closeFind = (pane: ReaderPane): void => pane.set({ isFindOpen: false, query: '' })

function useMatches({ pane, material }: Pick<ReaderProps, 'pane' | 'material'>) {
  const { turns, byTurn } = material
  const query = useReader(pane, (state) => state.query)
  const chosen = useReader(pane, (state) => state.chosen)
  // What is typed is painted first.
  const wanted = useDeferredValue(query)
  const found = useMemo(
    () =>
      turns.flatMap((turn) => {
        const spans = findRanges(turn.text, wanted)
        return spans.length > 0 ? [{ turn, spans }] : []
      }),
    [turns, wanted],
  )
  const matches = useMemo(
    () => found.flatMap(({ turn, spans }) => spans.map((span) => ({ turn, ...span }))),
    [found],
  )
  const [at, setAt] = useState({ wanted, current: 0 })
  const current = at.wanted === wanted ? at.current : 0
  const match = matches[current]

  // biome-ignore lint/correctness/useExhaustiveDependencies: words that are drawn anew are found there anew.
  useEffect(() => {
    const ends = found.flatMap(({ turn, spans }) => {
      const words = wordsOf(pane, turn.id)
      if (!words) return []
      let end: (() => void) | undefined
      const leave = drawInViewFirst(words, () => {
        end = highlightAll('found', words, spans)
      })
      return () => {
        leave()
        end?.()
      }
    })
    return () => {
      for (const end of ends) end()
    }
  }, [pane, found, byTurn, chosen])

  // biome-ignore lint/correctness/useExhaustiveDependencies: the same.
  useEffect(() => {
    const words = match && wordsOf(pane, match.turn.id)
    return words && highlight('found-here', words, match)
  }, [pane, match, byTurn, chosen])

  useEffect(() => {
    const words = match && wordsOf(pane, match.turn.id)
    if (!words || !pane.area) return
    pane.ownWay.take()
    const { top } = textRange(words, match).getBoundingClientRect()
    const area = pane.area.getBoundingClientRect()
    pane.area.scrollBy({
      top: top - (area.top + area.bottom) / 2,
      behavior: glide(),
    })
  }, [pane, match])

  /** Around the ends. */
  const step = (by: 1 | -1) =>
    setAt({ wanted, current: (current + by + matches.length) % Math.max(1, matches.length) })
  return { matches, current, step }
}
