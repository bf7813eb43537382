/*
 * Writes what is typed into the pane's `query`, the same state that the find bar reads and that
 * closing the bar empties; the field keeps no text of its own.
 */
import fields from '../../frame/controls/fields.module.css'
import type { ReaderPane } from './ReaderPane'
import { useReader } from './useReader'

/** Leaves the turns that hold what is typed. */
export function FindField({ pane }: { pane: ReaderPane }) {
  const query = useReader(pane, (state) => state.query)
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
