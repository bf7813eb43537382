import type { ReactNode } from 'react'
import { countOf } from '../../shared/plain/countOf'
import type { NamedPerson } from '../../shared/pseudonyms/namedPeople'
import type { NamePart } from '../../shared/pseudonyms/nameParts'
import { type ListedName, namesakesIn } from '../../shared/pseudonyms/pseudonymise'
import buttons from '../frame/controls/buttons.module.css'
import styles from './WhoSpeaks.module.css'

interface Begins {
  /** Begins an entry of the list for a name. */
  onBegin: (name: string) => void
}

interface WhoSpeaksProps extends Begins {
  people: readonly NamedPerson[]
  /** The list. */
  names: readonly ListedName[]
}

/** Whose names stand beside what was said, and what becomes of each. Those that would be told come first. */
export const WhoSpeaks = ({ people, names, onBegin }: WhoSpeaksProps) => (
  <ul aria-label="Who speaks" className={styles.people}>
    {people
      .toSorted((a, b) => Number(b.stays) - Number(a.stays))
      .map((person) => (
        <Name
          key={person.name}
          {...person}
          onBegin={namesakesIn(person.name, names).length > 0 ? undefined : onBegin}
        >
          {person.name !== person.becomes && (
            <>
              {' → '}
              <bdi>{person.becomes}</bdi>
            </>
          )}
          {remark(person, names)}
        </Name>
      ))}
  </ul>
)

/** By what else listed people are called, which the list leaves as it is. */
export const PartsOfNames = ({ parts, onBegin }: Begins & { parts: readonly NamePart[] }) => (
  <ul aria-label="Parts of names" className={styles.people}>
    {parts.map((part) => (
      <Name key={part.name} name={part.name} stays onBegin={onBegin}>
        , part of {list.format(part.of.map((name) => `“${name}”`))}, is not on the list and stays{' '}
        {placesOf(part)}
      </Name>
    ))}
  </ul>
)

const list = new Intl.ListFormat('en-GB')

const placesOf = ({ lines, isWritten }: NamePart): string =>
  [lines > 0 && `in ${countOf(lines, 'line')}`, isWritten && 'in your writing']
    .filter(Boolean)
    .join(' and ')

interface NameProps extends Partial<Begins>, Pick<NamedPerson, 'name' | 'stays'> {
  /** What becomes of it. */
  children: ReactNode
}

const Name = ({ name, stays, children, onBegin }: NameProps) => (
  <li className={styles.person} data-stays={stays || undefined}>
    <p>
      <bdi>{name}</bdi>
      {children}
    </p>
    {stays && onBegin && (
      <button
        type="button"
        className={`${buttons.quiet} ${styles.add}`}
        aria-label={`Add to the list: ${name}`}
        onClick={() => onBegin(name)}
      >
        Add to the list
      </button>
    )}
  </li>
)

function remark({ name, becomes, stays }: NamedPerson, names: readonly ListedName[]): string {
  if (stays && namesakesIn(name, names).length > 0) {
    return ', which is taken for an ordinary word and stays. Begin it with a capital letter in the interview.'
  }
  if (name === becomes) return stays ? ', who is not on the list and stays' : ', a pseudonym'
  return stays ? ', as only a part of the name is on the list' : ''
}
