import type { NamedPerson } from '../../shared/pseudonyms/namedPeople'
import buttons from '../frame/controls/buttons.module.css'
import styles from './WhoSpeaks.module.css'

interface WhoSpeaksProps {
  people: readonly NamedPerson[]
  /** Begins an entry of the list for a name. */
  onBegin: (name: string) => void
}

/** Whose names stand beside what was said, and what becomes of each. Those that would be told come first. */
export const WhoSpeaks = ({ people, onBegin }: WhoSpeaksProps) => (
  <ul aria-label="Who speaks" className={styles.people}>
    {people
      .toSorted((a, b) => Number(b.stays) - Number(a.stays))
      .map((person) => (
        <li key={person.name} className={styles.person} data-stays={person.stays || undefined}>
          <p>
            <bdi>{person.name}</bdi>
            {person.name !== person.becomes && (
              <>
                {' → '}
                <bdi>{person.becomes}</bdi>
              </>
            )}
            {remark(person)}
          </p>
          {person.stays && (
            <button
              type="button"
              className={`${buttons.quiet} ${styles.add}`}
              aria-label={`Add to the list: ${person.name}`}
              onClick={() => onBegin(person.name)}
            >
              Add to the list
            </button>
          )}
        </li>
      ))}
  </ul>
)

function remark({ name, becomes, stays }: NamedPerson): string {
  if (name === becomes) return stays ? ', who is not on the list and stays' : ', a pseudonym'
  return stays ? ', as only a part of the name is on the list' : ''
}
