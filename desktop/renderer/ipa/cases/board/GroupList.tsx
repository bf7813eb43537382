/*
 * Lists the group themes as cards and holds the state that spans them: which are open, which one
 * is naming a subtheme, and which one was just changed. The board passes the changed id in as
 * `recent`; `useRecent` scrolls its card into view once the model contains it and answers the id
 * until its time is up. That answer becomes `isRecent` on the matching card.
 */
import { useEffect, useRef, useState } from 'react'
import { toggled } from '../../../../shared/plain/toggled'
import buttons from '../../../frame/controls/buttons.module.css'
import { EmptyState } from '../../../frame/controls/EmptyState'
import text from '../../../frame/controls/text.module.css'
import { prefersReducedMotion } from '../../../frame/motion/prefersReducedMotion'
import type { StudioDesk } from '../../StudioDesk'
import type { CrossCaseEvidence } from '../evidence/crossCaseEvidence'
import { stringIds, useCrossCaseView } from '../useCrossCaseView'
import { GroupCard } from './GroupCard'
import styles from './GroupThemeBoard.module.css'
import type { GroupActions } from './groupActions'

interface GroupListProps {
  desk: StudioDesk
  model: CrossCaseEvidence
  actions: GroupActions
  isBusy: boolean
  /** The group theme that was just changed. */
  recent: string
}

/** The group themes that there are, to drop personal themes on. */
export function GroupList({ desk, model, actions, isBusy, recent }: GroupListProps) {
  const { id } = desk.project
  const [open, setOpen] = useCrossCaseView(id, 'board-open', NONE, stringIds)
  // One id for the whole list, or '' for none, so beginning a subtheme in one card ends the naming
  // in another. Folding a card does not clear it: the form is there again when the card is opened,
  // with an empty name.
  const [adding, setAdding] = useState('')
  const list = useRef<HTMLElement>(null)
  const lit = useRecent(list.current, recent, model)
  return (
    <section aria-label="Group themes to build" className={styles.pane}>
      <header className={styles.head}>
        <h3>Group themes</h3>
        <span className={text.quiet}>{model.gets.length}</span>
        <p className={text.small}>Drag a personal theme here or use Move</p>
      </header>
      <section
        ref={list}
        aria-label="Group theme list"
        data-material-scroll=""
        // biome-ignore lint/a11y/noNoninteractiveTabindex: it scrolls by keyboard.
        tabIndex={0}
        className={styles.list}
      >
        {model.gets.map((group) => (
          <GroupCard
            key={group.theme.id}
            desk={desk}
            model={model}
            group={group}
            actions={actions}
            isBusy={isBusy}
            isRecent={lit === group.theme.id}
            isOpen={open.includes(group.theme.id)}
            toggle={() => setOpen(toggled(open, group.theme.id))}
            isAdding={adding === group.theme.id}
            setAdding={(isAdding) => setAdding(isAdding ? group.theme.id : '')}
          />
        ))}
        {model.gets.length === 0 && (
          <EmptyState
            title="No group themes yet."
            action={
              <button type="button" className={buttons.button} onClick={() => actions.begin({})}>
                Create your first group theme
              </button>
            }
          >
            Start with a personal theme’s Move menu, or name a new group theme.
          </EmptyState>
        )}
      </section>
    </section>
  )
}

/**
 * A single shared array, so the fallback is the same object at each render.
 */
const NONE: readonly string[] = []

/** Milliseconds that a group theme stands out after it was changed. */
const LIT_FOR = 2600

/** Brings what was just changed into view, once, and answers it as long as it stands out. */
function useRecent(list: HTMLElement | null, recent: string, model: CrossCaseEvidence): string {
  // The id whose time is over. With `recent` "g1", the answer is "g1" while this is '' and becomes
  // '' once the timer has set this to "g1".
  const [past, setPast] = useState('')
  const [before, setBefore] = useState(recent)
  // Resets during render, so that no outdated answer is painted first. `groupActions` sets the
  // highlight to '' before each change; going "g1", '', "g1" therefore clears `past` in between,
  // and the same card lights up a second time.
  if (recent !== before) {
    setBefore(recent)
    setPast('')
  }
  // A group theme that was just created can be announced before the model holds it. As a boolean
  // in the dependencies, this starts the effect when the card arrives, while later changes to the
  // model neither scroll again nor restart the timer.
  const isThere = model.gets.some(({ theme }) => theme.id === recent)
  useEffect(() => {
    if (!isThere) return
    const card = list?.querySelector(`[data-get-id="${CSS.escape(recent)}"]`)
    if (list && card) bringIntoView(list, card)
    const timer = setTimeout(() => setPast(recent), LIT_FOR)
    // A newer change cancels the older timer, which would otherwise mark the wrong id as past.
    return () => clearTimeout(timer)
  }, [list, recent, isThere])
  return recent === past ? '' : recent
}

function bringIntoView(list: Element, card: Element): void {
  const { top, bottom } = list.getBoundingClientRect()
  const box = card.getBoundingClientRect()
  // A card that is fully visible is left where it is. One taller than the list can never pass this
  // check and is aligned by its top.
  if (box.top >= top && box.bottom <= bottom) return
  // Scrolls the list by the distance between both tops, less a gap of 8 pixels. With the list at
  // 100 and the card at 620, it moves by 512 and the card ends at 108; a card at 60 gives -48 and
  // ends at 108 too, if there is enough to scroll.
  list.scrollBy({
    top: box.top - top - 8,
    behavior: prefersReducedMotion() ? 'instant' : 'smooth',
  })
}
