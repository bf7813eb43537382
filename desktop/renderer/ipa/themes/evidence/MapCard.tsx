import { type CSSProperties, type ReactNode, useLayoutEffect, useRef } from 'react'
import { Facts } from '../../../frame/controls/Facts'
import { Icon } from '../../../frame/controls/Icon'
import { holdStill } from '../../../frame/holdStill'
import styles from './MapCard.module.css'

interface MapPlaceProps {
  card: ReactNode
  /** Stands one column further on than the first that it could. */
  skipsColumn?: boolean
  children?: ReactNode
}

/** A card, and in a column beside it what it rests on. */
export function MapPlace({ card, skipsColumn, children }: MapPlaceProps) {
  return (
    <li data-skips-column={skipsColumn || undefined} className={styles.place}>
      {card}
      {children && <ul className={styles.behind}>{children}</ul>}
    </li>
  )
}

interface MapCardProps {
  kind: 'get' | 'subtheme' | 'pet' | 'turn' | 'notes' | 'passage'
  kicker?: string
  /** Its tooltip. */
  title?: string
  meta?: readonly (string | false | undefined)[]
  /** Of the participant. */
  edge?: string
  /** Drawn with a dashed line. */
  mark?: 'crossing' | 'divergent' | 'uncertain'
  stepsBack?: boolean
  isTraced?: boolean
  onPress?: () => void
  /** The button that shows what it rests on. */
  opener?: { name: string; isOpen: boolean; toggle: () => void }
  /** What is called or said there. */
  children: ReactNode
}

export function MapCard(props: MapCardProps) {
  const { kind, kicker, title, meta = [], edge, mark, isTraced, onPress, opener, children } = props
  const card = useRef<HTMLDivElement>(null)
  // The panel that tells of it takes some of the map's width.
  useLayoutEffect(() => {
    if (isTraced) card.current?.scrollIntoView({ block: 'nearest', inline: 'nearest' })
  }, [isTraced])
  const words = (
    <>
      {kicker && <span className={styles.kicker}>{kicker}</span>}
      <span className={styles.words}>{children}</span>
    </>
  )
  return (
    <div
      ref={card}
      title={title}
      data-kind={kind}
      data-mark={mark}
      data-steps-back={props.stepsBack || undefined}
      className={styles.card}
      style={edge ? ({ '--edge': edge } as CSSProperties) : undefined}
    >
      {onPress ? (
        <button type="button" aria-pressed={isTraced} className={styles.trace} onClick={onPress}>
          {words}
        </button>
      ) : (
        words
      )}
      {meta.some(Boolean) && (
        <span className={styles.meta}>
          <Facts of={meta} />
        </span>
      )}
      {opener && (
        <button
          type="button"
          aria-expanded={opener.isOpen}
          className={styles.opener}
          onClick={({ currentTarget }) => {
            holdStill(currentTarget, opener.toggle)
            if (card.current) showBehind(card.current)
          }}
        >
          <Icon name={opener.isOpen ? 'chevronDown' : 'chevronRight'} size={12} />
          {opener.name}
        </button>
      )}
    </div>
  )
}

/** Brings what was opened into view, as far as its card stays there. */
function showBehind(card: HTMLElement): void {
  const canvas = card.closest('[data-evidence-canvas]')
  const column = card.nextElementSibling
  if (!canvas || !column) return
  const view = canvas.getBoundingClientRect()
  const hidden = view.left - column.getBoundingClientRect().left
  const room = view.right - card.getBoundingClientRect().right
  if (hidden > 0) canvas.scrollBy({ left: -Math.min(hidden, room) })
}
