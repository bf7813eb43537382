/*
 * Draws the narrow form of the navigation: the same places as links with icons, the button that
 * brings the sidebar back, and the panels for the focus timer and the appearance. From top to
 * bottom come the library, the open project if there is one, and the places of the application
 * below a flexible space. Whether the labels are warm comes from the pointer entering and leaving
 * the rail, and reaches the styles as a data attribute.
 */
import type { Ref } from 'react'
import { FocusLine } from '../focus/FocusLine'
import { FocusQuick } from '../focus/FocusQuick'
import { AppearancePanel } from '../frame/appearance/AppearancePanel'
import { useAppearance } from '../frame/appearance/useAppearance'
import { Icon } from '../frame/controls/Icon'
import { PlaceLink } from './PlaceLink'
import { APPLICATION_PLACES, LIBRARY_PLACES, type Place, projectPlaces } from './places'
import styles from './Rail.module.css'
import { useRailIntent } from './useRailIntent'

interface RailProps {
  /**
   * Undefined when no project is at hand; the separator and the project's links are then left out.
   */
  projectId: string | undefined
  /**
   * Undefined until the title is known. “This project” then names the separator.
   */
  title: string | undefined
  onShow: () => void
  /**
   * Set on the `nav` element, so that the shell can find the navigation in this form too.
   */
  ref: Ref<HTMLElement>
}

/** The sidebar folded to its icons. */
export function Rail({ projectId, title = 'This project', onShow, ref }: RailProps) {
  const [appearance, choose] = useAppearance()
  // The attribute is there with an empty value or not there at all, so a style has to ask for its
  // presence.
  const { warm, onEnter, onLeave } = useRailIntent()
  return (
    <nav
      ref={ref}
      className={styles.rail}
      aria-label="Main navigation"
      data-kw-main-nav
      data-warm={warm ? '' : undefined}
      onPointerEnter={onEnter}
      onPointerLeave={onLeave}
    >
      <FocusLine />
      <button
        type="button"
        className={styles.entry}
        data-folds-navigation
        aria-label="Show the sidebar (⌘B)"
        onClick={onShow}
      >
        <Icon name="panelLeft" size={18} />
        <RailLabel text="Show the sidebar" />
      </button>
      <Links places={LIBRARY_PLACES} />
      {projectId && (
        <>
          <hr className={styles.separator} aria-label={title} />
          <Links places={projectPlaces(projectId)} />
        </>
      )}
      <div className={styles.space} />
      <FocusQuick
        className={styles.entry}
        trigger={
          <>
            <Icon name="clock" size={18} />
            <RailLabel text="Focus Harvest" />
          </>
        }
      />
      <AppearancePanel
        value={appearance}
        change={choose}
        className={styles.entry}
        trigger={
          <>
            <Icon name="palette" size={18} />
            <RailLabel text="Appearance" />
          </>
        }
      />
      <Links places={APPLICATION_PLACES} />
    </nav>
  )
}

/**
 * Icon and hidden label give the link no name of its own, so `aria-label` has to. The path serves
 * as the key and must therefore be unique within one list.
 */
const Links = ({ places }: { places: readonly Place[] }) =>
  places.map((place) => (
    <PlaceLink key={place.path} place={place} aria-label={place.name} className={styles.entry}>
      <Icon name={place.icon} size={18} />
      <RailLabel text={place.name} />
    </PlaceLink>
  ))

/** The name of an entry, for the eye only: the entry itself says it to a screen reader. */
const RailLabel = ({ text }: { text: string }) => (
  <span aria-hidden="true" className={styles.label}>
    {text}
  </span>
)
