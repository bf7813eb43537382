import { type CSSProperties, memo, useMemo } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import { NOTE_KIND_LABEL, NOTE_KINDS } from '../../../shared/coding/noteKinds'
import { groupLines } from '../../transcript/lineGroups'
import type { Interview } from '../Interview'
import type { StudioDesk } from '../StudioDesk'
import type { OpenInterview } from '../useInterview'
import styles from './AnalysisTable.module.css'
import { NOTE_FIELD_KIND } from './NoteCell'
import type { TableLook } from './TableLook'
import { TableRow } from './TableRow'

interface AnalysisTableProps {
  desk: StudioDesk
  open: OpenInterview
  look: TableLook
  heard: { id?: string; playing: boolean }
}

/** An interview turn by turn, with what was said in the middle of the work on it. */
export function AnalysisTable({ desk, open, look, heard }: AnalysisTableProps) {
  const { interview, words, extracts } = open
  const groups = useMemo(() => groupLines(words.segments.map(({ id }) => id)), [words])
  return (
    <table
      aria-label="Analysis table"
      className={styles.table}
      data-ipa={look.showIpa || undefined}
    >
      <thead className={styles.head}>
        <TableHeadRow showIpa={look.showIpa} />
      </thead>
      {groups.map(({ key, lines }) => (
        <Rows
          key={key}
          desk={desk}
          interview={interview}
          lines={lines}
          extracts={extracts}
          look={look}
          heardId={lines.includes(heard.id ?? '') ? heard.id : undefined}
          isPlaying={heard.playing && lines.includes(heard.id ?? '')}
        />
      ))}
    </table>
  )
}

interface RowsProps {
  desk: StudioDesk
  interview: Interview
  lines: readonly string[]
  extracts: Readonly<Record<string, readonly Annotation[]>>
  look: TableLook
  heardId: string | undefined
  isPlaying: boolean
}

const Rows = ({ lines, extracts, heardId, isPlaying, ...shared }: RowsProps) => (
  <tbody className={styles.rows} style={{ '--lines': lines.length } as CSSProperties}>
    {lines.map((id) => (
      <TableRow
        key={id}
        {...shared}
        turnId={id}
        extracts={extracts[id]}
        isHeard={id === heardId}
        isPlaying={isPlaying && id === heardId}
      />
    ))}
  </tbody>
)

const CODING_COLUMNS = ['Transcript', 'Codes', 'Theme', 'Memo']

const TableHeadRow = memo(function TableHeadRow({ showIpa }: { showIpa: boolean }) {
  return (
    <tr className={styles.headings}>
      {showIpa ? (
        <>
          <th scope="col">Experiential statements</th>
          <th scope="col">Transcript</th>
          {NOTE_KINDS.map((kind) => (
            <th key={kind} scope="col" data-note-kind={NOTE_FIELD_KIND[kind]}>
              {NOTE_KIND_LABEL[kind]}
            </th>
          ))}
        </>
      ) : (
        CODING_COLUMNS.map((label) => (
          <th key={label} scope="col">
            {label}
          </th>
        ))
      )}
    </tr>
  )
})
