/*
 * Lists passages with their note, quotation, speaker and place, and opens the transcript at the
 * passage when the quotation is clicked. Details that come out empty are dropped before joining,
 * so no stray separator is left.
 */
import { useMemo } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import { isStatement } from '../../../shared/ipa/caseStatements'
import { SourceQuote } from '../../coding/SourceQuote'
import { useRowsInReach } from '../../frame/useRowsInReach'
import { languageOf } from '../../study/languageOf'
import { useHeardAt } from '../../study/useHeardAt'
import { whoSaysIn } from '../../study/whoSaysIn'
import type { StudioDesk } from '../StudioDesk'
import styles from './PetPassages.module.css'

interface PetPassagesProps {
  desk: StudioDesk
  passages: readonly Annotation[]
  none?: string
}

/** What a personal theme was made of, in the order in which it was said. */
export function PetPassages({ desk, passages, none }: PetPassagesProps) {
  // Sorts a copy, as the passages belong to the caller. Only line numbers are compared; passages
  // with the same number keep the order they came in.
  const said = useMemo(() => passages.toSorted((a, b) => a.line_number - b.line_number), [passages])
  // The list draws these rows, not all of said, and end has to follow right after it.
  const { rows, end } = useRowsInReach(said)
  const heardAt = useHeardAt(desk.project.id)
  // Stands below the hooks, since React needs the same hooks on each drawing. Without a text for
  // none, nothing is shown.
  if (said.length === 0) return none && <p className={styles.none}>{none}</p>
  return (
    <>
      <ul className={styles.passages}>
        {rows.map((passage) => (
          <li key={passage.id}>
            <p>{isStatement(passage) ? passage.note_text : 'Linked passage'}</p>
            <SourceQuote
              quote={passage.quote}
              lang={languageOf(passage)}
              detail={[
                whoSaysIn(desk.project.transcripts, passage),
                `source passage ${passage.line_number}`,
                heardAt(passage),
              ]
                .filter(Boolean)
                .join(' · ')}
              onClick={() =>
                desk.openTranscriptAt(passage.transcript_id, passage.line_number, passage.id)
              }
            />
          </li>
        ))}
      </ul>
      {end}
    </>
  )
}
