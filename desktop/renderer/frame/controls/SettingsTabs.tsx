/*
 * Draws the links between the settings screens from one table of paths and names; `/settings` has
 * to match exactly, as it also begins the other three paths and would count as active on them.
 */
import { NavLink } from 'react-router'
import styles from './SettingsTabs.module.css'

const TABS = [
  ['/settings', 'Transcription'],
  ['/settings/data', 'Data & Privacy'],
  ['/settings/appearance', 'Appearance'],
  ['/settings/you', 'You'],
] as const

export const SettingsTabs = () => (
  <nav aria-label="Settings sections" className={styles.tabs}>
    {TABS.map(([path, name]) => (
      <NavLink
        key={path}
        to={path}
        end={path === '/settings'}
        className={styles.tab}
        data-bold={name}
      >
        {name}
      </NavLink>
    ))}
  </nav>
)
