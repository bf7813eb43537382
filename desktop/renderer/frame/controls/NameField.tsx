/*
 * A text field with a list of suggestions under it, where the owner holds the text and this
 * component holds only whether the list is open and which option is active. Each render works out
 * the offered names afresh from the text. The focus never has to leave the field: arrow keys move
 * an index, and a mouse press in the list is kept from taking the focus, since the blur would
 * close the list before the click arrived.
 */
import { type KeyboardEvent, useId, useLayoutEffect, useRef, useState } from 'react'
import { fold } from '../../../shared/plain/fold'
import { useTopLayer } from '../dialogs/useTopLayer'
import { pressKeyAmong } from '../menus/pressMenuKey'
import fields from './fields.module.css'
import styles from './NameField.module.css'

interface NameFieldProps {
  id?: string
  label?: string
  placeholder?: string
  value: string
  /**
   * Should hold no name twice, as the names serve as React keys in the list.
   */
  suggestions: readonly string[]
  /**
   * Called for each change of the text as well as for a chosen name.
   */
  onChange: (name: string) => void
}

/** A name to type or to choose from those that exist. */
export function NameField({
  id,
  label,
  placeholder,
  value,
  suggestions,
  onChange,
}: NameFieldProps) {
  const [isOpen, setOpen] = useState(false)
  const [active, setActive] = useState(-1)
  const field = useRef<HTMLInputElement>(null)
  const list = useRef<HTMLDivElement>(null)
  const listId = useId()
  // Open but with nothing that fits counts as no list, so `hasList` decides what is drawn and
  // announced, not `isOpen`.
  const offered = isOpen ? fitting(suggestions, value) : []
  const hasList = offered.length > 0

  // Measured when the list appears, before it is painted; it isn't measured again while the list
  // stays.
  useLayoutEffect(() => {
    if (hasList && list.current) list.current.style.width = `${field.current?.offsetWidth}px`
  }, [hasList])
  useTopLayer(hasList, list, field)
  useLayoutEffect(() => {
    list.current?.children[active]?.scrollIntoView({ block: 'nearest' })
  }, [active])

  // The active index belongs to one particular list, so opening, closing and typing all clear it.
  function open(opens: boolean) {
    setOpen(opens)
    setActive(-1)
  }

  function choose(name: string) {
    onChange(name)
    open(false)
  }

  /** The focus stays in the field while the arrows go through the list. */
  function pressKey(event: KeyboardEvent) {
    const chosen = offered[active]
    const options = [...(list.current?.querySelectorAll('button') ?? [])]
    pressKeyAmong(options, event, {
      from: options[active],
      // Marks the option as active by its index instead of focusing it.
      go: (option) => setActive(options.indexOf(option)),
    })
    // A stopped event means the key has already been dealt with above.
    if (event.isPropagationStopped()) return
    if (['ArrowDown', 'ArrowUp'].includes(event.key)) open(true)
    else if (event.key === 'Escape' && hasList) open(false)
    else if (event.key === 'Enter' && chosen !== undefined) choose(chosen)
    else return
    // Only keys used here are held back. Enter with no active option, or Escape with no list, goes
    // on to whatever surrounds the field.
    event.preventDefault()
    event.stopPropagation()
  }

  return (
    <>
      <input
        ref={field}
        id={id}
        role="combobox"
        aria-label={label}
        aria-autocomplete="list"
        aria-expanded={hasList}
        aria-controls={hasList ? listId : undefined}
        aria-activedescendant={active < 0 ? undefined : `${listId}-${active}`}
        className={fields.field}
        placeholder={placeholder}
        autoComplete="off"
        value={value}
        onChange={(event) => {
          onChange(event.target.value)
          open(true)
        }}
        onClick={() => open(true)}
        onBlur={() => open(false)}
        onKeyDown={pressKey}
      />
      {hasList && (
        <div
          ref={list}
          id={listId}
          role="listbox"
          aria-label="Suggestions"
          className={styles.list}
          onMouseDown={(event) => event.preventDefault()}
        >
          {offered.map((name, index) => (
            <button
              key={name}
              type="button"
              tabIndex={-1}
              id={`${listId}-${index}`}
              role="option"
              aria-selected={index === active}
              className={styles.option}
              onClick={() => choose(name)}
            >
              <span>{name}</span>
            </button>
          ))}
        </div>
      )}
    </>
  )
}

/**
 * Names that begin with what was typed come first, then those with a word that does. Nothing when only the name that is
 * already there would be offered.
 */
function fitting(suggestions: readonly string[], value: string): readonly string[] {
  const typed = fold(value)
  // From best to weakest, and the first that passes counts. For "an", "anna" gets 0, "mary ann" 1
  // and "joanna" 2; a name that passes none gets -1 and is left out below.
  const fits = [
    (name: string) => name.startsWith(typed),
    (name: string) => name.includes(` ${typed}`),
    (name: string) => name.includes(typed),
  ]
  const fitOf = (name: string) => fits.findIndex((isFit) => isFit(fold(name)))
  // Within each rank the names keep the order in which they were given.
  const names = [0, 1, 2].flatMap((fit) => suggestions.filter((name) => fitOf(name) === fit))
  // Compared unfolded, so a single name that differs from the text only in its spelling is still
  // offered.
  return names.length === 1 && names[0] === value ? [] : names
}
