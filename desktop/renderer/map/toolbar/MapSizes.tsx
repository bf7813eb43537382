/*
 * Lets the user choose a scope and then set sizes within it, with one more slider for line weight
 * and a button to reset. The scope and the host's selection together decide what the size slider
 * reads and writes: a shared preference, or one node's own entry in feel.sizes. The heading, the
 * limits, the slider's value and the reset button all follow from that one decision, so they have
 * to agree on it.
 */
import buttons from '../../frame/controls/buttons.module.css'
import choices from '../../frame/controls/ChoiceRow.module.css'
import type { MapDrawing } from '../drawing/MapDrawing'
import type { MapNode } from '../MapGraph'
import type { MapPreferences } from '../mapPreferences'
import styles from './MapControls.module.css'
import { MapSlider } from './MapSlider'
import { type MapControlWords, mapControlWords } from './mapWords'
import type { MapFeel, SizeScope } from './useMapFeel'

interface MapSizesProps {
  drawing: MapDrawing
  feel: MapFeel
}

/** How large nodes are, all or some or one, and how heavy the lines between them. */
export function MapSizes({ drawing, feel }: MapSizesProps) {
  const { host, byId, words: kinds } = drawing
  const { scope } = feel
  const words = mapControlWords(host)
  // Undefined when nothing is selected or the selected id isn't among the drawn nodes; the
  // Selected button is then disabled.
  const selected = byId.get(host.selected)
  const { themes, statements } = words
  const names = { all: 'All', themes, statements, selected: 'Selected' }
  // The scope can still be 'selected' after the selection has gone. Then this is undefined, and
  // the text, slider and reset all act as they do for the whole map.
  const one = scope === 'selected' ? selected : undefined
  const size = sizeOf(one, words, feel)
  const { lineWeight } = feel.preferences
  const told = one ? `${kinds[one.kind]}: ${one.label}` : toldOf(scope, words)

  // With one node in scope, only its own size is dropped and line weight stays. In any other
  // scope, even Themes or Statements, all three shared sizes, the line weight and every node's own
  // size are reset.
  function reset() {
    if (one) return feel.changeSizes(without(feel.sizes, one.id))
    feel.change({ bubbleSize: 100, themeSize: 100, statementSize: 100, lineWeight: 1.3 })
    feel.changeSizes({})
  }

  return (
    <>
      <fieldset aria-label={`${words.size} applies to`} className={choices.options}>
        {(Object.keys(names) as SizeScope[]).map((key) => (
          <button
            key={key}
            type="button"
            disabled={key === 'selected' && !selected}
            aria-pressed={key === scope && (key !== 'selected' || selected !== undefined)}
            onClick={() => feel.setScope(key)}
          >
            {names[key]}
          </button>
        ))}
      </fieldset>
      <p className={styles.context} title={one?.label}>
        {told}
      </p>
      <MapSlider title={words.size} told={`${size.value}%`} step={5} {...size} />
      <MapSlider
        title="Line weight"
        told={lineWeight < 1.1 ? 'Fine' : lineWeight > 2 ? 'Bold' : 'Balanced'}
        aria-label="Connection line weight"
        min={0.7}
        max={3}
        step={0.1}
        value={lineWeight}
        onSlide={(lineWeight) => feel.change({ lineWeight })}
      />
      <button type="button" className={buttons.button} onClick={reset}>
        {one ? words.resetOne : 'Reset sizes and lines'}
      </button>
    </>
  )
}

/**
 * Makes a new object instead of deleting the key, since the sizes passed in are the ones held in
 * state.
 */
const without = (sizes: MapFeel['sizes'], id: string) =>
  Object.fromEntries(Object.entries(sizes).filter(([key]) => key !== id))

const toldOf = (scope: SizeScope, words: MapControlWords): string =>
  ({
    themes: words.ofThemes,
    statements: words.ofStatements,
    all: words.select,
    selected: words.select,
  })[scope]

/** What the slider shows and changes. */
function sizeOf(
  one: MapNode | undefined,
  words: MapControlWords,
  { preferences, sizes, scope, change, changeSizes }: MapFeel,
) {
  // The three shared sizes differ only in name and label. The cast is needed because TypeScript
  // types a computed key of a union as any string, which doesn't fit a partial of the preferences.
  const ofAll = (name: 'bubbleSize' | 'themeSize' | 'statementSize', label: string) => ({
    'aria-label': label,
    value: preferences[name],
    onSlide: (size: number) => change({ [name]: size } as Partial<MapPreferences>),
  })
  // Has to come before the scopes: when 'selected' finds no node, it matches none of the tests
  // below and ends at the bubble size for all.
  if (one) {
    return {
      'aria-label': words.selectedSize,
      min: 85,
      max: 155,
      value: sizes[one.id] ?? 100,
      // The other nodes' sizes are copied along, because changeSizes replaces the whole set. A
      // node without an entry shows 100 until it is first moved.
      onSlide: (size: number) => changeSizes({ ...sizes, [one.id]: size }),
    }
  }
  if (scope === 'themes') return { min: 70, max: 140, ...ofAll('themeSize', words.themeSize) }
  if (scope === 'statements') {
    return { min: 70, max: 140, ...ofAll('statementSize', words.statementSize) }
  }
  return { min: 85, max: 130, ...ofAll('bubbleSize', words.all) }
}
