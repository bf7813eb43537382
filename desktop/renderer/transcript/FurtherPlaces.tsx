/*
 * Ends the interview with a row of buttons that lead to the project, this interview's pseudonyms
 * and the export.
 */
import { useNavigate } from 'react-router'
import buttons from '../frame/controls/buttons.module.css'
import styles from './FurtherPlaces.module.css'

interface FurtherPlacesProps {
  projectId: string
  /** The pseudonyms of this interview. */
  pseudonyms: string
}

/** Where to go from the end of an interview. */
export function FurtherPlaces({ projectId, pseudonyms }: FurtherPlacesProps) {
  const navigate = useNavigate()
  // Pairs of label and address. The label is also the React key, so no two may be the same; as
  // const keeps each pair a tuple for the destructuring below.
  const places = [
    ['Back to project', `/projects/${projectId}`],
    ['Pseudonyms', pseudonyms],
    ['Export centre', `/projects/${projectId}/export`],
  ] as const
  return (
    <footer className={styles.places}>
      {places.map(([label, address]) => (
        <button
          key={label}
          type="button"
          className={buttons.quiet}
          onClick={() => navigate(address)}
        >
          {label}
        </button>
      ))}
    </footer>
  )
}
