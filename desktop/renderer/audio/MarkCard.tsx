import { annotationTones } from '../../shared/coding/markTones'
import { contrast, rgb } from '../../shared/plain/colourMath'
import { countOf } from '../../shared/plain/countOf'
import { useRoomColours } from '../frame/appearance/useRoomColours'
import type { AudioMark } from './audioMarks'
import type { CardPlacement } from './cardPlacement'
import { clockTime } from './clockTime'
import type { MarkGroup } from './groupAudioMarks'
import styles from './MarkCard.module.css'

const MOST_SHOWN = 3

interface MarkCardProps {
  group: MarkGroup
  placement: CardPlacement
  docked: boolean
  leaving?: boolean
  onPointerEnter: () => void
  onPointerLeave: () => void
}

/** The passages that a tick stands for. */
export function MarkCard(props: MarkCardProps) {
  const { group, placement, docked, leaving, onPointerEnter, onPointerLeave } = props
  const { marks, time, at } = group
  const rest = marks.length - MOST_SHOWN
  const edge = at < 0.14 ? 'start' : at > 0.86 ? 'end' : undefined
  const place = {
    style: { left: `${at * 100}%`, '--marker': marks[0].marker, '--room': `${placement.room}px` },
    'data-side': placement.side,
    'data-docked': docked || undefined,
    'data-leaving': leaving || undefined,
  }
  return (
    <>
      {docked && <span {...place} className={styles.notch} />}
      <div
        {...place}
        className={styles.card}
        data-edge={edge}
        onPointerEnter={onPointerEnter}
        onPointerLeave={onPointerLeave}
      >
        <p className={styles.time}>
          {clockTime(time)}
          {marks.length > 1 && ` · ${countOf(marks.length, 'passage')}`}
        </p>
        {marks.slice(0, MOST_SHOWN).map((mark) => (
          <Passage key={mark.id} mark={mark} labelled={marks.length === 1} />
        ))}
        {rest > 0 && <p className={styles.quiet}>and {rest} more</p>}
        <p className={styles.quiet}>Click to play from here</p>
      </div>
    </>
  )
}

function Passage({ mark, labelled }: { mark: AudioMark; labelled: boolean }) {
  const { before, quote, label, kind, marker, fill, bands } = mark
  const { raised, ink } = useRoomColours()
  // The fills are made for dark ink.
  const isReadable = contrast(rgb(ink), rgb(fill)) >= 4.5
  const background = bands ?? (isReadable ? fill : annotationTones(fill, raised, ink).active)
  return (
    <div className={styles.passage} style={{ borderColor: marker }}>
      <p className={styles.words}>
        {before}
        <mark style={{ background }}>{quote}</mark>
      </p>
      {labelled && <p>{kind === 'statement' ? label : `Coded: ${label}`}</p>}
    </div>
  )
}
