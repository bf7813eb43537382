import { EmptyState } from '../frame/controls/EmptyState'

/** In place of what isn't there, or is no longer. */
export const NothingChosen = () => (
  <EmptyState title="Select a transcript, code, quotation, theme or memo from the library.">
    Choose an interview to read, write notes or develop themes.
  </EmptyState>
)
