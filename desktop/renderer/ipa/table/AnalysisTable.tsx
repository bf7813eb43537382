import { type CSSProperties, memo } from 'react'
import { NOTE_KIND_LABEL, NOTE_KINDS } from '../../../shared/coding/noteKinds'
import { useDesk } from '../StudioDesk'
import { familyOf } from '../StudioState'
import { AnalysisHint } from './AnalysisHint'
import styles from './AnalysisTable.module.css'
import { NOTE_FIELD_KIND } from './NoteCell'
import { TableRow } from './TableRow'
import { TurnGroups, type TurnViewProps } from './TurnGroups'

/** An interview turn by turn, with what was said in the middle of the work on it. */
export function AnalysisTable(props: TurnViewProps) {
  const { desk, look } = props
  const lit = useDesk(desk, familyOf)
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
      <TurnGroups {...props} as="tbody" Row={TableRow} />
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
