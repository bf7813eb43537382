import { type ReactNode, useMemo } from 'react'
import type { StatementSpan } from '../../shared/coding/statementSpan'
import { countOf } from '../../shared/plain/countOf'
import {
  type ListedName,
  namesakesIn,
  namesIn,
  shownFor,
  spelledLike,
} from '../../shared/pseudonyms/pseudonymise'
import type { PreviewLine, ReturningLine } from '../../shared/pseudonyms/pseudonymPreview'
import { readableSpeaker } from '../../shared/speakers/readableSpeaker'
import type { PseudonymEntry } from '../../shared/study/projectRecords'
import styles from './ChangedLines.module.css'

/** The most lines that are listed where each is replaced in the same way. */
const PREVIEW_LINES = 30

interface ChangedLinesProps {
  lines: readonly PreviewLine[]
  names: readonly PseudonymEntry[]
}

/** What people said as it stands, and as it would read. */
export function ChangedLines({ lines, names }: ChangedLinesProps) {
  const pseudonyms = useMemo(() => marking(names.map((entry) => shownFor(entry, names))), [names])
  return (
    <Lines label="Lines that will change" lines={lines}>
      {({ original, anonymised }) => (
        <>
          <p className={styles.original}>
            <Marked text={original} places={namesIn(original, names)} />
          </p>
          <p className={styles.changed}>
            <Marked text={anonymised} places={namesIn(anonymised, pseudonyms)} />
          </p>
        </>
      )}
    </Lines>
  )
}

/** Earlier pseudonymised lines, and the real words that would stand in them again. */
export const ReturningLines = ({ lines }: { lines: readonly ReturningLine[] }) => (
  <Lines label="Lines that would lose a pseudonym" lines={lines}>
    {({ original, anonymised, words }) => (
      <>
        <p className={styles.changed}>{original}</p>
        <p className={styles.original}>
          <Marked text={anonymised} places={spelledLike(anonymised, marking(words))} />
        </p>
      </>
    )}
  </Lines>
)

/** Lines as they were spoken, with the words that could be taken for a name. Somebody can be meant in any of them. */
export const NamesakeLines = ({ lines, names }: ChangedLinesProps) => (
  <Lines label="Lines with words that stay" lines={lines} most={lines.length}>
    {({ original }) => (
      <p className={styles.original}>
        <Marked text={original} places={namesakesIn(original, names)} />
      </p>
    )}
  </Lines>
)

interface LinesProps<Line> {
  label: string
  lines: readonly Line[]
  most?: number
  children: (line: Line) => ReactNode
}

function Lines<Line extends PreviewLine>(props: LinesProps<Line>) {
  const { label, lines, most = PREVIEW_LINES, children } = props
  const more = lines.length - most
  return (
    <ol aria-label={label} className={styles.lines}>
      {lines.slice(0, most).map((line) => (
        <li key={line.segment_id} className={styles.line}>
          <p className={styles.place}>
            Line {line.line_number}
            {line.speaker && ` · ${readableSpeaker(line.speaker)}`}
          </p>
          {children(line)}
        </li>
      ))}
      {more > 0 && <li className={styles.more}>and {countOf(more, 'more line')}.</li>}
    </ol>
  )
}

const marking = (words: readonly string[]): ListedName[] =>
  words.map((word) => ({ real_value: word, pseudonym: word }))

interface MarkedProps {
  text: string
  places: readonly StatementSpan[]
}

/** A text with these words of it highlighted. */
function Marked({ text, places }: MarkedProps) {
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
