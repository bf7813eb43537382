/*
 * Draws one group theme as a drop target, with a further drop target inside it for each subtheme
 * and plain rows for the personal themes that are in no subtheme. Both kinds of target name their
 * spot with `placeIn` and pass it to `actions.drop` together with the dropped id. Whether the card
 * is open and whether a subtheme is being named is held by the list and comes in as props, so the
 * card only reports clicks upwards.
 */
import { useMemo, useRef } from 'react'
import type { Subtheme } from '../../../../shared/ipa/ipaThemes'
import { countOf } from '../../../../shared/plain/countOf'
import buttons from '../../../frame/controls/buttons.module.css'
import { Icon } from '../../../frame/controls/Icon'
import text from '../../../frame/controls/text.module.css'
import { useDropOf } from '../../../frame/drags/useDropOf'
import { useFocusSoon } from '../../../frame/useFocusSoon'
import type { StudioDesk } from '../../StudioDesk'
import {
  type CrossCaseEvidence,
  evidenceSummary,
  type GroupThemeEvidence,
  petsWithoutSubtheme,
  subthemePets,
} from '../evidence/crossCaseEvidence'
import { PET_DRAG } from '../useMaterialScroll'
import { AddSubtheme } from './AddSubtheme'
import styles from './GroupCard.module.css'
import { type GroupActions, placeIn } from './groupActions'
import { PetRow } from './PetRow'

/**
 * What the card and its subthemes both need; `SubthemePets` spreads it on into its rows, so
 * `desk`, `model`, `actions` and `isBusy` reach `PetRow` from here.
 */
interface CardParts {
  desk: StudioDesk
  model: CrossCaseEvidence
  group: GroupThemeEvidence
  actions: GroupActions
  isBusy: boolean
}

interface GroupCardProps extends CardParts {
  isRecent: boolean
  isOpen: boolean
  toggle: () => void
  /** Its next subtheme is being named. */
  isAdding: boolean
  setAdding: (isAdding: boolean) => void
}

/** A group theme with the personal themes that it holds; others are dropped on it. */
export function GroupCard(props: GroupCardProps) {
  const { desk, group, actions, isBusy, isRecent, isOpen, toggle } = props
  const { theme, pets, annotations, caseIds } = group
  // A group theme may come without `subthemes`, which is treated as having none.
  const { id, name, subthemes = [] } = theme
  // Counted again only when the annotations change, not when the card is folded, opened or lit.
  const { statements } = useMemo(() => evidenceSummary(annotations), [annotations])
  // While busy, `false` stands in place of the handler, so there is nothing to call with a dropped
  // id. `placeIn(theme)` without a subtheme is the bare id: a drop on card "g1" goes to "g1"
  // itself and to none of its subthemes.
  const drop = useDropOf(PET_DRAG, !isBusy && ((petId) => actions.drop(petId, placeIn(theme))))
  const counts = [
    countOf(caseIds.length, 'interview'),
    countOf(pets.length, 'personal theme'),
    countOf(statements, 'statement'),
  ]
  return (
    <article
      aria-label={`Group theme: ${name}`}
      data-get-id={id}
      data-recent={isRecent || undefined}
      className={styles.card}
      {...drop}
    >
      <header>
        <button
          type="button"
          title={name}
          className={`${styles.name} ${text.twoLines}`}
          onClick={() => desk.select({ kind: 'get', id: name })}
        >
          {name}
        </button>
        <p className={text.small}>{counts.join(' · ')}</p>
      </header>
      {subthemes.map((subtheme) => (
        <SubthemePets key={subtheme.id} {...props} subtheme={subtheme} />
      ))}
      <ul>
        {petsWithoutSubtheme(group).map((pet) => (
          <PetRow key={pet.theme.id} {...props} pet={pet} isCompact />
        ))}
      </ul>
      {pets.length === 0 && (
        <p className={styles.none}>Drop a personal theme here to begin this group.</p>
      )}
      <footer className={styles.foot}>
        <button
          type="button"
          aria-description={name}
          className={buttons.quiet}
          onClick={() => desk.set({ evidence: { kind: 'get', id } })}
        >
          View evidence
        </button>
        <button
          type="button"
          aria-description={name}
          aria-expanded={isOpen}
          className={buttons.quiet}
          onClick={toggle}
        >
          Subthemes and notes <Icon name={isOpen ? 'chevronDown' : 'chevronRight'} size={14} />
        </button>
      </footer>
      {isOpen && <More {...props} />}
    </article>
  )
}

function SubthemePets({ subtheme, ...parts }: CardParts & { subtheme: Subtheme }) {
  const { group, actions, isBusy } = parts
  const { name, divergent, pet_names } = subtheme
  // Group "g1" with subtheme "s2" gives "g1/s2". `move` in the group actions splits that at the
  // slash again, so both sides depend on the same form.
  const place = placeIn(group.theme, subtheme)
  const drop = useDropOf(PET_DRAG, !isBusy && ((petId) => actions.drop(petId, place)))
  return (
    <section aria-label={`Subtheme: ${name}`} className={styles.subtheme} {...drop}>
      <h4>
        {name} {divergent && <span className={styles.badge}>Divergent</span>}
      </h4>
      <ul>
        {subthemePets(group, subtheme).map((pet) => (
          <PetRow key={pet.theme.id} {...parts} pet={pet} isCompact />
        ))}
      </ul>
      {pet_names.length === 0 && (
        <p className={styles.none}>Drop a personal theme into this subtheme.</p>
      )}
    </section>
  )
}

/** What was written on the group theme, and the way to more subthemes. */
function More({ desk, group: { theme }, actions, isAdding, setAdding }: GroupCardProps) {
  // The name serves as the id when a group theme is selected on the desk, whereas its evidence is
  // asked for by `theme.id`. The two are not interchangeable.
  const { name, memo } = theme
  const focusSoon = useFocusSoon()
  // Null while the form is shown, because the button and the form take turns in the same spot.
  const add = useRef<HTMLButtonElement>(null)
  function close() {
    // Runs after Cancel and after a successful add alike. The form that held the focus goes away,
    // so the focus is sent to the button that replaces it. The button is passed as a function
    // because it is not mounted yet at this point; reading `add.current` here would give null.
    setAdding(false)
    focusSoon(() => add.current, { preventScroll: true })
  }
  return (
    <div className={styles.more}>
      {memo && <p className={styles.memo}>{memo}</p>}
      <button
        type="button"
        className={buttons.button}
        onClick={() => desk.select({ kind: 'get', id: name })}
      >
        Open theme and notes
      </button>
      {isAdding ? (
        <AddSubtheme add={(subtheme) => actions.addSubtheme(theme, subtheme)} close={close} />
      ) : (
        <button ref={add} type="button" className={buttons.button} onClick={() => setAdding(true)}>
          Add subtheme
        </button>
      )}
    </div>
  )
}
