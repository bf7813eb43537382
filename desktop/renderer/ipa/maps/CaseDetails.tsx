/*
 * Decides what the detail panel shows on the map of one interview. The selected node and the open
 * branch are looked up separately in the same items: a selected statement takes the whole panel,
 * and otherwise the open branch decides between a personal theme, the participant and the
 * statement tray.
 */
import { countOf } from '../../../shared/plain/countOf'
import { Fold } from '../../frame/controls/Fold'
import text from '../../frame/controls/text.module.css'
import { BackButton } from './BackButton'
import { openBranch } from './branches'
import { ChosenPet } from './ChosenPet'
import { ChosenStatement } from './ChosenStatement'
import { LOOSE } from './caseGraph'
import { type MapCase, statementsIn } from './MapContent'
import { MapPanel } from './MapPanel'
import styles from './MapPanel.module.css'
import { PersonHeading } from './Person'
import { StatementTray } from './StatementTray'
import { useMap } from './ThemeMap'
import type { ThemeMapParts } from './useThemeMap'

interface CaseDetailsProps extends ThemeMapParts {
  of: MapCase
  /** What is open on the map, by its node; empty for none. */
  branch: string
}

/** What is chosen on the map of an interview. */
export function CaseDetails(props: CaseDetailsProps) {
  const { map, items, of, branch } = props
  const selected = useMap(map, (state) => state.selected)
  const chosen = items.get(selected)
  const open = items.get(branch)
  // A selected statement wins over the open branch. Its way back is its personal theme, or LOOSE
  // when it has none.
  if (chosen?.kind === 'statement') {
    const { pet } = chosen
    return (
      <MapPanel {...props} hasStatement>
        <BackButton map={map} to={pet?.id ?? LOOSE}>
          {pet?.name ?? 'Not yet in a theme'}
        </BackButton>
        <ChosenStatement {...props} item={chosen} />
      </MapPanel>
    )
  }
  // No branch gives the participant and the tray, a personal theme gives the back button and
  // ChosenPet, and another branch gives the back button and the tray. ChosenPet renders a tray of
  // its own, so the one here is left out for it.
  return (
    <MapPanel {...props} hasStatement={false}>
      {branch && (
        <BackButton map={map} to="">
          All themes
        </BackButton>
      )}
      {open?.kind === 'pet' && <ChosenPet {...props} of={of} pet={open.pet} />}
      {!branch && <Participant {...props} />}
      {open?.kind !== 'pet' && <StatementTray {...props} />}
    </MapPanel>
  )
}

/**
 * Shown only while no branch is open: pressing a theme in the list opens its branch.
 */
function Participant({ map, of }: CaseDetailsProps) {
  return (
    <>
      <p className={styles.kind}>This participant</p>
      <PersonHeading desk={map.desk} of={of} />
      <Fold title={countOf(of.pets.length, 'personal theme')}>
        <ul className={styles.list}>
          {of.pets.map((pet) => (
            <li key={pet.id}>
              <button type="button" onClick={() => openBranch(map, map.ids.pet(pet.id))}>
                <span title={pet.name} className={text.twoLines}>
                  {pet.name}
                </span>
                <small>{countOf(statementsIn(of, pet).length, 'statement')}</small>
              </button>
            </li>
          ))}
        </ul>
      </Fold>
    </>
  )
}
