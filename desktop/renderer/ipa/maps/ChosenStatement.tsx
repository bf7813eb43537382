/*
 * Shows the selected statement with its voice, a button that passes it to showSource, and the
 * controls for moving it. MoveStatement is keyed by interview, so whatever state it holds starts
 * afresh when a statement of another interview is chosen.
 */
import buttons from '../../frame/controls/buttons.module.css'
import type { MapItem } from './MapContent'
import styles from './MapPanel.module.css'
import { MapVoice } from './MapVoice'
import { MoveStatement } from './MoveStatement'
import type { PanelParts } from './PanelParts'

interface ChosenStatementProps extends PanelParts {
  item: Extract<MapItem, { kind: 'statement' }>
}

/** A statement with its voice, and where it can go. */
export function ChosenStatement({ item, ...parts }: ChosenStatementProps) {
  const { map, voices, showSource } = parts
  // The interview comes with the item itself, so the panel works alike on the map of one interview
  // and on the map of all.
  const { of, statement } = item
  return (
    <>
      <p className={styles.kind}>Experiential statement (ES)</p>
      <h2>{statement.text}</h2>
      <MapVoice {...parts} of={of} statement={statement} />
      <button
        type="button"
        className={buttons.primary}
        onClick={() => showSource(of, statement, true)}
      >
        Read and play source
      </button>
      {voices.message && <p role="status">{voices.message}</p>}
      <MoveStatement key={of.id} map={map} of={of} statement={statement} />
    </>
  )
}
