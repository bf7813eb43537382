/*
 * Ties the stored focus record to the garden and the cards below it. The record supplies the live
 * session and the finished ones; the finished ones are tallied once and the counts handed to the
 * cards. A completion arrives in two ways, from the record hook's callback or from seeing that the
 * live session is gone, and both lead to the same handler.
 */
import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react'
import { PageHeader } from '../frame/controls/PageHeader'
import { Page } from '../frame/Page'
import styles from './FocusHarvest.module.css'
import type { FocusSession } from './focusHarvestRecord'
import { HarvestHistory } from './HarvestHistory'
import { HarvestMonth } from './HarvestMonth'
import { jarWord, minutesLabel } from './harvestWords'
import { Jar } from './Jar'
import { SessionStage } from './SessionStage'
import { ShareHarvest } from './ShareHarvest'
import { lengthLike, type SessionLength } from './sessionLength'
import { type FocusDayTally, tallies } from './tallies'
import { useFocusHarvest } from './useFocusHarvest'

/** The focus timer with its garden, and what it has brought in. */
export function FocusHarvest() {
  const [completed, setCompleted] = useState<FocusSession>()
  const [length, setLength] = useState<SessionLength>({ choice: '25', custom: '15' })
  const [notice, setNotice] = useState('')
  // Besides the celebration, this sets the chosen length to that of the finished session, so the
  // next one starts out alike.
  function complete(session: FocusSession) {
    setCompleted(session)
    setLength((before) => lengthLike(session.plannedMinutes, before))
  }
  const { live, sessions } = useFocusHarvest(complete)
  // Counted again only when the list of sessions is another one, not with each render.
  const counts = useMemo(() => tallies(sessions, Date.now()), [sessions])
  // Wherever the next session was started, the one before it has been celebrated.
  if (live && completed) setCompleted(undefined)

  // The record may also have been completed elsewhere. A session that was ended early has no jars.
  useWhenEnded(live !== null, () => {
    const newest = sessions.at(-1)
    if (newest && newest.jars > 0) complete(newest)
  })

  return (
    <Page wide>
      <PageHeader
        title="Focus Harvest"
        subtitle="Time you set aside, and what it made. This record stays on this computer and belongs to no project."
      />
      <SessionStage
        live={live}
        length={length}
        setLength={setLength}
        completed={completed}
        isFirst={counts.lifetimeJars === 0}
        onStart={() => setNotice('')}
      />
      <div className={styles.cards}>
        <HarvestToday today={counts.today} />
        <HarvestMonth counts={counts} />
        <HarvestHistory counts={counts} />
        <ShareHarvest counts={counts} notice={notice} setNotice={setNotice} />
      </div>
    </Page>
  )
}

/**
 * Calls back on the change from live to not live. A page that opens with no session reports
 * nothing, since the ref starts out with the same value.
 */
function useWhenEnded(isLive: boolean, ended: () => void): void {
  const wasLive = useRef(isLive)
  // The effect event sees the newest render's sessions without making the effect run again for
  // each new callback.
  const tell = useEffectEvent(ended)
  useEffect(() => {
    if (wasLive.current && !isLive) tell()
    wasLive.current = isLive
  }, [isLive])
}

const HarvestToday = ({ today }: { today: FocusDayTally }) => (
  <section aria-label="Today's harvest" className={styles.card}>
    <h2>Today's harvest</h2>
    <p className={styles.today}>
      <Jar />
      {jarWord(today.jars)}
    </p>
    <p className={styles.aside}>{minutesLabel(today.minutes)} of focused work</p>
  </section>
)
