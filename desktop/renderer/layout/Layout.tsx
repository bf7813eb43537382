/*
 * Draws the shell that stays in place while the screens change in its outlet. The navigation is a
 * rail when folded, otherwise a sidebar; during reading the fold is disregarded, and an edge tab
 * stands in whenever the sidebar isn't floating. Rail and sidebar share one ref, through which the
 * hooks for folding and floating reach whichever is drawn. The boundary and the suspense lie
 * inside `main`, so a screen that fails or is still loading leaves the navigation usable.
 */
import { Suspense, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react'
import { Outlet, useLocation } from 'react-router'
import { TokenMakerHost } from '../avatars/TokenMakerHost'
import text from '../frame/controls/text.module.css'
import { ConfirmHost } from '../frame/dialogs/ConfirmHost'
import { PromptHost } from '../frame/dialogs/PromptHost'
import { keepUndoInFields } from '../frame/keepUndoInFields'
import { letterOf } from '../frame/letterOf'
import { FOCUS_WORK } from '../frame/readingFocus'
import { ProcessingBar } from '../jobs/ProcessingBar'
import { migrateAllStudioDrafts } from '../notes/migrateStudioDrafts'
import { keepLibraryPlace, startOf } from '../projects/libraryPlace'
import { EdgeTab } from './EdgeTab'
import styles from './Layout.module.css'
import { Rail } from './Rail'
import { ScreenBoundary } from './ScreenBoundary'
import { Sidebar } from './Sidebar'
import { useCollapsed } from './useCollapsed'
import { useFloatingSidebar } from './useFloatingSidebar'
import { useKeepWriting } from './useKeepWriting'
import { useScreenName } from './useScreenName'
import { useShownProject } from './useShownProject'
import { widthFor } from './widthFor'

/**
 * A function, since the column belongs to the screen and can be missing or replaced when the shell
 * renders.
 */
const readingColumn = () => document.querySelector(FOCUS_WORK)

/** The frame around every screen. */
export function Layout() {
  // `key` changes with every visit, even one to the same path. That is why the edge tab and the
  // boundary go by it and not by `pathname`.
  const { pathname, key } = useLocation()
  const navigation = useRef<HTMLElement>(null)
  const { projectId, project, cover, reload } = useShownProject()
  const [collapsed, toggleCollapsed] = useCollapsed(navigation)
  const { readingFocus, floating, motion, edgeTab, open, close } = useFloatingSidebar(navigation)
  const main = useScreenStart(readingFocus)
  const screenName = useScreenName(main)

  useEffect(() => {
    migrateAllStudioDrafts()
  }, [])
  // Passed as the effect itself, so whatever it returns serves as its cleanup.
  useEffect(keepUndoInFields, [])
  useKeepWriting()
  // Reading is asked about first: the key then opens or closes the floating sidebar and leaves the
  // fold alone, so the navigation returns after reading in the form it had.
  useSidebarKey(() => {
    if (!readingFocus) toggleCollapsed()
    else if (floating) close()
    else open('key')
  })

  return (
    <div className={styles.shell} data-reading-focus={readingFocus ? '' : undefined}>
      {collapsed && !readingFocus ? (
        <Rail
          ref={navigation}
          projectId={projectId}
          title={cover?.title}
          onShow={toggleCollapsed}
        />
      ) : (
        <Sidebar
          ref={navigation}
          projectId={projectId}
          project={project}
          cover={cover}
          reload={reload}
          readingFocus={readingFocus}
          floating={floating}
          motion={motion}
          onHide={floating ? () => close() : toggleCollapsed}
        />
      )}
      {readingFocus && !floating && (
        <EdgeTab
          ref={edgeTab}
          side="left"
          label="Sidebar"
          name="Show the sidebar"
          shortcut={['⌘B', 'Meta+B']}
          work={readingColumn}
          layout={key}
          controls="kw-sidebar"
          onOpen={() => open('click')}
          reveal={() => open('pointer')}
        />
      )}
      <div className={styles.content}>
        <p aria-live="polite" className={text.forSpeech}>
          {screenName}
        </p>
        <main
          ref={main}
          tabIndex={-1}
          aria-label={screenName || undefined}
          className={styles.main}
          data-width={widthFor(pathname)}
          onScroll={({ currentTarget }) => keepLibraryPlace(pathname, currentTarget.scrollTop)}
        >
          <ScreenBoundary visit={key}>
            <Suspense>
              <Outlet />
            </Suspense>
          </ScreenBoundary>
        </main>
        <ProcessingBar />
      </div>
      <PromptHost />
      <ConfirmHost />
      <TokenMakerHost />
    </div>
  )
}

/** ⌘B, or Ctrl+B, wherever the focus is. */
function useSidebarKey(pressed: () => void): void {
  // The listener is added once, yet must call the `pressed` of the latest render. An ordinary
  // closure would keep the first values of `readingFocus` and `floating`.
  const press = useEffectEvent((event: KeyboardEvent) => {
    const { metaKey, ctrlKey, altKey, shiftKey } = event
    // Leaves before the default is prevented, so Ctrl+Shift+B, for example, keeps whatever meaning
    // it has elsewhere.
    if (letterOf(event) !== 'b' || !(metaKey || ctrlKey) || altKey || shiftKey) return
    event.preventDefault()
    pressed()
  })
  useEffect(() => {
    addEventListener('keydown', press)
    return () => removeEventListener('keydown', press)
  }, [])
}

/** A new screen starts at its top, and the library where it was left. It takes the focus when that was in navigation that has gone. */
function useScreenStart(readingFocus: boolean) {
  const main = useRef<HTMLElement>(null)
  const { pathname } = useLocation()
  // Before the browser paints, or the new screen would flash at the offset of the one before:
  // `main` is the same element for both.
  useLayoutEffect(() => {
    main.current?.scrollTo(0, startOf(pathname))
  }, [pathname])
  // biome-ignore lint/correctness/useExhaustiveDependencies: both change what navigation there is.
  useLayoutEffect(() => {
    // The browser falls back on `body` when the focused element is removed. An inert ancestor
    // means that the element is still in the page but can no longer be used. Focus anywhere else
    // is left alone.
    const { activeElement, body } = document
    const isLost = activeElement === body || activeElement?.closest('[inert]')
    // Without `preventScroll` the focus could move the page and undo the offset set just before.
    if (isLost) main.current?.focus({ preventScroll: true })
  }, [pathname, readingFocus])
  return main
}
