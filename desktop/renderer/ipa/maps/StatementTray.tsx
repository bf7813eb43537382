/*
 * Lists the statements of an interview that no theme holds, and lets them be ticked, dragged or
 * added. With a target theme, each card gets an Add button; without one, cards have checkboxes and
 * the ticked ones can go together into a new or an existing theme. Ticks and the current drag live
 * in the map's state, shared with the canvas, while the search text stays local. Drags, additions
 * and the selection all describe their statements through statementDrag, so they carry the same
 * kind of payload.
 */
import { type DragEvent, useState } from 'react'
import type { CaseStatement } from '../../../shared/ipa/caseStatements'
import type { PersonalTheme } from '../../../shared/ipa/ipaThemes'
import { finder } from '../../../shared/plain/finder'
import { SourceQuote } from '../../coding/SourceQuote'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import { Icon } from '../../frame/controls/Icon'
import { Select } from '../../frame/controls/Select'
import text from '../../frame/controls/text.module.css'
import { nameCarried } from '../../frame/drags/DragPreview'
import { useRowsInReach } from '../../frame/useRowsInReach'
import { interviewLanguage } from '../../study/languageOf'
import { recordIn } from '../../study/recordIn'
import { MAP_STATEMENT_MIME, statementDrag } from '../themes/linking/statementDrag'
import { tick } from './branches'
import { looseStatements, type MapCase } from './MapContent'
import styles from './MapPanel.module.css'
import { moveInto } from './moveOnMap'
import type { PanelParts } from './PanelParts'
import { useIsBlocked, useMap } from './ThemeMap'
import { startPet } from './themesOnMap'

interface StatementTrayProps extends PanelParts {
  of: MapCase
  /** The theme that takes them up. */
  target?: PersonalTheme
}

/** From so many on, one may look for them. */
const MANY = 6

/** The statements of an interview that are in no theme yet. */
export function StatementTray(props: StatementTrayProps) {
  const { map, of, target } = props
  const [typed, setQuery] = useState('')
  const available = looseStatements(of)
  // Strictly more than MANY: six statements show no search field, seven do.
  const canFind = available.length > MANY
  // The typed text stays in the state when the field disappears, so it is ignored here. Otherwise
  // a forgotten search could hide statements with no field left to clear it.
  const isFound = finder(canFind ? typed : '')
  const found = available.filter(({ text, quote }) => isFound(text, quote))
  // The rows are the part of the found statements to draw now, and the end is placed after them.
  // The empty message therefore goes by found, not by rows.
  const { rows, end } = useRowsInReach(found)
  const keys = useMap(map, ({ ticked }) => ticked[of.id]) ?? NONE
  // Ticks can outlast the statement's stay in the tray. With 'a' and 'b' ticked and 'b' since put
  // into a theme, only 'a' counts. With a target there are no checkboxes, so ticks are set aside,
  // and a drag takes just its own card.
  const ticked = target ? NONE : keys.filter((key) => available.some((one) => one.key === key))
  return (
    <section aria-label="Not yet in a theme" className={styles.section}>
      <header className={styles.row}>
        <h3>Not yet in a theme</h3>
        <span className={text.quiet}>{available.length}</span>
      </header>
      {target && (
        <p>
          Adding to this personal theme <strong>{target.name}</strong>
        </p>
      )}
      <p className={text.small}>
        {target
          ? 'Hover over a statement and choose Add, or drag its card onto this personal theme.'
          : 'Tick to reveal a statement on the map. Drag its bubble or card onto a personal theme, or build a personal theme from your selection.'}
      </p>
      {canFind && (
        <input
          type="search"
          aria-label="Find available statements"
          placeholder="Find a statement"
          className={fields.field}
          value={typed}
          onChange={({ target }) => setQuery(target.value)}
        />
      )}
      {ticked.length > 0 && <Ticked {...props} ticked={ticked} />}
      <ul className={styles.tray}>
        {rows.map((statement) => (
          <TrayCard key={statement.key} {...props} statement={statement} ticked={ticked} />
        ))}
      </ul>
      {end}
      {found.length === 0 && <p className={text.small}>{whyEmpty(of, available.length)}</p>}
    </section>
  )
}

/**
 * One shared list, so that having no ticks gives the same reference at every render.
 */
const NONE: readonly string[] = []

/**
 * Used when nothing is found. If statements are available, the search must have excluded them; if
 * not, either all are in themes or none has been written.
 */
function whyEmpty({ statements }: MapCase, available: number): string {
  if (available > 0) return 'No matching statements.'
  return statements.length > 0
    ? 'All current statements are in a personal theme. You can write more in the transcript.'
    : 'Write your first statement beside its source in the transcript.'
}

interface TickedProps extends StatementTrayProps {
  /**
   * Keys already narrowed down to statements that are still loose.
   */
  ticked: readonly string[]
}

/** What can be done with all that was ticked. */
function Ticked({ map, of, ticked }: TickedProps) {
  const blocked = useIsBlocked(map)
  // Called with the chosen option's value. The select is held at an empty value, so it falls back
  // to its prompt and the same theme can be chosen again later.
  function add(petId: string) {
    // Looked up among the interview's present themes; without a match nothing is moved.
    const pet = recordIn(of.pets, petId)
    const drag = statementDrag(map.desk.project.id, of.id, of.statements, ticked)
    if (pet) void moveInto(map, of, drag, pet, { isAdding: true })
  }
  return (
    <section aria-label="Selected map statements" className={styles.ticked}>
      <p>{ticked.length} selected on the map</p>
      <button
        type="button"
        disabled={blocked}
        className={buttons.button}
        onClick={() => startPet(map, of, ticked)}
      >
        New personal theme from selection
      </button>
      <Select
        aria-label="Add selected statements to a personal theme"
        disabled={blocked}
        actsAtOnce
        value=""
        onChange={({ target }) => add(target.value)}
      >
        <option value="" disabled>
          Add to a personal theme…
        </option>
        {of.pets.map(({ id, name }) => (
          <option key={id} value={id}>
            {name}
          </option>
        ))}
      </Select>
      <button
        type="button"
        disabled={blocked}
        className={buttons.quiet}
        onClick={() => tick(map, of, [])}
      >
        Clear selection
      </button>
    </section>
  )
}

function TrayCard(props: TickedProps & { statement: CaseStatement }) {
  const { map, showSource, of, target, ticked, statement } = props
  const { key, text, quote, line } = statement
  const blocked = useIsBlocked(map)
  // Kept apart from blocked, which disables the Add button: a card can still be dragged while a
  // change is being stored, but not while a new theme is being named.
  const isNaming = useMap(map, ({ building }) => building !== undefined)
  const isTicked = ticked.includes(key)
  const dragOf = (keys: readonly string[]) =>
    statementDrag(map.desk.project.id, of.id, of.statements, keys)

  function drag({ dataTransfer }: DragEvent) {
    // A ticked card brings the whole selection along, an unticked one goes alone. With 'a' and 'b'
    // ticked, dragging 'a' carries both and dragging 'c' carries only 'c'.
    const keys = isTicked ? ticked : [key]
    const dragged = dragOf(keys)
    // Browsers let a drop target read this data at the drop but not while the card hovers over it.
    // The same payload is therefore put into the map's state below, and removed when the drag
    // ends.
    dataTransfer.setData(MAP_STATEMENT_MIME, JSON.stringify(dragged))
    dataTransfer.effectAllowed = 'move'
    nameCarried(dataTransfer, text, keys.length)
    map.set({ drag: dragged })
  }
  // Does the same as dropping this one card on the target, even if no drag took place.
  function add(card: Element | null) {
    if (!target || !card) return
    // Measured before the move starts, since the card leaves the tray once its statement is in a
    // theme.
    const { left, top, width, height } = card.getBoundingClientRect()
    // The middle of the card in window coordinates: left 100 and width 200 give x 200.
    const origin = { x: left + width / 2, y: top + height / 2 }
    void moveInto(map, of, dragOf([key]), target, { origin, isAdding: true })
  }
  return (
    <li
      // What is dropped while another change is stored waits for its turn.
      draggable={!isNaming}
      data-ticked={isTicked || undefined}
      className={styles.card}
      onDragStart={drag}
      onDragEnd={() => map.set({ drag: undefined })}
    >
      {!target && (
        <input
          type="checkbox"
          aria-label={`Select statement: ${text}`}
          checked={isTicked}
          onChange={({ target: { checked } }) =>
            checked
              ? tick(map, of, [...ticked, key], key)
              : tick(
                  map,
                  of,
                  ticked.filter((one) => one !== key),
                )
          }
        />
      )}
      <div>
        <button type="button" className={styles.text} onClick={() => showSource(of, statement)}>
          {text}
        </button>
        <SourceQuote
          quote={quote}
          lang={interviewLanguage(map.desk.project.id, of.id)}
          detail={`Source passage ${line}`}
          className={styles.quote}
          onClick={() => showSource(of, statement)}
        />
      </div>
      {target && (
        <button
          type="button"
          aria-label={`Add statement to ${target.name}: ${text}`}
          title={`Add to ${target.name}`}
          disabled={blocked}
          className={buttons.quiet}
          onClick={({ currentTarget }) => add(currentTarget.closest('li'))}
        >
          <Icon name="plus" size={14} />
          Add
        </button>
      )}
    </li>
  )
}
