import { EmptyState } from '../../frame/controls/EmptyState'
import type { StudioParts } from '../StudioParts'

/** Personal and group themes, and the interviews beside each other. */
export const ThemeScreens = (_props: StudioParts) => (
  <EmptyState title="This part isn’t built yet.">
    What you have written in this study is kept.
  </EmptyState>
)
