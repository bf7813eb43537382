/*
 * Draws the controls that decide what the pages of a map hold and how they are cut. They keep no
 * state of their own: what they show is read from one MapPages object, and a press goes back
 * through its functions, mostly as a patch to change that names one setting. What can be ticked
 * also depends on what the map holds, so a wish can stay on in wanted while its box shows no tick.
 */
import buttons from '../../frame/controls/buttons.module.css'
import { Select } from '../../frame/controls/Select'
import { Toggles } from '../../frame/controls/Toggles'
import text from '../../frame/controls/text.module.css'
import type { CardShape } from '../../paper/cards/cardSizes'
import { BLANK_CARDS } from '../../paper/cards/cutRuns'
import { CheckOption } from './CheckOption'
import styles from './MapPagesChoices.module.css'
import { isSameMap } from './mapPagesTarget'
import { arrangedWords, looseWords, stockOf, themesWords } from './mapWords'
import type { MapPages } from './useMapPages'

/**
 * Typed by CardShape, so a new shape does not compile until it has a name here and a hint below.
 */
const SHAPES: Record<CardShape, string> = { cards: 'Cards', bubbles: 'Bubbles' }
const SHAPE_HINTS: Record<CardShape, string> = {
  cards: 'Neighbouring cards share their cut lines, so each line is one cut.',
  bubbles: 'Cut round each, or along the square it sits in for speed.',
}

/**
 * Toggles chooses among named values, so these keys stand in for the boolean wanted.backs.
 * BACK_HINTS is looked up with the same keys and has to keep them in step.
 */
const BACKS = { printed: 'Printed', none: 'None' }
const BACK_HINTS = {
  printed:
    'Each card’s back is printed behind it: print on both sides, flipping on the long edge. Rest the pointer on a card here to turn it over.',
  none: 'One side only, with nothing printed behind the cards.',
}

/** What is printed, and how it is cut. */
export function MapPagesChoices({ pages }: { pages: MapPages }) {
  const { wanted, change, source } = pages
  // True becomes 'printed' here, and onChoose below turns 'printed' back into true and 'none' into
  // false.
  const backs = wanted.backs ? 'printed' : 'none'
  return (
    <div className={styles.choices}>
      <MapChoice {...pages} />
      <KindsOfPages {...pages} />
      <div>
        <div className={styles.line}>
          <span>Shape</span>
          <Toggles
            label="Shape"
            names={SHAPES}
            value={wanted.shape}
            onChoose={(shape) => change({ shape })}
          />
        </div>
        <p className={text.small}>{SHAPE_HINTS[wanted.shape]}</p>
      </div>
      <div>
        <div className={styles.line}>
          <span>Backs</span>
          <Toggles
            label="Backs"
            names={BACKS}
            value={backs}
            onChoose={(next) => change({ backs: next === 'printed' })}
          />
        </div>
        <p className={text.small}>{BACK_HINTS[backs]}</p>
      </div>
      <CardSize {...pages} />
      {source && hasSources(source, wanted.backs) && (
        <CheckOption
          label="Where each came from"
          checked={wanted.withSource}
          change={(withSource) => change({ withSource })}
        >
          {source.map === 'ipa-group' ? 'The participant' : 'Participant, line and time'}{' '}
          {wanted.backs ? 'on each card’s back' : 'at each card’s foot'}. Leave it off to sort
          without knowing whose words they are.
        </CheckOption>
      )}
      <CheckOption
        label="Use pseudonyms"
        checked={pages.anonymised}
        change={pages.choosePseudonyms}
      >
        As on the Exports page: every card, theme and name goes through your list of names.
      </CheckOption>
    </div>
  )
}

/**
 * Whether any side that is printed could tell where its words came from. An item's own source
 * counts either way, but sources on its back count only while backs are printed. If a map has
 * sources on backs alone, choosing None for Backs takes the option away.
 */
const hasSources = ({ items }: NonNullable<MapPages['source']>, onBacks: boolean): boolean =>
  items.some(
    ({ source, back }) => source || (onBacks && back?.words?.some((words) => words.source)),
  )

function MapChoice({ choices, target, turnTo }: MapPages) {
  // With one map or none there is nothing to turn to, so no menu is drawn.
  if (choices.length < 2) return null
  // The target carries no value of its own, so its choice is found by map and interview. If none
  // matches, shown is undefined and so is the value given to Select.
  const shown = choices.find((choice) => isSameMap(choice, target))
  return (
    <div className={styles.line}>
      <span>Map</span>
      <Select
        aria-label="Map"
        value={shown?.value}
        onChange={({ target: { value } }) => {
          // The event brings only a string, so the choice is looked up again, and a value that
          // matches none changes nothing. turnTo gets the map and the interview without the menu's
          // value and label.
          const next = choices.find((choice) => choice.value === value)
          if (next) turnTo({ map: next.map, transcriptId: next.transcriptId })
        }}
      >
        {choices.map(({ value, label }) => (
          <option key={value} value={value}>
            {label}
          </option>
        ))}
      </Select>
    </div>
  )
}

/**
 * A box is ticked only if its kind is both wanted and there to print. With wanted.loose on and no
 * loose pieces, the box is unticked and disabled, yet the wish is left as it was and shows again
 * once there are some. Blank cards depend on themes twice over: the map must have some, and their
 * pages must be wanted.
 */
function KindsOfPages({ source, snapshot, wanted, change }: MapPages) {
  // Before the source is read the stock counts as zero, which keeps the boxes for loose pieces,
  // themes and blank cards disabled.
  const stock = stockOf(source)
  const hasThemes = stock.themes > 0
  return (
    <fieldset className={styles.kinds}>
      <legend>Pages</legend>
      <CheckOption
        label="Not yet in a theme"
        checked={wanted.loose && stock.loose > 0}
        change={(loose) => change({ loose })}
        disabled={stock.loose === 0}
      >
        {looseWords(stock)}
      </CheckOption>
      <CheckOption
        label="In themes"
        checked={wanted.themes && hasThemes}
        change={(themes) => change({ themes })}
        disabled={!hasThemes}
      >
        {themesWords(stock)}
      </CheckOption>
      <div className={styles.within}>
        <CheckOption
          label={`${BLANK_CARDS} blank cards`}
          checked={wanted.blanks && wanted.themes && hasThemes}
          change={(blanks) => change({ blanks })}
          disabled={!wanted.themes || !hasThemes}
        >
          {`With lines to write on, for ${stock.themeWord[1]} you name by hand while sorting.`}
        </CheckOption>
      </div>
      <CheckOption
        label="The map as arranged"
        checked={wanted.arranged && snapshot !== undefined}
        change={(arranged) => change({ arranged })}
        disabled={!snapshot}
      >
        {arrangedWords(snapshot?.nodes.length ?? 0)}
      </CheckOption>
    </fieldset>
  )
}

/**
 * A missing fewer or more means that there is no step that way, which disables its button. The
 * title giving the reason waits for choice and isSet, because until the size is settled a missing
 * step does not prove that the limit is reached.
 */
function CardSize({ cut: { choice, fewer, more, isSet } }: MapPages) {
  return (
    <div>
      <div className={styles.line}>
        <span>Size</span>
        <span aria-live="polite" className={styles.size}>
          {choice ? `${choice.perPage} to a page` : '…'}
        </span>
        <button
          type="button"
          className={buttons.button}
          disabled={!fewer}
          title={choice && isSet && !fewer ? 'These are the largest cards' : undefined}
          onClick={fewer}
        >
          Fewer, larger
        </button>
        <button
          type="button"
          className={buttons.button}
          disabled={!more}
          title={
            choice && isSet && !more ? 'Smaller cards would not fit every card’s words' : undefined
          }
          onClick={more}
        >
          More, smaller
        </button>
      </div>
      <p className={text.small}>Chosen so that every card’s words fit, all at one size.</p>
    </div>
  )
}
