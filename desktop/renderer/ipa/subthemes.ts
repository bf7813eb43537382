import type { Subtheme } from '../../shared/ipa/ipaThemes'
import { api } from '../frame/api'
import { recordIn } from '../study/recordIn'
import { stored } from '../study/stored'

/**
 * Changes the subthemes of a group theme, as one piece of work for `StudioDesk.change`: they are stored as one list, so
 * each change begins with what those before it have left.
 */
export async function changeSubthemes(
  projectId: string,
  getId: string,
  change: (subthemes: readonly Subtheme[]) => Subtheme[],
): Promise<void> {
  const { gets } = await stored.ipaThemes.latest(projectId)
  const subthemes = change(recordIn(gets, getId)?.subthemes ?? [])
  await api.ipa.updateGet(projectId, getId, { subthemes })
}

/** Puts a personal theme into one subtheme, by its id, and takes it out of the others. */
export const placePet =
  (name: string, subthemeId: string) =>
  (subthemes: readonly Subtheme[]): Subtheme[] =>
    subthemes.map((subtheme) => {
      const { id, pet_names } = subtheme
      if (id !== subthemeId) return takeOut(subtheme, name)
      return pet_names.includes(name) ? subtheme : { ...subtheme, pet_names: [...pet_names, name] }
    })

export const takeOut = (subtheme: Subtheme, name: string): Subtheme => ({
  ...subtheme,
  pet_names: subtheme.pet_names.filter((held) => held !== name),
})
