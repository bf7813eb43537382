/*
 * Draws the controls that narrow the quotations: buttons for marks, lists, colour swatches and a
 * button to clear them. It keeps no state: a choice goes up as a filter key with a value, and what
 * looks pressed or selected follows from the filters that come back. The mark buttons and the Flag
 * list set the same filter, so they move together.
 */
import { memo } from 'react'
import buttons from '../../frame/controls/buttons.module.css'
import chips from '../../frame/controls/chips.module.css'
import { Select } from '../../frame/controls/Select'
import styles from './QuoteFilterBar.module.css'
import { type FilterKey, isFiltered, type QuoteChoices, type QuoteFilters } from './quoteFilters'

/** The marks that are looked for most. */
const CHIPS: readonly [flag: string, name: string][] = [
  ['', 'All quotations'],
  ['favorite', '★ Favourites'],
  ['strong_quote', 'Strong quotations'],
  ['needs_checking', 'Needs checking'],
  ['negative_case', 'Negative cases'],
  ['writeup_candidate', 'Write-up candidates'],
  ['identifying_risk', 'Identifying risk'],
]

/**
 * The lists appear in this order. Colour is not among them, as it is drawn as swatches.
 */
const LISTS: readonly [key: FilterKey, label: string][] = [
  ['interview', 'Interview'],
  ['participant', 'Participant'],
  ['code', 'Code'],
  ['pet', 'PET'],
  ['get', 'GET'],
  ['theme', 'Theme'],
  ['flag', 'Flag'],
  ['rating', 'Rating'],
]

interface QuoteFilterBarProps {
  /**
   * A filter without choices gets no list, so a study without themes shows no Theme list.
   */
  choices: QuoteChoices
  filters: QuoteFilters
  /** How many quotations pass, of how many. */
  counts: string
  /**
   * Has to be the same function from render to render, or the memoised lists are all drawn again.
   */
  choose: (key: FilterKey, value: string) => void
  clear: () => void
}

/** Ways to find quotations again. */
export function QuoteFilterBar(props: QuoteFilterBarProps) {
  // Clicking the pressed swatch takes the colour filter off, while clicking another one replaces
  // it. A mark button doesn't toggle like this: it is left through “All quotations” or another
  // mark. The clear button needs only a set filter, so it is there even when no colours are.
  const { choices, filters, counts, choose, clear } = props
  return (
    <div className={styles.filters}>
      <fieldset aria-label="Marked as" className={chips.chips}>
        {CHIPS.map(([flag, name]) => (
          <button
            key={flag}
            type="button"
            aria-pressed={filters.flag === flag}
            className={chips.chip}
            onClick={() => choose('flag', flag)}
          >
            {name}
          </button>
        ))}
      </fieldset>
      <div className={styles.lists}>
        {LISTS.filter(([key]) => choices[key].length > 0).map(([key, label]) => (
          <FilterList
            key={key}
            filter={key}
            label={label}
            choices={choices[key]}
            value={filters[key]}
            choose={choose}
          />
        ))}
        {(choices.color.length > 0 || isFiltered(filters)) && (
          <div className={styles.last}>
            {choices.color.length > 0 && (
              <fieldset title="Filter by colour tag" className={styles.swatches}>
                {choices.color.map(([color]) => (
                  <button
                    key={color}
                    type="button"
                    aria-label={`Filter by colour ${color}`}
                    aria-pressed={color === filters.color}
                    className={styles.swatch}
                    style={{ background: color }}
                    onClick={() => choose('color', color === filters.color ? '' : color)}
                  />
                ))}
              </fieldset>
            )}
            {isFiltered(filters) && (
              <button type="button" className={buttons.quiet} onClick={clear}>
                Clear filters ({counts})
              </button>
            )}
          </div>
        )}
      </div>
    </div>
  )
}

interface FilterListProps extends Pick<QuoteFilterBarProps, 'choose'> {
  filter: FilterKey
  /**
   * Names the list and also its first option, as in “Code: all”.
   */
  label: string
  /**
   * Pairs of a value and the name shown for it. The memo compares by identity, so equal choices in
   * a new array would draw the list again.
   */
  choices: QuoteChoices[FilterKey]
  value: string
}

/** Drawn again only when it changes itself: a codebook can have thousands of codes. */
const FilterList = memo(function FilterList(props: FilterListProps) {
  // Inside the loop over the choices, value means that of the option and hides the chosen one
  // taken from the props here.
  const { filter, label, choices, value, choose } = props
  return (
    <Select
      title={label}
      aria-label={label}
      value={value}
      onChange={({ target }) => choose(filter, target.value)}
    >
      <option value="">{label}: all</option>
      {choices.map(([value, name]) => (
        <option key={value} value={value}>
          {name}
        </option>
      ))}
    </Select>
  )
})
