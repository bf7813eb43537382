/*
 * Shows the summary of a personal theme and lets it be linked to a group theme, moved to another,
 * released, or made the first member of a new one. The select and its empty option both lead
 * through choose to groupPet, which gets the name of the group. A theme without a stored pet can
 * still be shown, but then choosing and creating do nothing.
 */
import buttons from '../../frame/controls/buttons.module.css'
import { Icon } from '../../frame/controls/Icon'
import { Section } from '../../frame/controls/Section'
import { Select } from '../../frame/controls/Select'
import { useIpaThemes } from '../../study/useStored'
import styles from './Overview.module.css'
import type { ThemeParts } from './ThemeCounts'
import { createGroupFrom, groupPet } from './themeEdits'
import { WrittenText } from './WrittenText'

/** What a personal theme is about, and the group theme that it belongs to. */
export function PetOverview({ desk, theme }: ThemeParts) {
  // Until the themes have been read there are no groups to choose from.
  const { gets } = useIpaThemes(desk.project.id).value ?? { gets: [] }
  const { pet } = theme
  // The link is the group's name and not its id, which is why the options carry names as their
  // values. Empty means no group and selects the first option.
  const group = pet?.get ?? ''

  function choose(chosen: string) {
    if (!pet) return
    // Both endings start with a space because they follow the quoted name: choosing Grief for Loss
    // gives "Loss" linked to group theme "Grief".
    const done = chosen ? ` linked to group theme "${chosen}".` : ' removed from its group theme.'
    // An empty choice is passed on as it is and takes the theme out of its group.
    void groupPet(desk, pet, chosen, `"${pet.name}"${done}`)
  }
  return (
    <>
      <WrittenText
        desk={desk}
        theme={theme}
        title="Summary"
        field="summary"
        question="Short summary of this theme:"
        none="What is this theme about, in a sentence? Write it with the linked statements below in view."
      />
      <Section title="Group Experiential Theme">
        {group ? (
          <p>
            Part of{' '}
            <button
              type="button"
              className={styles.name}
              onClick={() => desk.select({ kind: 'get', id: group })}
            >
              Group theme: {group}
            </button>
          </p>
        ) : (
          <p className={styles.none}>Not linked to a Group Experiential Theme yet.</p>
        )}
        <div className={styles.grouping}>
          <Select
            aria-label="Link to a group theme"
            title="Link to a group theme"
            value={group}
            onChange={({ target }) => choose(target.value)}
          >
            <option value="">Link to a group theme…</option>
            {gets.map(({ id, name }) => (
              <option key={id} value={name}>
                {name}
              </option>
            ))}
          </Select>
          <button
            type="button"
            title="Start a new group theme with this personal theme as its first member"
            className={buttons.button}
            onClick={() => pet && void createGroupFrom(desk, pet)}
          >
            <Icon name="plus" size={14} />
            Create a group theme from this theme
          </button>
        </div>
      </Section>
    </>
  )
}
