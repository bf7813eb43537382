/*
 * Draws a personal theme as a chip that can be dragged onto a subtheme or sent there from a menu,
 * and taken out again once it is placed. Drop and menu both end in place, so they store in the
 * same way. Changes are passed as functions over the list of subthemes and run within desk.change.
 */
import type { GroupTheme } from '../../../shared/ipa/ipaThemes'
import { nameCarried } from '../../frame/drags/DragPreview'
import { openMenuUnder } from '../openMenu'
import type { StudioDesk } from '../StudioDesk'
import { changeSubthemes, placePet, takeOut } from '../subthemes'
import styles from './SubthemesTab.module.css'

/**
 * The chip writes under this type and SubthemeRow accepts drops of it, so both must use the same
 * constant. Browsers turn such types into lower case; keep it that way.
 */
export const PET_DRAG = 'text/kw-subpet'

interface PetChipProps {
  desk: StudioDesk
  get: GroupTheme
  name: string
  /** Where it is placed, by id. */
  subthemeId?: string
}

/** A personal theme to be placed in a subtheme: it is dragged there, or sent from its menu. */
export function PetChip({ desk, get, name, subthemeId }: PetChipProps) {
  // The menu leaves out the subtheme that the chip is already in. An unplaced chip has no
  // subthemeId and is offered them all; with none to offer, a click opens nothing.
  const others = (get.subthemes ?? []).filter(({ id }) => id !== subthemeId)
  // Only the subtheme that holds this chip is changed; the others are passed on as they are.
  const remove = () =>
    desk.change(() =>
      changeSubthemes(desk.project.id, get.id, (subthemes) =>
        subthemes.map((subtheme) =>
          subtheme.id === subthemeId ? takeOut(subtheme, name) : subtheme,
        ),
      ),
    )
  return (
    <span className={styles.chip}>
      <button
        type="button"
        draggable
        title="Drag onto a subtheme"
        onDragStart={({ dataTransfer }) => {
          dataTransfer.setData(PET_DRAG, name)
          nameCarried(dataTransfer, name)
          dataTransfer.effectAllowed = 'move'
        }}
        onClick={({ currentTarget }) =>
          others.length > 0 &&
          openMenuUnder(
            desk,
            currentTarget,
            `Place ${name}`,
            others.map(({ id, name: subtheme }) => ({
              id,
              label: subtheme,
              select: () => void place(desk, get, name, id),
            })),
          )
        }
      >
        <span aria-hidden="true">⠿</span> {name}
      </button>
      {subthemeId && (
        <button
          type="button"
          aria-label={`Remove ${name} from this subtheme`}
          title="Remove from this subtheme"
          onClick={() => void remove()}
        >
          ×
        </button>
      )}
    </span>
  )
}

export const place = (desk: StudioDesk, get: GroupTheme, name: string, subthemeId: string) =>
  desk.change(() => changeSubthemes(desk.project.id, get.id, placePet(name, subthemeId)))
