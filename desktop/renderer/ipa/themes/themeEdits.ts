import type { Annotation } from '../../../shared/coding/annotations'
import type { PersonalTheme } from '../../../shared/ipa/ipaThemes'
import { api } from '../../frame/api'
import { askAndStore, promptQuestions } from '../../frame/dialogs/textPrompt'
import { Drafts } from '../../frame/saving/Drafts'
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
  const { id = '' } = records.pet ?? records.get ?? {}
  const store = async (text: string) => {
    if (text !== before) await update(desk, records, { [field]: text })
  }
  await askForText(desk, { id, field, question }, before, store)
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
  askForText(desk, { id, field: 'memo', question: 'Passage memo:' }, memo, (text) =>
    desk.inTurn(() => api.annotations.update(desk.project.id, id, { memo: text })),
  )

interface AskedText {
  /** Of the theme or the passage that it is about. */
  id: string
  field: ThemeField
  question: string
}

/** The text that is being written, by the id of its project, a colon, and that of its theme or passage. */
const begunTexts = new Drafts<AskedText & { text: string }>('texts')

async function askForText(
  desk: StudioDesk,
  asked: AskedText,
  before: string,
  store: (text: string) => Promise<unknown>,
): Promise<void> {
  const key = `${desk.project.id}:${asked.id}`
  const begun = begunTexts.get(key)
  await askAndStore(asked.question, before, store, {
    multiline: true,
    written: begun?.field === asked.field ? begun.text : undefined,
    keep: (text) => begunTexts.set(key, { ...asked, text }),
  })
  begunTexts.remove(key)
}

/** Asks again for a text that was being written when the power failed, on the page that it belongs to. */
export async function goOnWriting(desk: StudioDesk): Promise<void> {
  const { id } = desk.project
  const key = begunTexts.keys(`${id}:`).at(-1)
  const begun = key && begunTexts.get(key)
  if (!begun || promptQuestions.shown()) return
  const [{ pets, gets }, annotations] = await Promise.all([
    stored.ipaThemes.latest(id),
    stored.annotations.latest(id),
  ])
  const [pet, get] = [recordIn(pets, begun.id), recordIn(gets, begun.id)]
  const passage = recordIn(annotations, begun.id)
  if (pet) desk.select({ kind: 'pet', id: pet.name })
  if (get) desk.select({ kind: 'get', id: get.name })
  if (passage) {
    desk.select({ kind: 'quote', id: passage.id })
    await writePassageMemo(desk, passage)
  } else if (pet || get) await writeField(desk, { pet, get }, begun.field, begun.question)
  else begunTexts.remove(key)
}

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
