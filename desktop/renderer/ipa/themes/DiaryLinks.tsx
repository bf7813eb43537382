/*
 * Matches diary entries to themes and lists entries as links into the diary. isOn takes the theme
 * first and returns a test for entries, which can go straight into a filter. Kind and name must
 * both agree within the same link, so a personal and a group theme of one name stay apart.
 */
import { Link } from 'react-router'
import type { DiaryEntry } from '../../../shared/records/diary'
import text from '../../frame/controls/text.module.css'
import type { StudioDesk } from '../StudioDesk'
import styles from './DiaryLinks.module.css'
import type { OpenTheme } from './openTheme'

// Reflections of the diary beside what they are about.

/** Whether a reflection goes with a theme, by its name. */
export const isOn =
  ({ kind, name }: Pick<OpenTheme, 'kind' | 'name'>) =>
  ({ links }: DiaryEntry): boolean =>
    links.some((link) => link.kind === kind && link.ref === name)

interface DiaryLinksProps {
  desk: StudioDesk
  entries: readonly DiaryEntry[]
  /** Letters of each that are shown. */
  longest: number
}

/**
 * Entries appear in the order given; choosing and sorting is up to the caller. With longest at
 * 140, a text of 141 letters is cut to 140 and an ellipsis, while one of 140 stays whole.
 */
export const DiaryLinks = ({ desk, entries, longest }: DiaryLinksProps) => (
  <>
    <ul className={styles.entries}>
      {entries.map(({ id, title, created_at, text: written }) => (
        <li key={id}>
          <Link to={`/projects/${desk.project.id}/diary?entry=${encodeURIComponent(id)}`}>
            {title || 'Untitled reflection'}
          </Link>
          <span className={text.small}> · {new Date(created_at).toLocaleDateString()}</span>
          <p>{written.length > longest ? `${written.slice(0, longest)}…` : written}</p>
        </li>
      ))}
    </ul>
    <Link to={`/projects/${desk.project.id}/diary`} className={styles.diary}>
      Open the reflexive diary
    </Link>
  </>
)
