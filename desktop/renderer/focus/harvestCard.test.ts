/*
 * Checks the texts of a harvest card without a real canvas: sessions go through `tallies`, the
 * card is drawn on a stub that collects each `fillText`, and the collected words are compared in
 * the order of drawing.
 */
import { expect, test } from 'vitest'
import { renderHarvestCard } from './harvestCard'
import { tallies } from './tallies'

/** What a card of one day with so many jars says. */
function wordsOf(jars: number[]): string[] {
  const words: string[] = []
  const context = { fillRect: () => undefined, fillText: (text: string) => words.push(text) }
  const now = new Date(2025, 2, 4, 12).getTime()
  // Every session ends at `now`, so a single jar is enough for a streak of one day.
  const session = { startedAt: now, endedAt: now, plannedMinutes: 25, focusedMinutes: 25 }
  const counts = tallies(
    jars.map((earned) => ({ ...session, jars: earned })),
    now,
  )
  const canvas = { getContext: () => context } as unknown as HTMLCanvasElement
  renderHarvestCard(canvas, 'square', { tallies: counts, monthLabel: 'March 2025' })
  // Cuts off the heading and the maker's line, which frame every card.
  return words.slice(1, -1)
}

test.each<[jars: number[], words: string[]]>([
  [[], ['0 jars', '0 m of focused work', 'March 2025', '0 focus sessions']],
  [
    [1],
    [
      '1 jar',
      '25 m of focused work',
      'March 2025',
      '1 focus session',
      '1-day focus streak',
      'Best day · 1 jar',
    ],
  ],
  [
    [4, 3],
    [
      '7 jars',
      '+1',
      '50 m of focused work',
      'March 2025',
      '2 focus sessions',
      '1-day focus streak',
      'Best day · 7 jars',
    ],
  ],
])('a card for sessions with %j jars says what there is', (jars, words) => {
  expect(wordsOf(jars)).toEqual(words)
})
