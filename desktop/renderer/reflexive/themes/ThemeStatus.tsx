/*
 * Says how far a theme has come, either as a plain word or as a field to choose from. Both take
 * their wording from the same table of labels, and a choice goes to setStatus, so the field shows
 * a new status once the theme itself has it.
 */
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { THEME_STATUS_LABELS } from '../../../shared/reflexive/themes'
import { Select } from '../../frame/controls/Select'
import text from '../../frame/controls/text.module.css'
import { useThemeDesk } from './ThemeDesk'
import { setStatus } from './themeActions'

type Status = ReflexiveTheme['status']
/**
 * The options appear in the order of the table's keys. The cast is needed because Object.keys
 * returns plain strings.
 */
export const STATUSES = Object.keys(THEME_STATUS_LABELS) as Status[]

/**
 * Being archived hides the status but doesn't replace it: a restored theme shows the one it has.
 */
export const statusWord = ({ archived, status }: ReflexiveTheme): string =>
  archived ? 'Archived' : THEME_STATUS_LABELS[status]

export const StatusWord = ({ theme }: { theme: ReflexiveTheme }) => (
  <span className={text.small}>{statusWord(theme)}</span>
)

/** How far a theme has come. Only one with a name can be in the findings. */
export function ThemeStatus({ theme }: { theme: ReflexiveTheme }) {
  const desk = useThemeDesk()
  return (
    <Select
      aria-label="Theme status"
      value={theme.status}
      onChange={({ target }) => void setStatus(desk, theme.id, target.value as Status)}
    >
      {STATUSES.map((status) => (
        <option key={status} value={status} disabled={status === 'included' && !theme.name.trim()}>
          {THEME_STATUS_LABELS[status]}
        </option>
      ))}
    </Select>
  )
}
