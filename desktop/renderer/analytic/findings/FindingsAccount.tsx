import { useRef } from 'react'
import type { FindingsSection } from '../../../shared/analytic/analyticState'
import { TopControl } from '../../frame/controls/TopControl'
import { useFocusSoon } from '../../frame/useFocusSoon'
import { useKept } from '../../frame/useKept'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import styles from '../../studio/findings/account.module.css'
import { FindingsOutline } from '../../studio/findings/FindingsOutline'
import { ReviewSections } from '../../studio/ReviewSections'
import { useDraft } from '../../studio/useWorkspace'
import type { FindingsHost } from './FindingsHost'
import { FindingsPage } from './FindingsPage'

/** The written account: its introduction, then sections in an order of the researcher's own. */
export function FindingsAccount(props: FindingsHost) {
  const { road, storageKey, newSection, introduction, closing } = props
  const { act } = road
  const sections = useDraft(road.controller, (draft) => draft.findingsSections) ?? NONE
  const [kept, show] = useKept(storageKey + road.projectId, String)
  const section = sections.find(({ id }) => id === kept)
  const shown = section?.id ?? (closing?.id === kept ? kept : '')
  const pane = useRef<HTMLDivElement>(null)
  const steady = useSteadyFocus<HTMLDivElement>('first')
  const focusSoon = useFocusSoon()

  /** Once that is known, unless something else was opened meanwhile. */
  const showAfter = (gone: string, next: string) => show((now) => (now === gone ? next : now))

  async function add() {
    const section = newSection(crypto.randomUUID())
    const isAdded = act('Add findings section', (state) => ({
      ...state,
      findingsSections: [...(state.findingsSections ?? []), section],
    }))
    show(section.id)
    focusSoon(() => pane.current?.querySelector('input'))
    if (!(await isAdded)) showAfter(section.id, kept)
  }

  return (
    <div data-fills="" className={styles.account} {...steady}>
      <FindingsOutline {...{ sections, shown, closing }} onShow={show} onAdd={add} />
      <section aria-label="Interpretative writing" className={styles.writing}>
        <div ref={pane} key={shown} className={styles.scroller}>
          <ReviewSections scroller={pane} watch={shown} />
          <div className={styles.page}>
            {section ? (
              <FindingsPage
                {...props}
                section={section}
                onRemoved={() => showAfter(section.id, '')}
              />
            ) : shown ? (
              closing?.page
            ) : (
              introduction
            )}
          </div>
          <TopControl />
        </div>
      </section>
    </div>
  )
}

const NONE: readonly FindingsSection[] = []
