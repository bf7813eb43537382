import { useNavigate } from 'react-router'
import buttons from '../frame/controls/buttons.module.css'
import { useSteadyFocus } from '../frame/useSteadyFocus'
import type { FocusSession, LiveFocusSession } from './focusHarvestRecord'
import { fillsOf, jarsFor, progressOf, startSession } from './focusSession'
import { clockLabel, jarWord, minutesLabel } from './harvestWords'
import { Jar } from './Jar'
import styles from './Quick.module.css'
import { SessionButtons } from './SessionButtons'
import { tallies } from './tallies'
import { changeHarvest, useFocusClock, useFocusHarvest } from './useFocusHarvest'

/** What the quick panel holds: lengths to start with, or the session that is on. */
export function Quick({ close }: { close: () => void }) {
  const { live, sessions } = useFocusHarvest()
  const navigate = useNavigate()
  function openHive() {
    close()
    navigate('/focus')
  }
  return (
    <div
      {...useSteadyFocus<HTMLDivElement>('first')}
      data-kw-focus-quick={live ? 'running' : 'idle'}
      className={styles.quick}
    >
      {live ? <OnTheWay live={live} /> : <Lengths sessions={sessions} />}
      <button type="button" className={styles.hive} onClick={openHive}>
        Open the hive
      </button>
    </div>
  )
}

function Lengths({ sessions }: { sessions: readonly FocusSession[] }) {
  return (
    <>
      <div className={styles.actions}>
        {[25, 50].map((minutes) => (
          <button
            key={minutes}
            type="button"
            className={`${buttons.button} ${styles.length}`}
            onClick={() => changeHarvest((record, now) => startSession(record, minutes, now))}
          >
            <Jars fills={new Array(jarsFor(minutes)).fill(0)} />
            <strong>{minutes} min</strong>
            <small>{jarWord(jarsFor(minutes))}</small>
          </button>
        ))}
      </div>
      <p className={styles.note}>{todayInWords(sessions)}</p>
    </>
  )
}

function todayInWords(sessions: readonly FocusSession[]): string {
  const { jars, minutes } = tallies(sessions, Date.now()).today
  if (jars > 0) return `Today: ${jarWord(jars)}, ${minutesLabel(minutes)} focused.`
  if (minutes > 0) return `Today: ${minutesLabel(minutes)} focused.`
  return 'Nothing harvested yet today.'
}

function OnTheWay({ live }: { live: LiveFocusSession }) {
  const { fraction, remainingSeconds } = progressOf(live, useFocusClock())
  const jars = jarsFor(live.plannedMinutes)
  const isPaused = live.pausedAt !== null
  return (
    <>
      <Jars fills={fillsOf(live.plannedMinutes, fraction)} />
      <p className={styles.remaining}>
        <strong>{clockLabel(remainingSeconds)}</strong> remaining{isPaused && ' · paused'}
      </p>
      <p className={`${styles.note} ${styles.centred}`}>
        {jars > 0
          ? `${jarWord(jars)} when it ends.`
          : 'No jar at this length; the minutes still count.'}
      </p>
      <div className={styles.actions}>
        <SessionButtons isPaused={isPaused} />
      </div>
    </>
  )
}

const Jars = ({ fills }: { fills: readonly number[] }) => (
  <span className={styles.jars}>
    {fills.map((fill, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: jars differ by their place alone.
      <Jar key={index} fill={fill} />
    ))}
  </span>
)
