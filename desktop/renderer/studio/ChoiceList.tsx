import { type ReactNode, type Ref, useRef } from 'react'
import fields from '../frame/controls/fields.module.css'
import text from '../frame/controls/text.module.css'
import styles from './ChoiceList.module.css'
import { boundPage, Paging } from './Paging'

/** Choices on a page. */
export const CHOICES = 20

/** How one choice is shown. */
export interface Choice {
  id: string
  /** What kind of thing it is, above its name. */
  kind?: string
  name: string
  facts?: readonly (string | false | undefined)[]
  /** Its first words. */
  text: string
  /** They were said in an interview. */
  isSaid?: boolean
  /** What has become of it, below its words. */
  standing?: readonly string[]
}

interface ChoiceListProps<Item> {
  search: {
    label: string
    placeholder: string
    value: string
    change: (words: string) => void
    ref?: Ref<HTMLInputElement>
  }
  /** What was found. */
  items: readonly Item[]
  describe: (item: Item) => Choice
  /** Id of the one that is open. */
  chosen?: string
  onChoose: (item: Item) => void
  /** Counted from 0. */
  page: number
  onPage: (page: number) => void
  /** What is listed, for the pages. */
  label: string
  /** Said when nothing is. */
  none: string
  /** Further ways to narrow the list down. */
  filters?: ReactNode
}

/** A long list to choose from: searched, and shown a page at a time. */
export function ChoiceList<Item>(props: ChoiceListProps<Item>) {
  const { search, items, describe, chosen, onChoose, onPage, label, none } = props
  const page = boundPage(props.page, items.length, CHOICES)
  const list = useRef<HTMLUListElement>(null)
  function turn(page: number) {
    onPage(page)
    list.current?.scrollIntoView({ block: 'nearest' })
  }
  return (
    <>
      <input
        ref={search.ref}
        type="search"
        aria-label={search.label}
        placeholder={search.placeholder}
        className={fields.field}
        value={search.value}
        onChange={({ target }) => {
          search.change(target.value)
          onPage(0)
        }}
      />
      {props.filters}
      {items.length === 0 && <p className={fields.hint}>{none}</p>}
      <ul ref={list} className={styles.list}>
        {items.slice(page * CHOICES, (page + 1) * CHOICES).map((item) => {
          const { id, kind, name, facts = [], text: words, isSaid, standing = [] } = describe(item)
          return (
            <li key={id}>
              <button
                type="button"
                aria-pressed={chosen === undefined ? undefined : id === chosen}
                className={styles.choice}
                onClick={() => onChoose(item)}
              >
                {kind && <small className={text.twoLines}>{kind}</small>}
                <span className={`${isSaid ? styles.source : styles.name} ${text.twoLines}`}>
                  {name}
                </span>
                {facts.filter(Boolean).map((fact) => (
                  <small key={String(fact)} className={text.twoLines}>
                    {fact}
                  </small>
                ))}
                <span className={`${isSaid ? styles.said : styles.words} ${text.twoLines}`}>
                  {words}
                </span>
                {standing.map((line) => (
                  <small key={line} className={text.twoLines}>
                    {line}
                  </small>
                ))}
              </button>
            </li>
          )
        })}
      </ul>
      <Paging page={page} total={items.length} set={turn} size={CHOICES} label={label} />
    </>
  )
}
