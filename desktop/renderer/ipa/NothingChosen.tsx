import type { ReactNode } from 'react'
import { EmptyState } from '../frame/controls/EmptyState'

/** In place of what isn't there, or is no longer. */
export const NothingChosen = ({ action }: { action?: ReactNode }) => (
  <EmptyState
    title="Select a transcript, code, quotation, theme or memo from the library."
    action={action}
  >
    Choose an interview to read, write notes or develop themes.
  </EmptyState>
)
