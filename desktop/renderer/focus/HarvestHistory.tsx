/*
 * Lists the days with focus sessions, the first always in view and the others behind a button that
 * unfolds them. The days come ready counted and in order; nothing is sorted here, so the first
 * entry has to be the newest.
 */
import { useState } from 'react'
import { countOf } from '../../shared/plain/countOf'
import { Icon } from '../frame/controls/Icon'
import { TopControl } from '../frame/controls/TopControl'
import cards from './FocusHarvest.module.css'
import styles from './HarvestHistory.module.css'
import { dayLabel, jarWord, minutesLabel } from './harvestWords'
import type { FocusDayTally, FocusTallies } from './tallies'

export function HarvestHistory({ counts: { history, lifetimeJars } }: { counts: FocusTallies }) {
  const [isOpen, setOpen] = useState(false)
  // An empty history leaves newest undefined, which brings up the words for no sessions, and older
  // empty, which hides the button. With five days the button says "All 5 days" and unfolds the
  // four others.
  const [newest, ...older] = history
  return (
    <section aria-label="Harvest history" className={cards.card}>
      <h2>
        Harvest history <small>{jarWord(lifetimeJars)} in all</small>
      </h2>
      {newest ? <Day {...newest} /> : <p className={cards.aside}>No sessions yet.</p>}
      {older.length > 0 && (
        <button
          type="button"
          aria-expanded={isOpen}
          className={styles.more}
          onClick={() => setOpen(!isOpen)}
        >
          {isOpen ? 'Fewer days' : `All ${history.length} days`}
          <Icon name={isOpen ? 'chevronDown' : 'chevronRight'} size={14} />
        </button>
      )}
      {isOpen && (
        <div className={styles.older}>
          {older.map((day) => (
            <Day key={day.day} {...day} />
          ))}
          <TopControl />
        </div>
      )}
    </section>
  )
}

const Day = ({ day, jars, minutes, sessions }: FocusDayTally) => (
  <p className={styles.day}>
    <strong>{dayLabel(day)}</strong>
    {[jarWord(jars), minutesLabel(minutes), countOf(sessions, 'session')].join(' · ')}
  </p>
)
