/*
 * A form that names a new personal theme and picks the statements it starts with. The choice is
 * kept as a map from a statement's key to the theme it was seen in, and that map goes to createPet
 * and then to the created callback. Statements are read afresh from the props on each render and
 * compared with the map, which shows how many would move and whether a chosen one has gone.
 * Choices edits the map but holds no state itself.
 */
import { type FormEvent, type ReactNode, useId, useState } from 'react'
import type { ExpectedLinks } from '../../../../shared/ipa/caseArrangements'
import type { CaseStatement } from '../../../../shared/ipa/caseStatements'
import type { PersonalTheme } from '../../../../shared/ipa/ipaThemes'
import { countOf } from '../../../../shared/plain/countOf'
import buttons from '../../../frame/controls/buttons.module.css'
import { Failure } from '../../../frame/controls/Failure'
import { Fold } from '../../../frame/controls/Fold'
import fields from '../../../frame/controls/fields.module.css'
import { useAttempt } from '../../../frame/saving/useAttempt'
import { type StudioDesk, useDesk } from '../../StudioDesk'
import styles from './BuildPet.module.css'
import { createPet } from './changeLinks'

interface BuildPetProps {
  desk: StudioDesk
  transcriptId: string
  /** Whose theme it will be, for the heading. */
  participant?: string
  statements: readonly CaseStatement[]
  /** The statements to begin with, and the themes that they were seen in. */
  initial?: ExpectedLinks
  /** The choice of statements is folded away, or can't be changed. */
  choice?: 'open' | 'folded' | 'fixed'
  /**
   * Called only after createPet returned a theme, with the same links that were sent to it.
   */
  created: (pet: PersonalTheme, expected: ExpectedLinks) => void
  cancel: () => void
}

/** A new personal theme: its name, and the statements that it begins with. */
export function BuildPet(props: BuildPetProps) {
  const { desk, transcriptId, participant, statements, choice = 'open', created, cancel } = props
  const [name, setName] = useState('')
  // The initial links are read on the first render only; a later change of that prop doesn't reset
  // the choice.
  const [expected, setExpected] = useState<ExpectedLinks>(props.initial ?? {})
  const { error, attempt, isBusy: isCreating } = useAttempt()
  const isRestoring = useDesk(desk, (state) => state.isRestoring)
  const isBusy = isCreating || isRestoring
  // A statement that already has a theme is offered only while it is chosen, as when it came in
  // with initial. Once unticked, it leaves the list. The test is for the key, since the value may
  // be undefined for a statement without a theme.
  const isOffered = ({ key, pet }: CaseStatement) => !pet || key in expected
  const offered = statements.filter(isOffered)
  const count = Object.keys(expected).length
  const chosen = offered.filter(({ key }) => key in expected)
  // A chosen key that no current statement has makes the counts differ: with a, b and c expected
  // but only a and b left, 2 < 3 blocks the form.
  const isMissing = chosen.length < count
  // Counts by the theme a statement has now, not by the one remembered in expected.
  const moving = chosen.filter(({ pet }) => pet).length

  async function submit(event: FormEvent) {
    event.preventDefault()
    // The name is checked here as well because the input's required attribute accepts a name of
    // mere spaces.
    if (isBusy || isMissing || !name.trim()) return
    await attempt(async () => {
      // Sends the themes as they were seen when the statements were chosen, which may differ from
      // the current ones.
      const pet = await createPet(desk, transcriptId, name.trim(), expected)
      // Without a returned theme the form stays open with its name and choice intact.
      if (pet) created(pet, expected)
    })
  }
  // Shown only when the choice is open; the folded and fixed forms leave it out.
  const hint =
    offered.length > 0
      ? 'Choose statements to bring together, or name a personal theme and add them later.'
      : 'Name this personal theme. You can add experiential statements when you are ready.'
  const id = useId()
  // The disabled fieldset locks all the controls inside it while busy, Cancel included, so the
  // choice can't change under a running save.
  return (
    <form
      data-stills-maps=""
      aria-label="Build a personal theme"
      className={styles.form}
      onSubmit={submit}
    >
      <fieldset disabled={isBusy}>
        <header className={styles.head}>
          <div>
            <p className={styles.kind}>Personal experiential theme</p>
            <h3>New personal theme{participant && ` for ${participant}`}</h3>
          </div>
          <button
            type="button"
            aria-label="Cancel new personal theme"
            className={buttons.quiet}
            onClick={cancel}
          >
            Cancel
          </button>
        </header>
        <label htmlFor={id} className={fields.label}>
          Theme name
        </label>
        <input
          // biome-ignore lint/a11y/noAutofocus: the form was asked for, to write a name.
          autoFocus
          required
          id={id}
          className={fields.field}
          placeholder="Name the connection you see"
          autoComplete="off"
          value={name}
          onChange={({ target }) => setName(target.value)}
        />
        {choice === 'open' && <p className={styles.hint}>{hint}</p>}
        {choice !== 'fixed' && offered.length > 0 && (
          <Foldable
            title={
              count > 0 ? `Review ${countOf(count, 'selected statement')}` : 'Choose statements'
            }
            isFolded={choice === 'folded'}
          >
            <Choices statements={offered} expected={expected} onChange={setExpected} />
          </Foldable>
        )}
        {moving > 0 && (
          <p className={styles.hint}>
            {moving === 1
              ? 'The statement linked above will move from its current personal theme.'
              : `${moving} statements will move from their current personal themes.`}
          </p>
        )}
        <Failure
          error={
            isMissing
              ? 'A selected statement is no longer available. Cancel and review the current statements.'
              : error
          }
        />
        <footer className={styles.foot}>
          <span>
            {count > 0 ? `${countOf(count, 'statement')} selected` : 'No statements selected yet'}
          </span>
          <button type="submit" className={buttons.primary} disabled={!name.trim() || isMissing}>
            {isBusy ? 'Creating…' : 'Create personal theme'}
          </button>
        </footer>
      </fieldset>
    </form>
  )
}

/**
 * Unfolded, the children stand without a wrapper and the title isn't shown.
 */
const Foldable = (props: { title: string; isFolded: boolean; children: ReactNode }) =>
  props.isFolded ? <Fold title={props.title}>{props.children}</Fold> : props.children

interface ChoicesProps {
  statements: readonly CaseStatement[]
  expected: ExpectedLinks
  onChange: (expected: ExpectedLinks) => void
}

function Choices({ statements, expected, onChange }: ChoicesProps) {
  function choose({ key, pet }: CaseStatement, isChosen: boolean) {
    // Builds a copy without the key, leaving the map in the parent's state untouched.
    const { [key]: _, ...others } = expected
    // Ticking records the theme shown at that moment. Ticking s1 without a theme gives { s1:
    // undefined }, which still counts as chosen because lookups use "in".
    onChange(isChosen ? { ...others, [key]: pet } : others)
  }
  return (
    <fieldset aria-label="Statements for the new personal theme" className={styles.choices}>
      {statements.map((statement) => (
        <label key={statement.key}>
          <input
            type="checkbox"
            checked={statement.key in expected}
            onChange={({ target }) => choose(statement, target.checked)}
          />
          <span>
            {statement.text}
            {statement.pet && <small>Moves from {statement.pet}</small>}
          </span>
        </label>
      ))}
    </fieldset>
  )
}
