/*
 * Picks the panel for the map across interviews from one value, the selected node. The node is
 * looked up in items, and the kind of the item found leads to the view of a statement, a personal
 * theme, a group theme or a participant; without such an item the general text appears. Back
 * buttons and list rows do not change the panel themselves: they go through the map, and the panel
 * follows its selected node.
 */
import { countOf } from '../../../shared/plain/countOf'
import buttons from '../../frame/controls/buttons.module.css'
import { Icon } from '../../frame/controls/Icon'
import text from '../../frame/controls/text.module.css'
import { BackButton } from './BackButton'
import { openBranch } from './branches'
import { ChosenGroup } from './ChosenGroup'
import { ChosenPet } from './ChosenPet'
import { ChosenStatement } from './ChosenStatement'
import { GroupOfPet } from './GroupOfPet'
import { getNodeId } from './groupGraph'
import type { MapCase, MapContent } from './MapContent'
import { MapPanel } from './MapPanel'
import styles from './MapPanel.module.css'
import { PersonHeading } from './Person'
import { PetRows } from './PetRows'
import { StatementTray } from './StatementTray'
import { type ThemeMap, useMap } from './ThemeMap'
import { startPet } from './themesOnMap'
import type { ThemeMapParts } from './useThemeMap'

/** What is chosen on the map of all interviews. */
export function GroupDetails(props: ThemeMapParts) {
  const { map, content, items } = props
  const selected = useMap(map, (state) => state.selected)
  const chosen = items.get(selected)
  // MapPanel is told of a statement only in the statement view; the other views rely on the
  // default of false.
  const panel = (hasStatement = false) => ({ ...props, hasStatement })
  // Used both as the step up from group themes and participants and as the fallback for items
  // whose parent is not found.
  const allThemes = (
    <BackButton map={map} to="">
      All themes
    </BackButton>
  )
  switch (chosen?.kind) {
    // A statement leads back to its personal theme. One without a theme leads to all themes here,
    // whereas the map of one interview leads to LOOSE.
    case 'statement':
      return (
        <MapPanel {...panel(true)}>
          {chosen.pet ? (
            <BackButton map={map} to={map.ids.pet(chosen.pet.id)}>
              {chosen.pet.name}
            </BackButton>
          ) : (
            allThemes
          )}
          <ChosenStatement {...props} item={chosen} />
        </MapPanel>
      )
    case 'pet': {
      // The interview may be undefined, and the text then says that no case is assigned.
      // GroupOfPet is keyed by the theme so that its message about a move is not left standing
      // under the next theme selected.
      const { pet, of } = chosen
      // The personal theme holds the name of its group theme, but node ids are made from the id,
      // so the group theme has to be found first. A name without a match leads back to all themes.
      const get = content.gets.find(({ name }) => name === pet.get)
      return (
        <MapPanel {...panel()}>
          {get ? (
            <BackButton map={map} to={getNodeId(get.id)}>
              {get.name}
            </BackButton>
          ) : (
            allThemes
          )}
          <ChosenPet {...props} pet={pet} of={of}>
            <p>{of?.participant ?? 'Case not assigned'}</p>
            <GroupOfPet key={pet.id} map={map} pet={pet} gets={content.gets} />
          </ChosenPet>
        </MapPanel>
      )
    }
    case 'get':
      return (
        <MapPanel {...panel()}>
          {allThemes}
          <ChosenGroup {...props} get={chosen.get} />
        </MapPanel>
      )
    case 'case':
      return (
        <MapPanel {...panel()}>
          {allThemes}
          <Participant {...props} of={chosen.of} />
        </MapPanel>
      )
    // A selected node without an item also ends up here. It gets the way back but not the
    // overview, which is kept for when nothing is selected.
    default:
      return (
        <MapPanel {...panel()}>
          {selected && allThemes}
          <p className={styles.kind}>Cross-case connections</p>
          <h2>Across your cases</h2>
          {!selected && <Overview map={map} content={content} />}
        </MapPanel>
      )
  }
}

/**
 * The tray is keyed by interview, so its state is not carried over from one participant to the
 * next.
 */
function Participant({ of, ...parts }: ThemeMapParts & { of: MapCase }) {
  const { map, content } = parts
  return (
    <>
      <p className={styles.kind}>This participant</p>
      <PersonHeading desk={map.desk} of={of} />
      <button type="button" className={buttons.primary} onClick={() => startPet(map, of)}>
        <Icon name="plus" size={14} />
        New personal theme
      </button>
      <StatementTray key={of.id} {...parts} of={of} />
      <PetRows map={map} content={content} pets={of.pets} />
    </>
  )
}

/**
 * Shown while nothing is selected. Its rows are the entry points to the map: each opens the branch
 * of a group theme or a participant.
 */
function Overview({ map, content }: { map: ThemeMap; content: MapContent }) {
  const { cases, pets, gets } = content
  const names = new Set(gets.map(({ name }) => name))
  // Tested against the names that exist, so a link to a group theme that is gone counts as
  // unlinked too. With group themes A and B, personal themes pointing to A, B, C and D give 2.
  const unlinked = pets.filter(({ get }) => !names.has(get)).length
  const counts = [
    countOf(gets.length, 'group theme'),
    countOf(pets.length, 'personal theme'),
    countOf(cases.length, 'interview'),
  ]
  // Both sorts are brought to one shape with a node id, so that a single list can open either.
  // Personal themes are counted above but not listed.
  const rows = [
    ...gets.map(({ id, name }) => ({ id: getNodeId(id), name, kind: 'Group theme' })),
    ...cases.map(({ id, participant }) => ({
      ...{ id: map.ids.loose(id), name: participant, kind: 'Participant' },
    })),
  ]
  return (
    <>
      <p>{counts.join(' · ')}</p>
      <p>
        {gets.length > 0
          ? 'Choose a group theme to trace its contributing personal themes and participants. Choose a personal theme to unfold its statements.'
          : 'No group themes have been linked yet. The map shows your separate cases. Use Compare cases to make those connections when ready.'}
      </p>
      <ul className={styles.list}>
        {rows.map(({ id, name, kind }) => (
          <li key={id}>
            <button type="button" onClick={() => openBranch(map, id)}>
              <span title={name} className={text.twoLines}>
                {name}
              </span>
              <small>{kind}</small>
            </button>
          </li>
        ))}
      </ul>
      {unlinked > 0 && (
        <p>{countOf(unlinked, 'personal theme')} not yet linked to a group theme.</p>
      )}
    </>
  )
}
