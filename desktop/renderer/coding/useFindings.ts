import { useDeferredValue, useEffect, useEffectEvent, useMemo, useState } from 'react'
import { findRanges } from '../../shared/coding/findRanges'
import type { StatementSpan } from '../../shared/coding/statementSpan'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { textRange } from '../transcript/textRange'
import { drawNow, paintInWords } from './paintInWords'

interface Finding extends StatementSpan {
  turnId: string
}

interface SearchedText {
  turns: readonly Pick<TranscriptSegment, 'id' | 'text'>[]
  query: string
  /** What holds the words; another one, or another way to show them, has another `view`. */
  text: () => Element | null
  view?: unknown
  /** The place to begin at, counted from 0. */
  start?: number
  /** The attribute of the elements that hold the words of a turn and nothing else, with its id. */
  mark: string
  /** Brings letters into view. */
  show: (letters: Range) => void
}

// The current place is one of all, and lies over them.
CSS.highlights.set('kw-find-active', Object.assign(new Highlight(), { priority: 1 }))

export interface Findings {
  total: number
  /** Counted from 0. */
  current: number
  /** To the next or the one before, around the ends. */
  step: (by: 1 | -1) => void
}

/** Finds the places in an interview where something was said, and marks them. The text stays as it is drawn. */
export function useFindings(searched: SearchedText): Findings {
  const { turns, query, text, view, start = 0, mark, show } = searched
  // What is typed is painted first.
  const wanted = useDeferredValue(query)
  const found = useMemo(() => findInTurns(turns, wanted), [turns, wanted])
  const all = useMemo(
    () => [...found].flatMap(([turnId, spans]) => spans.map((span) => ({ turnId, ...span }))),
    [found],
  )
  const [at, setAt] = useState({ wanted, index: start })
  const current = at.wanted === wanted ? Math.max(0, Math.min(at.index, all.length - 1)) : 0
  const finding = all[current]

  const paintAll = useEffectEvent(() => {
    const shown = text()
    if (shown && finding) return paintInWords(shown, mark, 'kw-find', found)
  })
  const paintCurrent = useEffectEvent(() => {
    const shown = text()
    if (!shown || !finding) return
    return paintInWords(
      shown,
      mark,
      'kw-find-active',
      new Map([[finding.turnId, [finding]]]),
      drawNow,
    )
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: another view has words of its own.
  useEffect(() => paintAll(), [found, view])
  // biome-ignore lint/correctness/useExhaustiveDependencies: the same.
  useEffect(() => paintCurrent(), [finding, view])

  const showCurrent = useEffectEvent(() => {
    const words = finding && wordsOf(text(), mark, finding)
    if (words) show(textRange(words, finding))
  })
  // Not when the text changes: whoever writes in it stays where they are.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each step, each query and each view.
  useEffect(showCurrent, [wanted, at, view])

  return {
    total: all.length,
    current,
    step(by) {
      if (all.length > 0) setAt({ wanted, index: (current + by + all.length) % all.length })
    },
  }
}

const wordsOf = (text: Element | null, mark: string, { turnId }: Finding) =>
  text?.querySelector(`[${mark}="${CSS.escape(turnId)}"]`)

function findInTurns(turns: SearchedText['turns'], query: string) {
  if (!query.trim()) return new Map<string, StatementSpan[]>()
  return new Map(
    turns.flatMap(({ id, text }): [string, StatementSpan[]][] => {
      const spans = findRanges(text, query)
      return spans.length > 0 ? [[id, spans]] : []
    }),
  )
}
