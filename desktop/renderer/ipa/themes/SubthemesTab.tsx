/*
 * Sorts the members of a group theme into those already in a subtheme and those still waiting, and
 * shows the latter as chips above the rows they can be dropped on. Nothing is stored here: the
 * chips, the rows and the form for a new subtheme each make their own changes, and the split is
 * worked out anew on each drawing.
 */
import { Section } from '../../frame/controls/Section'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { AddSubtheme, type AddSubthemeProps } from './AddSubtheme'
import { PetChip } from './PetChip'
import { SubthemeRow } from './SubthemeRow'
import styles from './SubthemesTab.module.css'
import type { ThemeParts } from './ThemeCounts'

/**
 * The draft of the next subtheme is held by whoever shows this tab and is only passed through to
 * the form.
 */
type SubthemesTabProps = ThemeParts & AddSubthemeProps

/** The strands within a group theme, and which of its personal themes belongs to each. */
export function SubthemesTab({ desk, theme, get, draft, onDraft }: SubthemesTabProps) {
  const { members } = theme
  const { subthemes = [] } = get
  const steady = useSteadyFocus<HTMLDivElement>()
  // Placement goes by name. With members Loss, Hope and Anger and only Hope in a subtheme, Loss
  // and Anger are left and the heading counts 2. A name held by two subthemes counts once.
  const placed = new Set(subthemes.flatMap(({ pet_names }) => pet_names))
  const unplaced = members.filter(({ name }) => !placed.has(name))
  const count = unplaced.length > 0 ? `: not yet in a subtheme (${unplaced.length})` : ''
  return (
    <Section
      title={get.name}
      count="Group Experiential Theme"
      hint="Name the strands within this group. Drag a theme onto a subtheme to place it: removing never deletes the theme."
    >
      <div {...steady}>
        <h3>Themes in this group{count}</h3>
        <div className={styles.chips}>
          {unplaced.map(({ id, name }) => (
            <PetChip key={id} desk={desk} get={get} name={name} />
          ))}
          {unplaced.length === 0 && (
            <p className={styles.none}>
              {members.length === 0
                ? 'No themes in this group yet: add them on the Build tab first.'
                : 'Every theme is placed in a subtheme.'}
            </p>
          )}
        </div>
        <ul className={styles.rows}>
          {subthemes.map((subtheme) => (
            <SubthemeRow key={subtheme.id} desk={desk} get={get} subtheme={subtheme} />
          ))}
        </ul>
      </div>
      <AddSubtheme desk={desk} get={get} draft={draft} onDraft={onDraft} />
    </Section>
  )
}
