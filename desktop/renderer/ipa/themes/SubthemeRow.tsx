/*
 * Shows one subtheme with its chips and the passages under each, and takes drops of further chips.
 * Renaming, marking as divergent and deleting all go through store, which passes a function over
 * the list of subthemes of this group. The subtheme holds names of personal themes, so HeldPet has
 * to look up the theme and its passages by name.
 */
import type { GroupTheme, Subtheme } from '../../../shared/ipa/ipaThemes'
import { extractsOfPet } from '../../coding/extractsWith'
import buttons from '../../frame/controls/buttons.module.css'
import { Icon } from '../../frame/controls/Icon'
import { askAndStore } from '../../frame/dialogs/textPrompt'
import { useDropOf } from '../../frame/drags/useDropOf'
import { useAnnotations, useIpaThemes } from '../../study/useStored'
import { Dot } from '../library/Dot'
import { personColour } from '../personColour'
import { petOwner } from '../petOwner'
import type { StudioDesk } from '../StudioDesk'
import { changeSubthemes } from '../subthemes'
import { Divergent } from './Divergent'
import { PET_DRAG, PetChip, place } from './PetChip'
import { PetPassages } from './PetPassages'
import styles from './SubthemesTab.module.css'

interface SubthemeRowProps {
  desk: StudioDesk
  get: GroupTheme
  subtheme: Subtheme
}

/** One strand of a group theme, with the personal themes in it and what these rest on. */
export function SubthemeRow({ desk, get, subtheme }: SubthemeRowProps) {
  const { id, name, divergent, pet_names: petNames } = subtheme
  // A drop that carries no name is ignored.
  const drop = useDropOf(PET_DRAG, (pet) => void (pet && place(desk, get, pet, id)))
  const store = (change: (subthemes: readonly Subtheme[]) => Subtheme[]) =>
    changeSubthemes(desk.project.id, get.id, change)
  // Works on the list it is handed when the change runs, not on what this row was drawn with, so
  // other subthemes are passed on untouched. If the id is no longer in the list, nothing changes.
  const patch = (changed: Partial<Subtheme>) =>
    store((all) => all.map((one) => (one.id === id ? { ...one, ...changed } : one)))

  const rename = () =>
    askAndStore('Subtheme name:', name, async (typed) => {
      // Spaces around the name are dropped first. A blank name, or one that equals the old after
      // trimming, stores nothing.
      const next = typed.trim()
      // Awaited so that a failure reaches askAndStore instead of being lost.
      if (next && next !== name) await desk.inTurn(() => patch({ name: next }))
    })
  const remove = () =>
    desk.change(async () => {
      // The message has to wait for the store: if that fails, the line below is not reached and no
      // deletion is announced. Only the subtheme is filtered out; the personal themes it names are
      // not touched here.
      await store((all) => all.filter((one) => one.id !== id))
      void desk.sayDone(`Subtheme “${name}” deleted. Its personal themes are kept.`)
    })
  return (
    <li className={styles.row} {...drop}>
      <div className={styles.head}>
        <h4>{name}</h4>
        <button
          type="button"
          aria-label={`Rename subtheme ${name}`}
          title="Rename subtheme"
          className={buttons.icon}
          onClick={() => void rename()}
        >
          <Icon name="pencil" size={14} />
        </button>
        <Divergent
          checked={divergent}
          onChange={(checked) => void desk.change(() => patch({ divergent: checked }))}
        />
        <button
          type="button"
          aria-label={`Delete subtheme ${name}`}
          title="Delete this subtheme: its themes are kept"
          className={buttons.icon}
          onClick={() => void remove()}
        >
          ×
        </button>
      </div>
      <div className={styles.chips}>
        {petNames.map((pet) => (
          <PetChip key={pet} desk={desk} get={get} name={pet} subthemeId={id} />
        ))}
        {petNames.length === 0 && <p className={styles.none}>Drop themes here.</p>}
      </div>
      {petNames.map((pet) => (
        <HeldPet key={pet} desk={desk} name={pet} />
      ))}
    </li>
  )
}

/**
 * One personal theme of the subtheme, with its owner and what it rests on.
 */
function HeldPet({ desk, name }: { desk: StudioDesk; name: string }) {
  const { pets } = useIpaThemes(desk.project.id).value ?? { pets: [] }
  const passages = extractsOfPet(useAnnotations(desk.project.id).value, name)
  // May find nothing, for instance while the themes are still being read. The name is then shown
  // without an owner, and its colour is asked for with an empty interview id.
  const pet = pets.find((one) => one.name === name)
  const person = pet && petOwner(desk, pet)
  return (
    <>
      <p className={styles.held}>
        <Dot colour={personColour(desk, pet?.transcript_id ?? '')} />
        {name}
        {person && ` · ${person}`}
      </p>
      <PetPassages desk={desk} passages={passages} />
    </>
  )
}
