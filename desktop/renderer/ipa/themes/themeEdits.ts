import type { Annotation } from '../../../shared/coding/annotations'
import type { PersonalTheme } from '../../../shared/ipa/ipaThemes'
import { api } from '../../frame/api'
import { askAndStore } from '../../frame/dialogs/textPrompt'
import { flushProject } from '../../frame/saving/unsavedWork'
import { recordIn } from '../../study/recordIn'
import { stored } from '../../study/stored'
import { removeIpaTheme } from '../removeIpaTheme'
import type { StudioDesk } from '../StudioDesk'
import type { OpenTheme } from './openTheme'

// What can be done on the page of a theme. A text that is refused is asked for again; what else fails, the studio says.

type Records = Pick<OpenTheme, 'pet' | 'get'>

/** The texts that are written there. */
export type ThemeField = 'summary' | 'memo' | 'convergence_notes' | 'divergence_notes'
type Texts = Partial<Record<ThemeField, string>>

const update = (desk: StudioDesk, { pet, get }: Records, patch: Texts & { name?: string }) =>
  desk.inTurn(async () => {
    const { id } = desk.project
    if (pet) await api.ipa.updatePet(id, pet.id, patch)
    if (get) await api.ipa.updateGet(id, get.id, patch)
  })

/** The page follows by itself. */
export const renameTheme = (desk: StudioDesk, theme: OpenTheme): Promise<void> =>
  askAndStore(`${theme.pet ? 'PET' : 'GET'} name:`, theme.name, async (typed) => {
    const name = typed.trim()
    if (!name || name === theme.name) return
    await update(desk, theme, { name })
    desk.say(`Renamed to "${name}": linked passages follow the new name.`)
  })

export async function writeField(
  desk: StudioDesk,
  records: Records,
  field: ThemeField,
  question: string,
): Promise<void> {
  const before = await latestText(desk, records, field).catch(desk.fail)
  if (before === undefined) return
  const store = async (text: string) => {
    if (text !== before) await update(desk, records, { [field]: text })
  }
  await askAndStore(question, before, store, { multiline: true })
}

async function latestText(desk: StudioDesk, { pet, get }: Records, field: ThemeField) {
  const { id } = desk.project
  // A group memo is written in the findings too, and may still wait there.
  if (get) await flushProject(id)
  const { pets, gets } = await stored.ipaThemes.latest(id)
  const record: Texts = recordIn(pets, pet?.id) ?? recordIn(gets, get?.id) ?? {}
  return record[field] ?? ''
}

export const writePassageMemo = (desk: StudioDesk, { id, memo }: Annotation): Promise<void> =>
  askAndStore(
    'Passage memo:',
    memo,
    (text) => desk.inTurn(() => api.annotations.update(desk.project.id, id, { memo: text })),
    { multiline: true },
  )

export const createGroupFrom = (desk: StudioDesk, pet: PersonalTheme): Promise<void> =>
  askAndStore('Name for the new group theme:', pet.name, async (typed) => {
    const name = typed.trim()
    if (!name) return
    const { id } = desk.project
    await desk.inTurn(() => api.ipa.addGet(id, { name }))
    const isLinked = await desk.change(() => api.ipa.updatePet(id, pet.id, { get: name }))
    if (!isLinked) return
    await stored.ipaThemes.latest(id)
    desk.select({ kind: 'get', id: name })
    desk.say(`Group theme "${name}" created: "${pet.name}" is its first personal theme.`)
  })

/** Puts a personal theme under a group theme, by its name, or takes it out of its own. */
export const groupPet = (desk: StudioDesk, { id }: PersonalTheme, get: string, notice: string) =>
  desk.change(async () => {
    await api.ipa.updatePet(desk.project.id, id, { get })
    desk.say(notice)
  })

/** Deletes the theme that is shown, and goes back to where one was before. */
export async function removeOpenTheme(desk: StudioDesk, { pet, get }: Records): Promise<void> {
  desk.set({ error: '' })
  try {
    if (pet) await removeIpaTheme(desk, 'pet', pet.id)
    if (get) await removeIpaTheme(desk, 'get', get.id)
    desk.select(undefined)
  } catch (failure) {
    desk.fail(failure)
  }
}
