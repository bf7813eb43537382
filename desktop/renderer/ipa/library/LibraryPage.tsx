import { EmptyState } from '../../frame/controls/EmptyState'
import type { StudioParts } from '../StudioParts'
import type { LibrarySelection } from '../StudioState'

/** A saved quotation, a code, a coding theme or a memo. */
export const LibraryPage = (_props: StudioParts & { selection: LibrarySelection }) => (
  <EmptyState title="This part isn’t built yet.">
    What you have written in this study is kept.
  </EmptyState>
)
