/*
 * Lists the things of one kind under a heading, narrowed by the filter, and marks the one that is
 * selected on the desk. Opening a row only tells the desk what is selected; the mark then follows
 * from the desk's state, so a selection made elsewhere shows here too. The rows know nothing of
 * their kind: what they can do comes in as optional callbacks, and a row without one lacks that
 * control. One row in the section can be reached by Tab, and the others have to be focused by the
 * key handling of the surrounding navigator, which finds them by `data-library-item`.
 */
import type { MouseEvent } from 'react'
import { CALM_TAG_COLORS } from '../../../shared/interviews/tagColours'
import { finder } from '../../../shared/plain/finder'
import buttons from '../../frame/controls/buttons.module.css'
import { ColorDot } from '../../frame/controls/ColorDot'
import { Icon } from '../../frame/controls/Icon'
import type { IconName } from '../../frame/controls/iconPaths'
import { type StudioDesk, useDesk } from '../StudioDesk'
import type { Selection } from '../StudioState'
import styles from './LibrarySection.module.css'

interface LibraryItem {
  id: string
  /** By which it is found. */
  name: string
  /** Shown when it has no name. */
  unnamed?: string
  icon?: IconName
  color?: string | null
  /** Given an empty text for no colour. */
  onColor?: (color: string) => void
  /** Another name, by which it is found too. */
  detail?: string | undefined
  /** How many passages it has. */
  count?: number
  title?: string
  onMenu?: (event: MouseEvent) => void
}

interface LibrarySectionProps {
  desk: StudioDesk
  title: string
  kind: Selection['kind']
  items: readonly LibraryItem[]
  filter: string
  /** How some get here, while there are none. */
  none: string
  /** A way to a new one. */
  add?: { label: string; run: () => void }
  most?: number
}

/**
 * The colour picker wants the values as a list and their labels by value, so both are derived once
 * from the same source.
 */
const PALETTE = CALM_TAG_COLORS.map(({ value }) => value)
const NAMES = Object.fromEntries(CALM_TAG_COLORS.map(({ value, label }) => [value, label]))

/** The things of one kind, as far as the filter finds them. */
export function LibrarySection(props: LibrarySectionProps) {
  const { desk, title, kind, items, filter, none, add, most } = props
  // A selection of another kind counts as none, so a theme and a code that shared an id wouldn't
  // both be marked.
  const chosen = useDesk(desk, ({ selection }) => (selection?.kind === kind ? selection.id : ''))
  const isFound = finder(filter)
  // Filters first and cuts afterwards, so `most` limits what was found, not what is searched.
  // Without `most`, `slice(0, undefined)` keeps everything.
  const found = items
    .filter(({ name, detail = '' }) => isFound(name) || isFound(detail))
    .slice(0, most)
  // The selected row takes the tab stop if the filter left it in; otherwise the first one found
  // does. With rows a, b, c and b selected it is b, and once the filter hides b it is a. Without
  // this fallback the section couldn't be reached by Tab. It is undefined when nothing was found.
  const stop = found.find(({ id }) => id === chosen) ?? found[0]
  return (
    <section aria-label={title} className={styles.section}>
      <header>
        <h3>{title}</h3>
        {add && (
          <button
            type="button"
            aria-label={add.label}
            title={add.label}
            className={buttons.icon}
            onClick={add.run}
          >
            <Icon name="plus" size={14} />
          </button>
        )}
      </header>
      {items.length === 0 && <p>{none}</p>}
      <ul>
        {found.map((item) => (
          <ItemRow
            key={item.id}
            item={item}
            isChosen={item.id === chosen}
            isStop={item === stop}
            open={() => desk.select({ kind, id: item.id })}
          />
        ))}
      </ul>
    </section>
  )
}

interface ItemRowProps {
  item: LibraryItem
  isChosen: boolean
  /** Tab stops at one of them only. */
  isStop: boolean
  open: () => void
}

function ItemRow({ item, isChosen, isStop, open }: ItemRowProps) {
  const { name, unnamed, detail, icon, color, onColor, count, title, onMenu } = item
  return (
    <li className={styles.item} data-plain={!color || undefined} onContextMenu={onMenu}>
      {onColor && (
        <ColorDot
          title="Colour marker"
          size={8}
          palette={PALETTE}
          names={NAMES}
          isAside
          color={color ?? ''}
          onChange={onColor}
        />
      )}
      <button
        type="button"
        data-library-item=""
        tabIndex={isStop ? 0 : -1}
        aria-current={isChosen || undefined}
        title={title ?? name}
        onClick={open}
      >
        {icon && <Icon name={icon} size={13} />}
        <span>{name || unnamed}</span>
        {detail && <small className={styles.detail}>{detail}</small>}
        {count !== undefined && <small>{count}</small>}
      </button>
    </li>
  )
}
