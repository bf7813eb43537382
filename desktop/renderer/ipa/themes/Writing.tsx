import { ReflexiveNotes } from './ReflexiveNotes'
import type { ThemeParts } from './ThemeCounts'
import { WrittenText } from './WrittenText'

/** What the researcher thinks of a theme. */
export const Writing = (parts: ThemeParts) => (
  <>
    <WrittenText
      {...parts}
      title={parts.theme.kind === 'pet' ? 'Case memo' : 'Group memo'}
      field="memo"
      question="Memo:"
      none="No memo yet."
    />
    <ReflexiveNotes {...parts} />
  </>
)
