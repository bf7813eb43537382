import { useLayoutEffect, useRef } from 'react'
import { PSEUDONYM_CATEGORY_LABELS } from '../../shared/pseudonyms/pseudonymCategories'
import { namesIn } from '../../shared/pseudonyms/pseudonymise'
import type { NewPseudonym, PseudonymEntry } from '../../shared/study/projectRecords'
import buttons from '../frame/controls/buttons.module.css'
import { firstClick } from '../frame/firstClick'
import { useSteadyFocus } from '../frame/useSteadyFocus'
import { AddName } from './AddName'
import styles from './NamesAndPlaces.module.css'

interface NamesAndPlacesProps {
  names: readonly PseudonymEntry[]
  /** The name that somebody asked to add, and how many were before it. */
  begun: Pick<NewPseudonym, 'real_value' | 'pseudonym'> & { count: number }
  onAdd: (name: NewPseudonym) => Promise<boolean>
  onRemove: (entryId: string) => void
}

/** The study's one list of what is replaced, and by what. */
export function NamesAndPlaces({ names, begun, onAdd, onRemove }: NamesAndPlacesProps) {
  const steady = useSteadyFocus<HTMLElement>()
  const list = useListAtNewest(names.length)
  return (
    <section {...steady} aria-labelledby="names-and-places" className={styles.names}>
      <h2 id="names-and-places">Names and places</h2>
      <p className={styles.note}>
        One list for the whole study: names, family members, places, schools, services, employers.
        Whole words, any capitalisation; the longest are replaced first.
      </p>
      {names.length > 0 && (
        <ul ref={list} className={styles.list}>
          {names.map(({ id, real_value, pseudonym, category }) => (
            <li key={id} className={styles.entry}>
              <p className={styles.pair}>
                <bdi>{real_value}</bdi> <span className={styles.arrow}>→</span>{' '}
                <strong>
                  <bdi>{pseudonym}</bdi>
                </strong>
                {'\u2002'}
                <span className={styles.category}>{PSEUDONYM_CATEGORY_LABELS[category]}</span>
                <Held pseudonym={pseudonym} names={names} />
              </p>
              <button
                type="button"
                className={`${buttons.quiet} ${styles.remove}`}
                aria-label={`Remove ${real_value}`}
                onClick={firstClick(() => onRemove(id))}
              >
                Remove
              </button>
            </li>
          ))}
        </ul>
      )}
      <AddName key={begun.count} begun={begun} onAdd={onAdd} />
    </section>
  )
}

/** Pseudonyms stay as they were typed: another one's name in them would be told. */
function Held({
  pseudonym,
  names,
}: Pick<PseudonymEntry, 'pseudonym'> & Pick<NamesAndPlacesProps, 'names'>) {
  const held = namesIn(pseudonym, names).map(({ start, end }) => pseudonym.slice(start, end))
  if (held.length === 0) return null
  return (
    <span className={styles.held}>
      On this list too, but kept in the pseudonym: {held.map((name) => `“${name}”`).join(', ')}.
    </span>
  )
}

/** A name that was just added stands last, and is to be seen. */
function useListAtNewest(length: number) {
  const list = useRef<HTMLUListElement>(null)
  const before = useRef(length)
  useLayoutEffect(() => {
    if (length > before.current) list.current?.scrollTo(0, list.current.scrollHeight)
    before.current = length
  }, [length])
  return list
}
