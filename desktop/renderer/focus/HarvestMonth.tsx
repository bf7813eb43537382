/*
 * Draws the month as a bar for each day, with four figures below. The tallies name only some days,
 * so the gaps are filled with zeros before drawing. The chart counts as one image with a single
 * label for screen readers.
 */
import { useMemo } from 'react'
import { countOf } from '../../shared/plain/countOf'
import { twoDigits } from '../../shared/plain/formatTimestamp'
import cards from './FocusHarvest.module.css'
import styles from './HarvestMonth.module.css'
import { jarWord, minutesLabel, monthLabel, shortDay } from './harvestWords'
import type { FocusMonthTally, FocusTallies } from './tallies'

export function HarvestMonth({ counts }: { counts: FocusTallies }) {
  const { month, streak, today } = counts
  const days = useMemo(() => daysOf(month), [month])
  const name = monthLabel(month.key)
  const best = month.bestDay
  const figures = [
    ['Jars', month.jars],
    ['Focused', minutesLabel(month.minutes)],
    ['Best day', best ? `${shortDay(best.day)} · ${best.jars}` : 'None yet'],
    ['Streak', streak > 0 ? countOf(streak, 'day') : 'None'],
  ]
  return (
    <section aria-label="This month" className={cards.card}>
      <h2>
        This month <small>{name}</small>
      </h2>
      <div
        role="img"
        aria-label={`Jars by day in ${name}: ${jarWord(month.jars)} across ${countOf(month.days.length, 'day')}`}
        className={styles.chart}
      >
        {days.map(({ key, day, jars, minutes, height }) => (
          <span
            key={key}
            title={`${day} · ${jarWord(jars)} · ${minutesLabel(minutes)}`}
            data-today={key === today.day ? '' : undefined}
          >
            <span style={{ height: `${height}%` }}>{day}</span>
          </span>
        ))}
      </div>
      <dl className={styles.figures}>
        {figures.map(([label, value]) => (
          <div key={label}>
            <dt>{label}</dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
    </section>
  )
}

/** Every day of the month, the fullest as high as the chart. */
function daysOf({ key, days }: FocusMonthTally) {
  // The key reads like 2024-02, which gives a month counted from 1.
  const [year = 0, month = 0] = key.split('-').map(Number)
  // The 1 keeps a month without jars from dividing by zero.
  const most = Math.max(1, ...days.map(({ jars }) => jars))
  // Date counts months from 0, so this month number means the next month, and its day 0 is the
  // last day of this one: 2024 and 2 give 29 days.
  return Array.from({ length: new Date(year, month, 0).getDate() }, (_, index) => {
    // Two digits are needed to match the day strings of the tallies.
    const date = `${key}-${twoDigits(index + 1)}`
    const { jars = 0, minutes = 0 } = days.find(({ day }) => day === date) ?? {}
    // If the fullest day has 3 jars, a day with 2 gets a height of 67 per cent.
    return { key: date, day: index + 1, jars, minutes, height: Math.round((jars / most) * 100) }
  })
}
