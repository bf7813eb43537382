import type { Annotation } from '../../../shared/coding/annotations'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { writeMemo } from '../extractEdits'
import { heldKey } from '../heldTexts'
import type { Interview } from '../Interview'
import type { StudioDesk } from '../StudioDesk'
import { useHeldText, useIsRefused } from '../useHeldText'
import { AddButton } from './AddButton'
import styles from './CodingCells.module.css'
import type { TableLook } from './TableLook'
import { TextBox } from './TextBox'

interface CodesCellProps {
  extracts: readonly Annotation[]
  look: TableLook
}

export function CodesCell({ extracts, look }: CodesCellProps) {
  const ids = [...new Set(extracts.flatMap(({ code_ids }) => code_ids))]
  const codes = ids.flatMap((id) => look.codes.find((code) => code.id === id) ?? [])
  return (
    <ul className={styles.codes}>
      {codes.map(({ id, name, color }) => (
        <li key={id} title={name} className={styles.code}>
          <span className={styles.dot} style={{ background: color ?? undefined }} />
          {name}
        </li>
      ))}
    </ul>
  )
}

export const ThemeCell = ({ extracts }: Pick<CodesCellProps, 'extracts'>) => (
  <p className={styles.theme}>
    {[...new Set(extracts.flatMap(({ theme }) => theme || []))].join(', ')}
  </p>
)

interface MemoCellProps {
  desk: StudioDesk
  interview: Interview
  turn: TranscriptSegment
  memo: string
  isActive: boolean
}

export function MemoCell(props: MemoCellProps) {
  const { desk, interview, turn, memo, isActive } = props
  const key = heldKey(interview.key, 'memo', turn.id)
  const isRefused = useIsRefused(key)
  if (memo || isActive || isRefused) return <MemoBox {...props} textKey={key} />
  return (
    <AddButton
      desk={desk}
      cell={{ turnId: turn.id, field: 'memo' }}
      title="Memo for this turn"
      label={`Add a memo for turn ${turn.line_number}`}
    />
  )
}

function MemoBox({ desk, turn, memo, isActive, textKey }: MemoCellProps & { textKey: string }) {
  const { store: _store, ...box } = useHeldText({
    desk,
    key: textKey,
    stored: memo,
    write: (open, text) => writeMemo(open, turn, text),
  })
  return (
    <TextBox
      {...box}
      takesFocus={isActive}
      // It stays while it is empty, or written in anew after a failure.
      onFocus={() => desk.set({ activeCell: { turnId: turn.id, field: 'memo' } })}
      rows={2}
      aria-label={`Memo for turn ${turn.line_number}`}
      placeholder="Add memo…"
    />
  )
}
