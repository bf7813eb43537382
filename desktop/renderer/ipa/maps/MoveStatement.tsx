/*
 * Offers the other themes of an interview as targets for one statement, along with removal and a
 * form for a new theme. A choice becomes a list of moves that goes through moveChosen, which also
 * receives the function that stores it; undo takes the same path with the moves reversed. Notices
 * and errors belong to this component's own useStatementMoves and are calmed when another
 * statement comes in. Whether the form is open is kept in the map's state, shared with MapPanel.
 */
import { useEffect, useState } from 'react'
import type { StatementMove } from '../../../shared/ipa/caseArrangements'
import type { CaseStatement } from '../../../shared/ipa/caseStatements'
import buttons from '../../frame/controls/buttons.module.css'
import { Failure } from '../../frame/controls/Failure'
import { Icon } from '../../frame/controls/Icon'
import text from '../../frame/controls/text.module.css'
import { useFocusSoon } from '../../frame/useFocusSoon'
import { BuildPet } from '../themes/linking/BuildPet'
import { useStatementMoves } from '../themes/linking/useStatementMoves'
import type { MapCase } from './MapContent'
import styles from './MapPanel.module.css'
import { moveChosen } from './moveOnMap'
import { type ThemeMap, useIsBlocked, useMap } from './ThemeMap'
import { showNewPet } from './themesOnMap'

interface MoveStatementProps {
  map: ThemeMap
  of: MapCase
  statement: CaseStatement
}

/**
 * Goes by the first move alone, which is enough as moveTo sends one at a time. An empty target
 * means removal: 'Tide' gives "Moved to Tide.", '' gives the other sentence.
 */
const describe = ([first]: readonly StatementMove[]) =>
  first?.to ? `Moved to ${first.to}.` : 'Statement removed from its personal theme.'

/** Sends the statement in the panel to another theme of its interview, out of its own, or to a new one. */
export function MoveStatement({ map, of, statement }: MoveStatementProps) {
  // The theme is held by name, not by id, and is empty for a statement that is in none.
  const { key, pet } = statement
  const moves = useStatementMoves(map.desk, describe)
  // Remembers which statement the notice is about. Comparing during render instead of in an effect
  // lets React start over at once, so the old notice isn't painted beside the new statement.
  const [about, setAbout] = useState(key)
  if (about !== key) {
    setAbout(key)
    moves.calm()
  }
  // Nothing else can be done on the map while its form is open, so that goes with the statement.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the form was for the statement before.
  useEffect(
    () => () => {
      // Runs when the key changes and when the component goes. The state is read at that moment,
      // as the rendered value may be outdated, and a form that isn't for one statement is left
      // open because MapPanel shows that one.
      if (map.get().building?.isForOne) map.set({ building: undefined })
    },
    [map, key],
  )
  // May also hold the form for several statements, hence the tests of isForOne below.
  const building = useMap(map, (state) => state.building)
  const blocked = useIsBlocked(map)
  const focusSoon = useFocusSoon()
  // Compared by name, so a statement in no theme gets the full list.
  const others = of.pets.filter(({ name }) => name !== pet)
  const id = `${map.ids.statement(of.id, key)}-themes`
  // The button that was pressed may be gone after a move, as its theme leaves the list once the
  // statement is in it. The list itself stays and can hold the focus.
  const focusList = () => focusSoon(() => document.getElementById(LIST), { preventScroll: true })

  // Takes a theme's name, or an empty string to take the statement out of its theme.
  async function moveTo(to: string) {
    const wanted = [{ key, from: pet, to }]
    await moveChosen(map, of, wanted, () => moves.move(of.id, wanted))
    focusList()
  }
  async function undo() {
    const { last, undo } = moves
    if (!last || !undo) return
    // Each move is turned round: from 'Tide' to 'Salt' becomes from 'Salt' to 'Tide'. These
    // describe the way back to moveChosen, while the storing is left to the undo function itself.
    const back = last.moves.map(({ key, from, to }) => ({ key, from: to, to: from }))
    await moveChosen(map, of, back, undo)
    focusList()
  }
  return (
    <section aria-labelledby={id} className={styles.section}>
      <header className={styles.row}>
        <h3 id={id}>{pet ? 'Move to another personal theme' : 'Add to a personal theme'}</h3>
        <button
          type="button"
          data-new-pet=""
          aria-label="New personal theme"
          disabled={blocked}
          className={buttons.quiet}
          onClick={() =>
            map.set({ building: { caseId: of.id, links: { [key]: pet }, isForOne: true } })
          }
        >
          <Icon name="plus" size={14} />
          New personal theme
        </button>
      </header>
      {pet && (
        <p>
          Personal theme: <strong>{pet}</strong>
        </p>
      )}
      {building?.isForOne && (
        <BuildPet
          desk={map.desk}
          transcriptId={of.id}
          statements={of.statements}
          initial={building.links}
          choice="fixed"
          cancel={() => {
            // The form is closed first, then the focus returns to the button that opened it.
            map.set({ building: undefined })
            focusSoon(() => document.querySelector<HTMLElement>('[data-new-pet]'))
          }}
          created={(made, links) => {
            moves.begin(`Personal theme created: ${made.name}. Recorded in Undo history.`)
            showNewPet(map, of, made, links)
          }}
        />
      )}
      <fieldset aria-label="Choose a personal theme" className={styles.choices}>
        {/* biome-ignore lint/a11y/noNoninteractiveTabindex: it takes the focus back after a move, and scrolls. */}
        <ul id={LIST} tabIndex={0} aria-label="Available personal themes" className={styles.list}>
          {others.map(({ id, name }) => (
            <li key={id}>
              <button type="button" disabled={blocked} onClick={() => void moveTo(name)}>
                <span title={name} className={text.twoLines}>
                  {name}
                </span>
                <span aria-hidden="true">›</span>
              </button>
            </li>
          ))}
        </ul>
        {others.length === 0 && !building && (
          <p>No other personal themes for this interview yet.</p>
        )}
        {pet && (
          <button
            type="button"
            disabled={blocked}
            className={buttons.quiet}
            onClick={() => void moveTo('')}
          >
            Remove from personal theme
          </button>
        )}
      </fieldset>
      <Failure error={moves.error} />
      {moves.notice && (
        <p role="status" className={styles.row}>
          {moves.notice}
          {moves.undo && (
            <button
              type="button"
              disabled={blocked}
              className={buttons.quiet}
              onClick={() => void undo()}
            >
              Undo move
            </button>
          )}
        </p>
      )}
    </section>
  )
}

/**
 * A fixed id, looked up in the whole document, so two of these sections on one page would compete
 * for the focus.
 */
const LIST = 'available-personal-themes'
