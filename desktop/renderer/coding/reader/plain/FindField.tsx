import fields from '../../../frame/controls/fields.module.css'
import type { ReaderProps } from '../ReaderProps'
import { useReader } from '../useReader'
import { useReaderFindings } from '../useReaderFindings'

/** Leaves the turns that hold what is typed, and shows its first place. */
export function FindField(reader: ReaderProps) {
  const { pane } = reader
  const query = useReader(pane, (state) => state.query)
  useReaderFindings(reader)
  return (
    <input
      type="search"
      aria-label="Find in this interview"
      placeholder="Find in this interview"
      className={fields.field}
      value={query}
      onChange={(event) => pane.set({ query: event.currentTarget.value })}
    />
  )
}
