import { AppearCard } from '../avatars/AppearCard'
import { SettingsPage } from './SettingsPage'
import styles from './settings.module.css'

export const YouSettings = () => (
  <SettingsPage>
    <section className={styles.card}>
      <h2 className={styles.title}>How you appear</h2>
      <p className={styles.lede}>
        In an interview’s player your token sits beside the participant’s and comes forward while
        you ask. A click on it there opens this same card.
      </p>
      <AppearCard />
      <p className={styles.aside}>
        Nobody has to be drawn: initials are always there. A study someone else interviewed can say
        so from its own player.
      </p>
    </section>
  </SettingsPage>
)
