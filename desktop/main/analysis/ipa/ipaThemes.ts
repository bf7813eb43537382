/*
 * Keeps the personal and group themes of a project and the links between them. Links are names,
 * not ids: a personal theme names its group, subthemes name personal themes, and extracts name
 * both kinds. A rename or deletion therefore has to reach all of these, which updatePet,
 * updateGet, removePet and removeGet do by building the whole new store and passing it to
 * writeWithLinks. Changes read the store afresh, replace records without altering the old ones,
 * and write the audit line last.
 */
import {
  EMPTY_IPA,
  type GroupTheme,
  type GroupThemePatch,
  type IpaStore,
  type NewPersonalTheme,
  type PersonalTheme,
  type PersonalThemePatch,
} from '../../../shared/ipa/ipaThemes'
import { IPA_FILE } from '../../../shared/study/analysisFileNames'
import { ipaPath } from '../../store/analysisFolder'
import { auditLog } from '../../store/auditTrail'
import { completeRecords } from '../../store/completeRecords'
import { readJson } from '../../store/jsonFiles'
import { nameAfter, newName } from '../../store/newName'
import { newRecord, patchRecord, renameLinks } from '../../store/storedRecords'
import { type ChangingStudy, withoutUndo, writeRecords } from '../../store/writeRecords'
import { listAnnotations, writeAnnotations } from '../coding/annotations'
import { renameDiaryLinks } from '../records/diary'

export const readIpa = (projectId: string): IpaStore =>
  completeRecords(readJson<IpaStore>(ipaPath(projectId), { pets: [], gets: [] }), EMPTY_IPA)

export const writeIpa = (projectId: ChangingStudy, store: IpaStore): void =>
  writeRecords(projectId, IPA_FILE, store)

/** The themes, with those that only extracts name so far: they are stored on the way. */
export function listIpa(projectId: string): IpaStore {
  const store = readIpa(projectId)
  const known = { pets: namesOf(store.pets), gets: namesOf(store.gets) }
  const pets: PersonalTheme[] = []
  const gets: GroupTheme[] = []
  // The first extract to name a theme decides its spelling, interview and group: "Water" followed
  // by "water" gives one theme called "Water". Themes already stored are not changed by what the
  // extracts say.
  for (const annotation of listAnnotations(projectId)) {
    const { pet, get } = annotation
    if (isNew(known.pets, pet)) pets.push(newPet({ ...annotation, name: pet }, get))
    if (isNew(known.gets, get)) gets.push(newGet(get))
  }
  // Without this return, each plain reading of the themes would write the file.
  if (pets.length + gets.length === 0) return store
  const filled = { ...store, pets: [...store.pets, ...pets], gets: [...store.gets, ...gets] }
  writeIpa(withoutUndo(projectId), filled)
  return filled
}

const namesOf = (themes: readonly { name: string }[]) =>
  new Set(themes.map(({ name }) => name.toLowerCase()))

/** Whether nothing had the name, in any case. From now on something has it. */
function isNew(names: Set<string>, name: string): boolean {
  if (!name || names.has(name.toLowerCase())) return false
  names.add(name.toLowerCase())
  return true
}

/**
 * listIpa hands in a whole extract, so the wanted fields are picked by name; otherwise its quote
 * and other fields would end up in the stored theme. The group is a separate argument, and without
 * it the theme starts ungrouped.
 */
const newPet = (
  { name, transcript_id = '', participant_pseudonym = '' }: NewPersonalTheme,
  get = '',
): PersonalTheme =>
  newRecord({ ...EMPTY_IPA['pets.*'], name, transcript_id, participant_pseudonym, get })

const newGet = (name: string): GroupTheme => newRecord({ ...EMPTY_IPA['gets.*'], name })

export function addPet(projectId: ChangingStudy, input: NewPersonalTheme): PersonalTheme {
  const store = readIpa(projectId)
  // The name that newName answers is used from here on, as it can differ from the one typed in.
  const pet = newPet({ ...input, name: newName(input.name, store.pets, 'personal theme', 'PET') })
  writeIpa(projectId, { ...store, pets: [...store.pets, pet] })
  auditLog(projectId, `PET created: "${pet.name}"`)
  return pet
}

export function addGet(projectId: ChangingStudy, input: { name: string }): GroupTheme {
  const store = readIpa(projectId)
  const get = newGet(newName(input.name, store.gets, 'group theme', 'GET'))
  writeIpa(projectId, { ...store, gets: [...store.gets, get] })
  auditLog(projectId, `GET created: "${get.name}"`)
  return get
}

/** A new name reaches the extracts and subthemes that named the theme; a new group takes it out of all others. */
export function updatePet(
  projectId: ChangingStudy,
  petId: string,
  patch: PersonalThemePatch,
): PersonalTheme {
  const store = readIpa(projectId)
  const stored = store.pets.find(({ id }) => id === petId)
  if (!stored) throw new Error('PET not found.')
  // Settled before anything else, so that the record, the subthemes and the linked extracts all
  // get the same spelling.
  const name = nameAfter(patch, stored, store.pets, 'PET')
  const pet = patchRecord(stored, { ...patch, name })
  const isElsewhere = (get: GroupTheme) => patch.get !== undefined && get.name !== pet.get
  // Without a group in the patch, names are just replaced in place. Renaming "Water" to "Sea"
  // while moving it to "Change" leaves "Sea" in any subtheme of "Change" that listed it, and takes
  // "Water" out of the subthemes of other groups. An empty group matches no group's name, so the
  // theme leaves all subthemes.
  const gets = changeSubthemes(store.gets, (names, get) =>
    isElsewhere(get)
      ? names.filter((other) => other !== stored.name)
      : names.map((other) => (other === stored.name ? name : other)),
  )
  const pets = store.pets.map((other) => (other === stored ? pet : other))
  // The old name has to be passed along, because the extracts still hold it at this point.
  writeWithLinks(projectId, { ...store, pets, gets }, 'pet', stored.name, name)
  if (name !== stored.name) auditLog(projectId, `PET renamed: "${stored.name}" → "${name}"`)
  return pet
}

/** A new name reaches the personal themes and extracts that named the group. */
export function updateGet(
  projectId: ChangingStudy,
  getId: string,
  patch: GroupThemePatch,
): GroupTheme {
  const store = readIpa(projectId)
  const stored = store.gets.find(({ id }) => id === getId)
  if (!stored) throw new Error('GET not found.')
  const name = nameAfter(patch, stored, store.gets, 'GET')
  const get = patchRecord(stored, { ...patch, name })
  const gets = store.gets.map((other) => (other === stored ? get : other))
  // When renameLinks answers nothing, the personal themes stay as they were read.
  const pets = renameLinks(store.pets, 'get', stored.name, name) ?? store.pets
  writeWithLinks(projectId, { ...store, pets, gets }, 'get', stored.name, name)
  if (name !== stored.name) auditLog(projectId, `GET renamed: "${stored.name}" → "${name}"`)
  return get
}

export function removePet(projectId: ChangingStudy, petId: string): void {
  const store = readIpa(projectId)
  const pet = store.pets.find(({ id }) => id === petId)
  // Deleting a theme that is already gone does nothing and logs nothing, whereas updatePet throws
  // for an unknown id.
  if (!pet) return
  const pets = store.pets.filter((other) => other !== pet)
  const gets = changeSubthemes(store.gets, (names) => names.filter((name) => name !== pet.name))
  // The empty new name clears the link on the extracts; the extracts themselves stay.
  writeWithLinks(projectId, { ...store, pets, gets }, 'pet', pet.name, '')
  auditLog(projectId, `PET deleted: "${pet.name}"`)
}

/** Its personal themes stay, in no group. */
export function removeGet(projectId: ChangingStudy, getId: string): void {
  const store = readIpa(projectId)
  const get = store.gets.find(({ id }) => id === getId)
  if (!get) return
  // Grouping is held on the personal themes, so they are released here, while the subthemes go
  // with the deleted group.
  const pets = store.pets.map((pet) => (pet.get === get.name ? { ...pet, get: '' } : pet))
  const gets = store.gets.filter((other) => other !== get)
  writeWithLinks(projectId, { ...store, pets, gets }, 'get', get.name, '')
  auditLog(projectId, `GET deleted: "${get.name}"`)
}

/**
 * Runs a change over the name list of each subtheme and answers new groups, leaving the given ones
 * untouched. A group without subthemes does not gain an empty list, since spreading undefined adds
 * nothing.
 */
const changeSubthemes = (
  gets: readonly GroupTheme[],
  change: (petNames: string[], get: GroupTheme) => string[],
): GroupTheme[] =>
  gets.map((get) => ({
    ...get,
    ...(get.subthemes && {
      subthemes: get.subthemes.map((subtheme) => ({
        ...subtheme,
        pet_names: change(subtheme.pet_names, get),
      })),
    }),
  }))

/** Writes the themes, and to the extracts that name the changed one its new name, or none. */
function writeWithLinks(
  projectId: ChangingStudy,
  store: IpaStore,
  link: 'pet' | 'get',
  from: string,
  to: string,
): void {
  // Read first: a damaged file is to stop the change before anything is written.
  const linked = from === to ? undefined : renameLinks(listAnnotations(projectId), link, from, to)
  writeIpa(projectId, store)
  if (linked) writeAnnotations(projectId, linked)
  // A deletion passes an empty name and leaves the diary links as they are.
  if (to) renameDiaryLinks(projectId, link, from, to)
}
