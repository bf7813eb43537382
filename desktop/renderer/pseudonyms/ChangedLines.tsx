import { useMemo } from 'react'
import { countOf } from '../../shared/plain/countOf'
import { type ListedName, namesIn } from '../../shared/pseudonyms/pseudonymise'
import type { PseudonymPreview } from '../../shared/pseudonyms/pseudonymPreview'
import { readableSpeaker } from '../../shared/speakers/readableSpeaker'
import type { PseudonymEntry } from '../../shared/study/projectRecords'
import styles from './ChangedLines.module.css'

/** The most changed lines that are listed. */
const PREVIEW_LINES = 30

interface ChangedLinesProps {
  lines: PseudonymPreview['segments']
  names: readonly PseudonymEntry[]
}

/** What people said as it stands, and as it would read. */
export function ChangedLines({ lines, names }: ChangedLinesProps) {
  const pseudonyms = useMemo(
    () => names.map(({ pseudonym }) => ({ real_value: pseudonym, pseudonym })),
    [names],
  )
  const more = lines.length - PREVIEW_LINES
  return (
    <ol aria-label="Lines that will change" className={styles.lines}>
      {lines.slice(0, PREVIEW_LINES).map((line) => (
        <li key={line.segment_id} className={styles.line}>
          <p className={styles.place}>
            Line {line.line_number} · {readableSpeaker(line.speaker)}
          </p>
          <p className={styles.original}>
            <Marked text={line.original} names={names} />
          </p>
          <p className={styles.changed}>
            <Marked text={line.anonymised} names={pseudonyms} />
          </p>
        </li>
      ))}
      {more > 0 && <li className={styles.more}>and {countOf(more, 'more line')}.</li>}
    </ol>
  )
}

interface MarkedProps {
  text: string
  names: readonly ListedName[]
}

/** A text with every listed name in it highlighted. */
function Marked({ text, names }: MarkedProps) {
  const places = namesIn(text, names)
  return (
    <>
      {places.map(({ start, end }, index) => [
        text.slice(places[index - 1]?.end ?? 0, start),
        <mark key={start}>{text.slice(start, end)}</mark>,
      ])}
      {text.slice(places.at(-1)?.end ?? 0)}
    </>
  )
}
