import type { GroupTheme, Subtheme } from '../../../../shared/ipa/ipaThemes'
import { api } from '../../../frame/api'
import type { StudioDesk } from '../../StudioDesk'
import { changeSubthemes } from '../../subthemes'
import type { CrossCaseEvidence, PersonalThemeEvidence } from '../evidence/crossCaseEvidence'
import type { GroupChanges } from '../useGroupChanges'

/** A group theme that is being named, with the personal theme that it begins with. */
export interface NewGroup {
  petId?: string
}

/** Where a personal theme can go, beside `placeIn`. */
export const NEW = 'new'
export const NOWHERE = 'none'

/** The way into a group theme, or into one of its subthemes. */
export const placeIn = ({ id }: GroupTheme, subtheme?: Subtheme): string =>
  subtheme ? `${id}/${subtheme.id}` : id

interface Board {
  desk: StudioDesk
  model: CrossCaseEvidence
  changes: GroupChanges
  begin: (group: NewGroup | undefined) => void
  /** Shows which group theme was changed. */
  highlight: (getId: string) => void
}

export type GroupActions = ReturnType<typeof groupActions>

/** What can be done on the board of group themes. */
export function groupActions({ desk, model, changes, begin, highlight }: Board) {
  async function run<Reply>(
    send: (projectId: string) => Promise<Reply>,
    describe: (reply: Reply) => string,
    groupOf: (reply: Reply) => string,
  ): Promise<boolean> {
    highlight('')
    // Whatever is answered, there is something around it.
    const done = await changes.change(
      async (id) => ({ reply: await send(id) }),
      ({ reply }) => describe(reply),
    )
    if (done) highlight(groupOf(done.reply))
    return done !== undefined
  }

  /** It is shown there at once. */
  async function move({ theme }: PersonalThemeEvidence, place: string): Promise<void> {
    if (place === NEW) return begin({ petId: theme.id })
    const [getId = '', subthemeId] = place.split('/')
    const get = model.gets.find((group) => group.theme.id === getId)?.theme
    const target = { getId: place === NOWHERE ? null : getId, ...(subthemeId && { subthemeId }) }
    const name = get?.name ?? ''
    desk.set({ regrouped: { ...desk.get().regrouped, [theme.id]: name } })
    await run(
      (id) => api.ipaWorkspace.movePet(id, theme.id, theme.get, target),
      () =>
        get
          ? `“${theme.name}” moved to “${get.name}”.`
          : `“${theme.name}” returned to ungrouped personal themes.`,
      () => get?.id ?? '',
    )
    const { [theme.id]: shown, ...regrouped } = desk.get().regrouped
    // It may have been sent on meanwhile.
    if (shown === name) desk.set({ regrouped })
  }

  async function create(name: string, { petId }: NewGroup) {
    const pet = model.pets.find(({ theme }) => theme.id === petId)?.theme
    const isCreated = await run(
      (id) =>
        pet
          ? api.ipaWorkspace.groupPets(id, [pet.id], { name }, { [pet.id]: pet.get })
          : api.ipa.addGet(id, { name }),
      () =>
        pet
          ? 'Group theme created with the selected personal theme.'
          : 'Group theme created. Add personal themes when you are ready.',
      (get) => get.id,
    )
    if (isCreated) begin(undefined)
  }

  const addSubtheme = ({ id: getId }: GroupTheme, name: string) =>
    run(
      (id) =>
        changeSubthemes(id, getId, (subthemes) => [
          ...subthemes,
          { id: crypto.randomUUID(), name, divergent: false, pet_names: [] },
        ]),
      () => 'Subtheme added.',
      () => getId,
    )

  return {
    move,
    /** For what is dropped on a part of the board. */
    drop(petId: string, place: string) {
      const pet = model.pets.find(({ theme }) => theme.id === petId)
      if (pet) void move(pet, place)
    },
    begin,
    create,
    addSubtheme,
  }
}
