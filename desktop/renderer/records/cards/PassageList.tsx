/*
 * Lists quoted passages, giving for each the speaker, the line and, where known, the time it was
 * heard. Rows come from useRowsInReach, whose end element has to stay below the list, while the
 * names and times are looked up separately and may arrive after the quotes. An empty list renders
 * nothing, heading included.
 */
import { Link } from 'react-router'
import type { Annotation } from '../../../shared/coding/annotations'
import { LongText } from '../../frame/controls/LongText'
import { useRowsInReach } from '../../frame/useRowsInReach'
import { languageOf } from '../../study/languageOf'
import { useHeardAt } from '../../study/useHeardAt'
import { useProject } from '../../study/useStored'
import { saidIn } from '../../study/whoSaysIn'
import { editorAddress } from '../../transcript/editorAddress'
import { sourceFacts } from '../sourceFacts'
import styles from './PassageList.module.css'

interface PassageListProps {
  /**
   * Both the visible heading and the section's accessible name; without it the section has
   * neither.
   */
  title?: string
  passages: readonly Annotation[]
  projectId: string
  /** Each leads to its interview. */
  isLinked?: boolean
}

/** What people said under a code or a theme. */
export function PassageList({ title, passages, projectId, isLinked }: PassageListProps) {
  const { rows, end } = useRowsInReach(passages)
  const interviews = useProject(projectId).value?.transcripts
  // Hooks must run in the same order on every render, so this stands above the early return, and
  // an undefined project stands for having no passages to time.
  const heardAt = useHeardAt(passages.length > 0 ? projectId : undefined)
  if (passages.length === 0) return null
  return (
    <section aria-label={title}>
      {title && <h3>{title}</h3>}
      <ul>
        {rows.map((passage) => (
          <li key={passage.id} className={styles.passage}>
            <LongText text={passage.quote}>
              {(cut) => (
                <blockquote lang={languageOf(passage)} className={cut}>
                  “{passage.quote}”
                </blockquote>
              )}
            </LongText>
            <p className={styles.source}>
              {sourceFacts(saidIn(interviews, passage), lineAndTime(passage, heardAt(passage)))}
              {isLinked && (
                <Link
                  to={editorAddress(projectId, passage.transcript_id, {
                    line: passage.line_number,
                    letter: passage.quote_start,
                  })}
                >
                  open transcript
                </Link>
              )}
            </p>
          </li>
        ))}
      </ul>
      {end}
    </section>
  )
}

const lineAndTime = ({ line_number }: Annotation, time: string): string =>
  time ? `L${line_number} [${time}]` : `L${line_number}`
