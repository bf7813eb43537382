/*
 * Puts personal themes under group themes, takes them out again, and keeps subtheme lists in step.
 * Both entry points read the current themes through listIpa, compare each theme's group name with
 * the one the caller last saw, and start a single change over CASE_FILES only when every check has
 * passed. Requests address groups by id, while a personal theme holds its group by name, so
 * findGroup turns the one into the other.
 */
import type {
  ExpectedLinks,
  GroupTarget,
  ThemeMoveTarget,
} from '../../../shared/ipa/caseArrangements'
import type { GroupTheme, PersonalTheme } from '../../../shared/ipa/ipaThemes'
import { auditLog } from '../../store/auditTrail'
import { change } from '../../store/change'
import { isRecord } from '../../store/jsonFiles'
import { findByName } from '../../store/newName'
import { addGet, listIpa, updateGet, updatePet } from './ipaThemes'
import { CASE_FILES } from './linkStatements'

export function groupCaseThemes(
  projectId: string,
  petIds: unknown,
  target: GroupTarget,
  expected: ExpectedLinks,
): GroupTheme {
  // A repeated id makes the Set smaller than the array, so ['a', 'a'] is refused just like an
  // empty list.
  if (!Array.isArray(petIds) || !petIds.length || new Set(petIds).size < petIds.length) {
    throw new Error('Select the case themes to group.')
  }
  const { pets, gets } = listIpa(projectId)
  const chosen = petIds.map((petId) => {
    const pet = pets.find(({ id }) => id === petId)
    if (!pet) throw new Error('A selected case theme was removed. Review the selection.')
    return pet
  })
  // One stale link refuses the whole selection. An id that expected lacks gives undefined, which
  // differs even from the empty name of an ungrouped theme.
  if (chosen.some(({ id, get }) => expected[id] !== get)) {
    throw new Error('A group link has changed. Review the selection and try again.')
  }
  const known = target.id === undefined ? undefined : findGroup(gets, target.id)
  const name = target.id === undefined ? newGroupName(gets, target.name) : ''
  return change(projectId, 'Group selected case themes', CASE_FILES, (study) => {
    // A new group is added within the same change as its links, so creating and filling it share
    // one label.
    const get = known ?? addGet(study, { name })
    for (const { id } of chosen) updatePet(study, id, { get: get.name })
    return get
  })
}

function findGroup(gets: readonly GroupTheme[], getId: string): GroupTheme {
  const get = gets.find(({ id }) => id === getId)
  if (!get) throw new Error('That group theme was removed. Choose another.')
  return get
}

/**
 * Trims first, so a name made of blanks counts as missing.
 */
function newGroupName(gets: readonly GroupTheme[], wanted: string | undefined): string {
  const name = wanted?.trim()
  if (!name) throw new Error('Name the group theme first.')
  if (findByName(gets, name)) {
    throw new Error('That group theme exists. Select it from the list.')
  }
  return name
}

/** Moves a personal theme into a group, and there into a subtheme or none, or out of its group. */
export function moveCaseTheme(
  projectId: string,
  petId: string,
  expectedGet: string,
  target: unknown,
): PersonalTheme {
  const { pets, gets } = listIpa(projectId)
  const pet = pets.find(({ id }) => id === petId)
  if (!pet) throw new Error('This personal theme was removed. Review the current themes.')
  if (pet.get !== expectedGet) {
    throw new Error('This group link has changed. Review the current link and try again.')
  }
  if (!isMoveTarget(target)) throw new Error('Choose a group theme.')
  const { getId, subthemeId } = target
  const get = getId === null ? undefined : findGroup(gets, getId)
  // A subtheme counts only inside the target group: with getId null, get is undefined and a
  // non-empty subthemeId is refused.
  if (subthemeId && !get?.subthemes?.some(({ id }) => id === subthemeId)) {
    throw new Error('That subtheme was removed. Choose another.')
  }
  const label = get
    ? 'Move personal theme to group theme'
    : 'Take personal theme out of its group theme'
  return change(projectId, label, CASE_FILES, (study) => {
    const moved = updatePet(study, petId, { get: get?.name ?? '' })
    if (get) updateGet(study, get.id, { subthemes: placedIn(get, subthemeId, pet.name) })
    const way = get ? `moved to "${get.name}"` : 'removed from its GET'
    auditLog(projectId, `Case theme "${pet.name}" ${way}.`)
    return moved
  })
}

/**
 * subthemeId needs no check here: an empty or absent one means no subtheme, and another must equal
 * an id of the group.
 */
const isMoveTarget = (target: unknown): target is ThemeMoveTarget =>
  isRecord(target) && (target.getId === null || typeof target.getId === 'string')

/**
 * Takes the name out of each subtheme before appending it to the chosen one, so a theme never
 * stands in two. With Sea [Loss, Hope] and Land [], moving Loss to Land gives [Hope] and [Loss];
 * without a subthemeId it leaves both.
 */
const placedIn = ({ subthemes = [] }: GroupTheme, subthemeId: string | undefined, pet: string) =>
  subthemes.map((subtheme) => {
    const others = subtheme.pet_names.filter((name) => name !== pet)
    return { ...subtheme, pet_names: subtheme.id === subthemeId ? [...others, pet] : others }
  })
