import { Link } from 'react-router'
import { byText } from '../../../shared/plain/byText'
import { onOneLine } from '../../../shared/plain/onOneLine'
import { shortened } from '../../../shared/plain/shortened'
import type { DiaryEntry } from '../../../shared/records/diary'
import styles from './EarlierReflections.module.css'
import type { ReflectionContext } from './ReflectionContext'

const MOST = 3

/** What was written at the same place of work, the newest first. */
export function earlierReflections(
  entries: readonly DiaryEntry[],
  { transcript_id, links, title, about }: ReflectionContext,
): DiaryEntry[] {
  const isOfHere = (entry: DiaryEntry) => {
    if (transcript_id) return entry.transcript_id === transcript_id
    if (links.length === 0) {
      const isAbout = about !== undefined && entry.about === about
      return isAbout || (!entry.transcript_id && entry.title === title)
    }
    return entry.links.some(({ kind, ref }) =>
      links.some((link) => link.kind === kind && link.ref === ref),
    )
  }
  return entries
    .filter(isOfHere)
    .sort(byText(({ created_at }) => created_at))
    .reverse()
    .slice(0, MOST)
}

interface EarlierReflectionsProps {
  projectId: string
  entries: readonly DiaryEntry[]
}

export const EarlierReflections = ({ projectId, entries }: EarlierReflectionsProps) => (
  <section className={styles.earlier}>
    <h3>Written here before</h3>
    <ul aria-label="Reflections written here before">
      {entries.map(({ id, text, title, created_at }) => (
        <li key={id}>
          <Link to={`/projects/${projectId}/diary?entry=${encodeURIComponent(id)}`}>
            <span>{shortened(onOneLine(text), 90) || title}</span>
            <time dateTime={created_at}>
              {new Date(created_at).toLocaleDateString(undefined, {
                day: 'numeric',
                month: 'short',
              })}
            </time>
          </Link>
        </li>
      ))}
    </ul>
    <Link to={`/projects/${projectId}/diary`}>Open the Reflexive diary</Link>
  </section>
)
