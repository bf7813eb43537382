/*
 * Shows a personal theme with two tabs, one for the statements it holds and one for those of its
 * interview that it could take up. Which tab is open follows from the statement count and from
 * isAdding, a flag kept in the map's shared state rather than here. Both tabs need the interview;
 * without one, the panel ends after the tabs.
 */
import type { ReactNode } from 'react'
import type { PersonalTheme } from '../../../shared/ipa/ipaThemes'
import buttons from '../../frame/controls/buttons.module.css'
import { Fold } from '../../frame/controls/Fold'
import { Toggles } from '../../frame/controls/Toggles'
import { useRowsInReach } from '../../frame/useRowsInReach'
import { addStatements } from './branches'
import { looseStatements, type MapCase, statementsIn } from './MapContent'
import styles from './MapPanel.module.css'
import { MapVoice } from './MapVoice'
import type { PanelParts } from './PanelParts'
import { StatementTray } from './StatementTray'
import { useMap } from './ThemeMap'

interface ChosenPetProps extends PanelParts {
  pet: PersonalTheme
  /** Its interview, if it has one. */
  of?: MapCase
  /** Whose it is, and what it belongs to. */
  children?: ReactNode
}

/** A personal theme with its statements, or with those that it could take up. */
export function ChosenPet({ pet, of, children, ...parts }: ChosenPetProps) {
  const { map } = parts
  const isAdding = useMap(map, (state) => state.isAdding)
  // Without an interview there is nothing to look statements up in, so both tabs count 0.
  const statements = of ? statementsIn(of, pet) : []
  // A theme without statements is on the adding tab whatever the flag says. With 4 statements and
  // isAdding off the first tab is open; with 0 it is the second in either case.
  const isOpen = !isAdding && statements.length > 0
  return (
    <>
      <p className={styles.kind}>Personal Experiential Theme (PET)</p>
      <h2>{pet.name}</h2>
      {children}
      <Fold title="Theme summary and memo">
        {pet.summary && <p className={styles.written}>{pet.summary}</p>}
        {pet.memo && <p className={styles.written}>{pet.memo}</p>}
        <button
          type="button"
          className={buttons.button}
          onClick={() => map.desk.openFromMap('pet', pet.name)}
        >
          Edit personal theme details
        </button>
      </Fold>
      <div className={styles.tabs}>
        <Toggles
          label="Theme evidence"
          names={{
            here: `In this personal theme · ${statements.length}`,
            add: `Add statements · ${of ? looseStatements(of).length : 0}`,
          }}
          value={isOpen ? 'here' : 'add'}
          onChoose={(tab) =>
            tab === 'add' ? addStatements(map, pet) : map.set({ isAdding: false })
          }
        />
      </div>
      {of && isOpen && <Voices {...parts} of={of} pet={pet} />}
      {of && !isOpen && <StatementTray key={of.id} {...parts} of={of} target={pet} />}
    </>
  )
}

/**
 * Rendered only when the theme has an interview and at least one statement. Pressing a heading
 * sets the selected node to that statement, and the surrounding details then switch to
 * ChosenStatement.
 */
function Voices({ pet, of, ...parts }: ChosenPetProps & { of: MapCase }) {
  const { map } = parts
  // The list renders the rows that the hook hands back, not the full set of statements, and end
  // must be rendered after them.
  const { rows, end } = useRowsInReach(statementsIn(of, pet))
  return (
    <>
      <ul aria-label="Statements in this view" className={styles.voices}>
        {rows.map((statement) => (
          <li key={statement.key}>
            <MapVoice
              {...parts}
              of={of}
              statement={statement}
              heading={statement.text}
              onHeading={() => map.set({ selected: map.ids.statement(of.id, statement.key) })}
            />
          </li>
        ))}
      </ul>
      {end}
    </>
  )
}
