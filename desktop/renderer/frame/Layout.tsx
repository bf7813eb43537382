/*
 * Draws the frame around the current screen: the navigation, the outlet, and the hosts for token
 * maker, prompts and confirmations. The URL decides both whether the links of a project are shown
 * and when a screen counts as new, which sends the main area back to its top. A screen that is
 * still loading suspends inside the main area only, so the navigation stays usable.
 */
import { Suspense, useEffect, useLayoutEffect, useRef } from 'react'
import { NavLink, Outlet, useLocation, useMatch } from 'react-router'
import { TokenMakerHost } from '../avatars/TokenMakerHost'
import { AppearancePanel } from './appearance/AppearancePanel'
import { useAppearance } from './appearance/useAppearance'
import { Icon } from './controls/Icon'
import { ConfirmHost } from './dialogs/ConfirmHost'
import { PromptHost } from './dialogs/PromptHost'
import styles from './Layout.module.css'
import { migrateAllStudioDrafts } from './migrateStudioDrafts'

const placesOf = (projectId: string): [path: string, name: string][] => [
  [`/projects/${projectId}`, 'Overview'],
  [`/projects/${projectId}/transcripts`, 'Interviews'],
  [`/projects/${projectId}/studio`, 'Analysis'],
  [`/projects/${projectId}/diary`, 'Reflexive diary'],
  [`/projects/${projectId}/export`, 'Exports'],
]

/** The frame around every screen. */
export function Layout() {
  // On `/projects/new` this is "new", which is no project: the links below leave it out.
  const projectId = useMatch('/projects/:projectId/*')?.params.projectId
  const main = useScreenStart()
  const [appearance, choose] = useAppearance()
  // The empty list ties this to the mounting of the frame, not to each change of screen.
  useEffect(() => {
    migrateAllStudioDrafts()
  }, [])
  return (
    <div className={styles.shell}>
      <nav className={styles.sidebar} data-kw-main-nav>
        <p className={styles.wordmark}>
          Kelp<span>wick</span>
        </p>
        <Place path="/" name="Welcome" />
        <Place path="/projects" name="Projects" />
        {projectId && projectId !== 'new' && (
          <>
            <p className={styles.section}>This project</p>
            {placesOf(projectId).map(([path, name]) => (
              <Place key={name} path={path} name={name} />
            ))}
          </>
        )}
        <div className={styles.space} />
        <AppearancePanel
          value={appearance}
          change={choose}
          className={styles.place}
          trigger={
            <>
              <Icon name="palette" />
              Appearance
            </>
          }
        />
        <Place path="/help" name="Help" />
        <Place path="/settings" name="Settings" />
        <p className={styles.privacy}>
          Local-first: your audio, transcripts and pseudonym maps stay on this Mac.
        </p>
      </nav>
      <main ref={main} tabIndex={-1} className={styles.main}>
        <Suspense>
          <Outlet />
        </Suspense>
      </main>
      <TokenMakerHost />
      <PromptHost />
      <ConfirmHost />
    </div>
  )
}

/** A new screen starts at its top, and takes the focus when the link that led to it has gone. */
function useScreenStart() {
  const main = useRef<HTMLElement>(null)
  const { pathname } = useLocation()
  // biome-ignore lint/correctness/useExhaustiveDependencies: the path is what makes a screen new.
  useLayoutEffect(() => {
    main.current?.scrollTo(0, 0)
    // The focus falls to the body when the focused link is removed; a link in the sidebar remains
    // and keeps it. `tabIndex={-1}` is what lets the main area take it.
    if (document.activeElement === document.body) main.current?.focus()
  }, [pathname])
  return main
}

/**
 * Without an exact match "Projects" would stay marked inside a project, and "Overview" on all of
 * its screens. They are matched by name, so renaming one means changing it here too.
 */
const EXACT = ['Welcome', 'Projects', 'Overview']

const Place = ({ path, name }: { path: string; name: string }) => (
  <NavLink to={path} end={EXACT.includes(name)} className={styles.place}>
    {name}
  </NavLink>
)
