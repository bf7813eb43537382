import { type CSSProperties, memo, useCallback } from 'react'
import { NOTE_KIND_LABEL, NOTE_KINDS } from '../../../shared/coding/noteKinds'
import { type StudioDesk, useDesk } from '../StudioDesk'
import { familyOf } from '../StudioState'
import type { OpenInterview } from '../useInterview'
import { AnalysisHint } from './AnalysisHint'
import styles from './AnalysisTable.module.css'
import { NOTE_FIELD_KIND } from './NoteCell'
import type { TurnSound } from './playTurn'
import type { TableLook } from './TableLook'
import { TableRow } from './TableRow'
import { TurnGroups } from './TurnGroups'

interface AnalysisTableProps {
  desk: StudioDesk
  open: OpenInterview
  look: TableLook
  heard: { id?: string; playing: boolean }
}

/** An interview turn by turn, with what was said in the middle of the work on it. */
export function AnalysisTable({ desk, open, look, heard }: AnalysisTableProps) {
  const { interview, extracts } = open
  const lit = useDesk(desk, familyOf)
  const row = useCallback(
    (turnId: string, sound: TurnSound) => (
      <TableRow
        key={turnId}
        desk={desk}
        interview={interview}
        turnId={turnId}
        extracts={extracts[turnId]}
        look={look}
        {...sound}
      />
    ),
    [desk, interview, extracts, look],
  )
  return (
    <table
      aria-label="Analysis table"
      className={styles.table}
      data-ipa={look.showIpa || undefined}
      style={{ '--family-hue': look.hues.get(lit) ?? 'var(--accent)' } as CSSProperties}
    >
      <thead className={styles.head}>
        <TableHeadRow showIpa={look.showIpa} />
      </thead>
      <TurnGroups desk={desk} open={open} as="tbody" heard={heard} row={row} />
    </table>
  )
}

const CODING_COLUMNS = ['Transcript', 'Codes', 'Theme', 'Memo']

const TableHeadRow = memo(function TableHeadRow({ showIpa }: { showIpa: boolean }) {
  return (
    <tr className={styles.headings}>
      {showIpa ? (
        <>
          <th scope="col">
            Experiential statements <AnalysisHint kind="experiential" />
          </th>
          <th scope="col">Transcript</th>
          {NOTE_KINDS.map((kind) => (
            <th key={kind} scope="col">
              <span data-note-kind={NOTE_FIELD_KIND[kind]}>{NOTE_KIND_LABEL[kind]}</span>{' '}
              <AnalysisHint kind={NOTE_FIELD_KIND[kind]} />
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
