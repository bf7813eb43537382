/*
 * Lists personal themes as buttons that open their branch on the map, with the participant each
 * belongs to.
 */
import type { PersonalTheme } from '../../../shared/ipa/ipaThemes'
import text from '../../frame/controls/text.module.css'
import { openBranch } from './branches'
import type { MapContent } from './MapContent'
import styles from './MapPanel.module.css'
import type { ThemeMap } from './ThemeMap'

interface PetRowsProps {
  map: ThemeMap
  content: MapContent
  /**
   * Must be the very objects held by the cases in the content: the owner is found with includes,
   * which compares by identity, so an equal copy would read "Case not assigned".
   */
  pets: readonly PersonalTheme[]
}

/** Personal themes to go on to, each with whose it is. */
export const PetRows = ({ map, content, pets }: PetRowsProps) => (
  <ul aria-label="Personal themes" className={styles.list}>
    {pets.map((pet) => (
      <li key={pet.id}>
        <button type="button" onClick={() => openBranch(map, map.ids.pet(pet.id))}>
          <span title={pet.name} className={text.twoLines}>
            {pet.name}
          </span>
          <small>
            {content.cases.find(({ pets }) => pets.includes(pet))?.participant ??
              'Case not assigned'}
            <br />
            Personal theme
          </small>
        </button>
      </li>
    ))}
  </ul>
)
