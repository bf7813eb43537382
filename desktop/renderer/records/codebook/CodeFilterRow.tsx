/*
 * Draws the search box and the two choices that narrow the list of codes. It keeps no state of its
 * own: each change hands `onChange` a whole new set of filters in which one field differs, and the
 * caller passes that back as `filters`.
 */
import fields from '../../frame/controls/fields.module.css'
import { Select } from '../../frame/controls/Select'
import styles from './CodebookScreen.module.css'
import { type CodeFilters, LISTS } from './shownCodes'

interface CodeFilterRowProps {
  /**
   * Shown in the order given, after the choice for all.
   */
  themes: readonly string[]
  /**
   * The theme should be empty or one of `themes`, since the choice has no option for another name.
   */
  filters: CodeFilters
  onChange: (filters: CodeFilters) => void
}

/** Ways to find a code again. */
export const CodeFilterRow = ({ themes, filters, onChange }: CodeFilterRowProps) => (
  <div className={`${fields.row} ${styles.filters}`}>
    <input
      type="search"
      aria-label="Search codes"
      placeholder="Search codes…"
      className={fields.field}
      value={filters.search}
      onChange={({ target }) => onChange({ ...filters, search: target.value })}
    />
    <Select
      aria-label="Which codes"
      value={filters.list}
      onChange={({ target }) => onChange({ ...filters, list: target.value as CodeFilters['list'] })}
    >
      {Object.entries(LISTS).map(([list, name]) => (
        <option key={list} value={list}>
          {name}
        </option>
      ))}
    </Select>
    <Select
      aria-label="Linked theme"
      value={filters.theme}
      onChange={({ target }) => onChange({ ...filters, theme: target.value })}
    >
      <option value="">Theme: all</option>
      {themes.map((theme) => (
        <option key={theme} value={theme}>
          {theme}
        </option>
      ))}
    </Select>
  </div>
)
