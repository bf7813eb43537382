/*
 * Puts the pool of personal themes beside the list of group themes and owns what both share: the
 * changes under way, the form for a new group theme and the id to highlight. Drops, menus and
 * forms all go through the one `actions` object made here. It sends them through `changes`, and
 * calls back into `begin` and `setRecent` to open or close the form and to light up a card.
 */
import { useRef, useState } from 'react'
import buttons from '../../../frame/controls/buttons.module.css'
import { Failure } from '../../../frame/controls/Failure'
import { Icon } from '../../../frame/controls/Icon'
import { useFocusSoon } from '../../../frame/useFocusSoon'
import { useSteadyFocus } from '../../../frame/useSteadyFocus'
import type { StudioDesk } from '../../StudioDesk'
import type { CrossCaseEvidence } from '../evidence/crossCaseEvidence'
import { LastChange } from '../LastChange'
import { useGroupChanges } from '../useGroupChanges'
import { useMaterialScroll } from '../useMaterialScroll'
import { CreateGroup } from './CreateGroup'
import { GroupList } from './GroupList'
import styles from './GroupThemeBoard.module.css'
import { groupActions, type NewGroup } from './groupActions'
import { PetPool } from './PetPool'

interface GroupThemeBoardProps {
  desk: StudioDesk
  model: CrossCaseEvidence
  /** The interview at hand. */
  caseId: string
}

/** Where the personal themes of all interviews come together in group themes. */
export function GroupThemeBoard({ desk, model, caseId }: GroupThemeBoardProps) {
  const changes = useGroupChanges(desk, 'Change undone.')
  // Undefined means that no form is shown. An empty object does open it, for a group theme that
  // begins without a personal theme.
  const [creating, setCreating] = useState<NewGroup>()
  // Used as the form's key. Beginning again while the form is open mounts a new one, which drops
  // the typed name and takes the focus through `autoFocus`.
  const [formsBegun, countForms] = useState(0)
  const [recent, setRecent] = useState('')
  const steady = useSteadyFocus<HTMLElement>()
  const focusSoon = useFocusSoon()
  const newGroup = useRef<HTMLButtonElement>(null)
  useMaterialScroll(steady.ref)
  /** Each time with an empty name, and the focus on it. Without a group theme, the form closes. */
  const begin = (group: NewGroup | undefined) => {
    setCreating(group)
    countForms(formsBegun + 1)
    // The closed form had the focus, so it goes back to the button that opens it, without
    // scrolling the board.
    if (!group) focusSoon(() => newGroup.current, { preventScroll: true })
  }
  const actions = groupActions({ desk, model, changes, begin, highlight: setRecent })
  // Handed down as a prop although the fieldset is disabled too: a disabled fieldset stops the
  // buttons and fields inside it, but not the dragging of list items or drops on cards.
  const { isRestoring: isBusy } = changes
  return (
    <section
      {...steady}
      data-fills=""
      aria-label="Group theme organisation"
      className={styles.board}
    >
      <header className={styles.top}>
        <h2>Group themes</h2>
        <LastChange
          changes={changes}
          undoLabel="Undo"
          hint="Bring personal themes together while keeping each participant’s account in view."
        />
        <button
          ref={newGroup}
          type="button"
          data-main-action=""
          aria-label="New group theme"
          disabled={isBusy}
          className={creating ? buttons.button : buttons.primary}
          onClick={() => begin({})}
        >
          <Icon name="plus" />
          New group theme
        </button>
      </header>
      <Failure error={changes.error} />
      {creating && (
        <CreateGroup
          key={formsBegun}
          isBusy={isBusy}
          create={(name) => actions.create(name, creating)}
          close={() => begin(undefined)}
        />
      )}
      <fieldset disabled={isBusy} className={styles.panes}>
        <PetPool desk={desk} model={model} actions={actions} isBusy={isBusy} caseId={caseId} />
        <GroupList desk={desk} model={model} actions={actions} isBusy={isBusy} recent={recent} />
      </fieldset>
    </section>
  )
}
