/*
 * Draws the navigation column: the library places, then the title, menu and places of a project
 * when there is a `projectId`, then the tools and the application's places. It doesn't decide
 * whether it is shown: `readingFocus` and `floating` come from the parent, and hiding goes back
 * through `onHide`. From those two flags it is either an ordinary column, put away and inert, or a
 * dialog over the page. Appearance and a running duplication are held by hooks here.
 */
import { Fragment, type Ref } from 'react'
import type { ProjectMeta } from '../../shared/study/projectRecords'
import { FocusLine } from '../focus/FocusLine'
import { FocusQuick } from '../focus/FocusQuick'
import { AppearancePanel } from '../frame/appearance/AppearancePanel'
import { useAppearance } from '../frame/appearance/useAppearance'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import text from '../frame/controls/text.module.css'
import { CoverSpine } from '../projects/covers/CoverSpine'
import { useDuplicateProject } from '../projects/useDuplicateProject'
import { PlaceLink } from './PlaceLink'
import { ProjectMenu } from './ProjectMenu'
import { APPLICATION_PLACES, LIBRARY_PLACES, type Place, projectPlaces } from './places'
import styles from './Sidebar.module.css'

/** Characters from which a study's title is set smaller, so that the places below it stay in the window. */
const LONG_TITLE = 60

interface SidebarProps {
  /**
   * Without an id the whole project section is left out, whatever `project` and `cover` hold.
   */
  projectId: string | undefined
  project: ProjectMeta | undefined
  /** May be known before the rest of it. */
  cover: ProjectMeta | undefined
  reload: () => Promise<void>
  /** The reader has the window: it stands outside, or floats over the page. */
  readingFocus: boolean
  floating: boolean
  /**
   * Only reaches the page as `data-motion` during reading focus; otherwise the attribute is
   * absent.
   */
  motion: 'instant' | 'slide'
  onHide: () => void
  ref: Ref<HTMLElement>
}

export function Sidebar({
  projectId,
  project,
  cover,
  reload,
  readingFocus,
  floating,
  motion,
  onHide,
  ref,
}: SidebarProps) {
  const [appearance, choose] = useAppearance()
  // While a copy runs, the menu gets no `onDuplicate`, so a second one can't be begun from it. The
  // notice about it stands outside the project section and so stays when the reader leaves the
  // project.
  const { copying, duplicate } = useDuplicateProject()
  const title = cover?.title ?? 'This project'
  // With reading focus on and floating off this is true and the nav is inert, out of reach of
  // focus and clicks. Floating turns it false again, so the same nav becomes usable over the page.
  const away = readingFocus && !floating
  // Another key when it goes or comes: it takes its open menus with it.
  const menus = `menus-${away}`
  // The dialog role and `data-kw-floating-nav` make `somethingOpen` count the floating sidebar,
  // which keeps screen keys quiet beneath it. `tabIndex` -1 lets a script focus the nav itself
  // when no current place is found in it.
  return (
    <nav
      ref={ref}
      id="kw-sidebar"
      className={styles.sidebar}
      data-kw-main-nav
      data-motion={readingFocus ? motion : undefined}
      data-floating={floating ? '' : undefined}
      data-kw-floating-nav={floating ? '' : undefined}
      inert={away}
      {...(floating && { role: 'dialog', 'aria-label': 'Sidebar', tabIndex: -1 })}
    >
      <FocusLine />
      <div className={styles.brand}>
        <p className={styles.wordmark}>
          Kelp<span>wick</span>
        </p>
        <button
          type="button"
          className={buttons.icon}
          data-folds-navigation
          aria-label="Hide the sidebar"
          title="Hide the sidebar (⌘B)"
          onClick={onHide}
        >
          <Icon name="panelLeft" />
        </button>
      </div>
      <Links places={LIBRARY_PLACES} />
      {projectId && (
        <>
          <div className={styles.project}>
            <CoverSpine project={cover} />
            <p
              className={styles.title}
              title={title}
              data-long={title.length >= LONG_TITLE || undefined}
            >
              {title}
            </p>
            <ProjectMenu
              key={menus}
              project={project}
              onDuplicate={copying ? undefined : duplicate}
              reload={reload}
            />
          </div>
          <Links places={projectPlaces(projectId)} />
        </>
      )}
      {copying && (
        <p role="status" className={`${text.waiting} ${styles.copying}`}>
          Duplicating “{copying.title}”. You can keep working meanwhile.
        </p>
      )}
      <div className={styles.space} />
      <Fragment key={menus}>
        <FocusQuick trigger="Focus Harvest" className={styles.place} hoverOpens={!readingFocus} />
        <AppearancePanel
          value={appearance}
          change={choose}
          className={styles.place}
          trigger={
            <>
              Appearance
              <Icon name="palette" />
            </>
          }
        />
      </Fragment>
      <Links places={APPLICATION_PLACES} />
      <p className={styles.privacy}>
        Local-first: your audio, transcripts and pseudonym maps stay on this Mac.
      </p>
    </nav>
  )
}

/**
 * The path serves as key, so it has to be unique within one list.
 */
const Links = ({ places }: { places: readonly Place[] }) =>
  places.map((place) => (
    <PlaceLink key={place.path} place={place} className={styles.place}>
      {place.name}
    </PlaceLink>
  ))
