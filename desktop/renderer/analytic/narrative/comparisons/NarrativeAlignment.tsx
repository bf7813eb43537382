import { useLayoutEffect, useRef, useState } from 'react'
import type { NarrativeAccountRecord } from '../../../../shared/analytic/analyticState'
import { keepEqual } from '../../../../shared/plain/keepEqual'
import fields from '../../../frame/controls/fields.module.css'
import text from '../../../frame/controls/text.module.css'
import styles from './NarrativeAlignment.module.css'

interface NarrativeAlignmentProps {
  accounts: readonly [first: NarrativeAccountRecord, second: NarrativeAccountRecord]
  /** The episodes that are compared, of either account. */
  episodeIds: readonly string[]
}

/** In pixels from the corner of the alignment. */
interface Join {
  x1: number
  y1: number
  x2: number
  y2: number
}

/** The episodes of two accounts as each is told, with lines between those that are compared. */
export function NarrativeAlignment({ accounts, episodeIds }: NarrativeAlignmentProps) {
  const box = useRef<HTMLElement>(null)
  const [joins, setJoins] = useState<Join[]>([])
  const arrangement = accounts.map(({ episodes }) => episodes.map(({ id }) => id))
  const signature = JSON.stringify([arrangement, episodeIds])

  // biome-ignore lint/correctness/useExhaustiveDependencies: the beads are where they were until the signature changes.
  useLayoutEffect(() => {
    const { current: shown } = box
    if (!shown) return
    const measure = () => setJoins((now) => keepEqual(now, joinsIn(shown)))
    measure()
    const observer = new ResizeObserver(measure)
    observer.observe(shown)
    shown.addEventListener('scroll', measure, { capture: true, passive: true })
    return () => {
      observer.disconnect()
      shown.removeEventListener('scroll', measure, { capture: true })
    }
  }, [signature])

  return (
    <section ref={box} aria-label="Compared episodes aligned" className={styles.alignment}>
      {accounts.map(({ id, name, episodes }) => (
        <div key={id}>
          <h3 className={text.twoLines}>{name}</h3>
          {episodes.length > 0 ? (
            <ol aria-label={`Episodes of ${name} in narrated order`}>
              {episodes.map(({ id, name, when }, at) => (
                <li key={id} data-compared={episodeIds.includes(id) || undefined}>
                  <span className={text.twoLines}>{`${at + 1}. ${name}`}</span>
                  {when.trim() && <small className={text.twoLines}>{when}</small>}
                </li>
              ))}
            </ol>
          ) : (
            <p className={fields.hint}>No episodes arranged yet.</p>
          )}
        </div>
      ))}
      <svg aria-hidden="true">
        {joins.map((join, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a line has nothing but its place.
          <line key={index} {...join} />
        ))}
      </svg>
    </section>
  )
}

/** From every compared bead of the first strip to every one of the second. */
function joinsIn(box: HTMLElement): Join[] {
  const corner = box.getBoundingClientRect()
  const [first = [], second = []] = [...box.children].map((strip) =>
    [...strip.querySelectorAll('[data-compared]')].map((bead) => {
      const { left, top, width, height } = bead.getBoundingClientRect()
      return { x: left + width / 2 - corner.left, y: top + height / 2 - corner.top }
    }),
  )
  return first.flatMap(({ x: x1, y: y1 }) => second.map(({ x: x2, y: y2 }) => ({ x1, y1, x2, y2 })))
}
