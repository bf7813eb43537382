/*
 * Lays out the library, the page that is selected, the evidence beside it, and the toast and menu.
 * All of them follow the desk's state: a new selection changes the page, and then scroll position
 * and focus are set to suit it.
 */
import { useLayoutEffect, useRef } from 'react'
import { ActionMenu } from '../frame/menus/ActionMenu'
import { useFocusInView } from '../frame/useFocusInView'
import { EvidencePanel } from './cases/evidence/EvidencePanel'
import { ThemeScreens } from './cases/ThemeScreens'
import { LibraryPage } from './library/LibraryPage'
import { Navigator } from './library/Navigator'
import styles from './StudioBody.module.css'
import { useDesk } from './StudioDesk'
import type { StudioParts } from './StudioParts'
import { StudioToast } from './StudioToast'
import { InterviewView } from './table/InterviewView'

/** The studio's own columns inside the frame: the library, and what is worked on. */
export function StudioBody(parts: StudioParts) {
  const { desk } = parts
  const selection = useDesk(desk, (state) => state.selection)
  const menu = useDesk(desk, (state) => state.menu)
  const evidence = useDesk(desk, (state) => state.evidence)
  const main = useRef<HTMLElement>(null)
  // Another page begins at its top, an interview where it was left.
  useLayoutEffect(() => {
    // Done before the browser paints, so that the new page isn't seen at the old one's scroll
    // position first.
    if (selection?.kind !== 'transcript' && main.current) main.current.scrollTop = 0
  }, [selection])
  useFocusInView(`${selection?.kind} ${selection?.id}`, () => {
    // Among the turns of an interview, keys have their place already.
    if (selection?.kind === 'transcript') return undefined
    // A heading takes no focus by itself. With -1 it can be focused from code, yet adds no stop
    // for the Tab key. A page without one gives the focus to the whole section.
    const name = main.current?.querySelector('h2')
    if (name) name.tabIndex = -1
    return name ?? main.current ?? undefined
  })
  return (
    <div data-fills="" data-evidence={evidence && ''} className={styles.studio}>
      {!desk.showIpa && <Navigator desk={desk} />}
      <section ref={main} aria-label="Analysis workspace" tabIndex={-1} className={styles.main}>
        <SelectedPage {...parts} />
      </section>
      {evidence && <EvidencePanel desk={desk} selection={evidence} />}
      <StudioToast desk={desk} />
      {menu && <ActionMenu {...menu} close={() => desk.set({ menu: undefined })} />}
    </div>
  )
}

function SelectedPage(parts: StudioParts) {
  const selection = useDesk(parts.desk, (state) => state.selection)
  switch (selection?.kind) {
    // With nothing selected, the interview view is shown too.
    case undefined:
    case 'transcript':
      return <InterviewView {...parts} />
    case 'quote':
    case 'code':
    case 'theme':
    case 'memo':
      // The key makes React build the page anew for another record, so no state of the earlier one
      // is carried over. Going from one quote to the next would otherwise reuse the same
      // component.
      return (
        <LibraryPage key={`${selection.kind}:${selection.id}`} {...parts} selection={selection} />
      )
    default:
      return <ThemeScreens {...parts} />
  }
}
