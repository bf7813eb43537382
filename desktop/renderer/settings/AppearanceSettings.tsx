/*
 * Lays out the appearance choices and, below them, a fold with the switch for the earlier Read
 * view. The appearance comes from a shared hook, while the switch keeps its own state and saves
 * each change through the earlierRead functions.
 */
import { useState } from 'react'
import { AppearanceChoices } from '../frame/appearance/AppearanceChoices'
import { useAppearance } from '../frame/appearance/useAppearance'
import { Fold } from '../frame/controls/Fold'
import { Section } from '../frame/controls/Section'
import { useSteadyFocus } from '../frame/useSteadyFocus'
import { readEarlierRead, saveEarlierRead } from './earlierRead'
import { SettingsPage } from './SettingsPage'
import styles from './settings.module.css'

export function AppearanceSettings() {
  const [appearance, chooseAppearance] = useAppearance()
  return (
    <SettingsPage>
      <Section
        title="The light in the room"
        hint="A room, and when it is lit. Appearance in the sidebar holds the same choices."
      >
        <div className={styles.narrow}>
          <AppearanceChoices value={appearance} change={chooseAppearance} />
        </div>
        <p className={styles.aside}>
          A change dims one room into the next; with Reduce motion on in macOS, it happens at once.
        </p>
        <EarlierViews />
      </Section>
    </SettingsPage>
  )
}

function EarlierViews() {
  // The function is passed uncalled, so storage is read on the first render only.
  const [isOn, setOn] = useState(readEarlierRead)
  // Starts open only if the view is on. After that the title can open or shut the fold without
  // touching the choice.
  const [isOpen, setOpen] = useState(isOn)
  const steady = useSteadyFocus<HTMLDetailsElement>('first')

  // Turning the view off also shuts the fold around the box just clicked, which is why the focus
  // has to be led to the title.
  function choose(next: boolean) {
    saveEarlierRead(next)
    setOn(next)
    setOpen(next)
  }

  return (
    <Fold
      {...steady}
      title="Earlier views"
      className={styles.earlier}
      open={isOpen}
      onToggle={({ currentTarget }) => setOpen(currentTarget.open)}
    >
      <label className={styles.row}>
        <input type="checkbox" checked={isOn} onChange={({ target }) => choose(target.checked)} />
        <span>
          Read IPA interviews in the earlier Read view
          <small>
            A way back while the new reading page settles. The Table is the same either way.
          </small>
        </span>
      </label>
    </Fold>
  )
}
