import { type ComponentProps, type CSSProperties, memo, useRef } from 'react'
import { NOTE_KIND_LABEL, NOTE_KINDS } from '../../../shared/coding/noteKinds'
import {
  analysisColumnLimits,
  defaultAnalysisColumns,
  resizeAnalysisColumn,
} from '../../../shared/ipa/analysisColumns'
import { ColumnResize } from '../../frame/controls/ColumnResize'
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
  const columns = useDesk(desk, (state) => state.columns)
  const style = {
    '--family-hue': look.hues.get(lit) ?? 'var(--accent)',
    '--columns': columns?.map((share) => `${share}fr`).join(' '),
  } as CSSProperties
  return (
    <table
      aria-label="Analysis table"
      className={styles.table}
      data-ipa={look.showIpa || undefined}
      style={look.showIpa ? style : undefined}
    >
      <thead className={styles.head}>{look.showIpa ? <IpaHeadings desk={desk} /> : HEADINGS}</thead>
      <TurnGroups {...props} as="tbody" Row={TableRow} />
    </table>
  )
}

const HEADINGS = (
  <tr className={styles.headings}>
    {['Transcript', 'Codes', 'Theme', 'Memo'].map((label) => (
      <th key={label} scope="col">
        {label}
      </th>
    ))}
  </tr>
)

type Heading = [label: string, kind?: ComponentProps<typeof AnalysisHint>['kind']]

const IPA_HEADINGS: readonly Heading[] = [
  ['Experiential statements', 'experiential'],
  ['Transcript'],
  ...NOTE_KINDS.map((kind): Heading => [NOTE_KIND_LABEL[kind], NOTE_FIELD_KIND[kind]]),
]

/** Each column can be made wider, at the cost of the others. */
const IpaHeadings = memo(function IpaHeadings({ desk }: Pick<TurnViewProps, 'desk'>) {
  const row = useRef<HTMLTableRowElement>(null)
  function resize(column: number, width: number) {
    const { width: total = 0 } = row.current?.getBoundingClientRect() ?? {}
    // As they are shared: in pixels, the narrowest seem to have a little to give.
    const shares = desk.get().columns ?? defaultAnalysisColumns
    const widths = shares.map((share) => (share * total) / 100)
    desk.keepColumns(resizeAnalysisColumn(widths, column, width))
  }
  return (
    <tr ref={row} className={styles.headings}>
      {IPA_HEADINGS.map(([label, kind], column) => (
        <th key={label} scope="col" aria-label={label}>
          <span data-note-kind={kind}>{label}</span> {kind && <AnalysisHint kind={kind} />}
          <ColumnResize
            label={label}
            limits={(widths) => analysisColumnLimits(widths, column)}
            onResize={(width) => resize(column, width)}
            onReset={() => desk.keepColumns(undefined)}
          />
        </th>
      ))}
    </tr>
  )
})
