/*
 * Puts the card for the user's own appearance into the shared settings frame, with words on where
 * it shows. It holds no state and passes nothing to `AppearCard`, which has to find its data
 * itself.
 */
import { AppearCard } from '../avatars/AppearCard'
import { Section } from '../frame/controls/Section'
import { SettingsPage } from './SettingsPage'
import styles from './settings.module.css'

export const YouSettings = () => (
  <SettingsPage>
    <Section
      title="How you appear"
      hint="In an interview’s player your token sits beside the participant’s and comes forward while you ask. A click on it there opens this same card."
    >
      <AppearCard />
      <p className={styles.aside}>
        Nobody has to be drawn: initials are always there. A study someone else interviewed can say
        so from its own player.
      </p>
    </Section>
  </SettingsPage>
)
