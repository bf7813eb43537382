/*
 * Shows a name and a token for whoever asked the questions, and passes each change on to
 * useAppearCard, which holds the state. The mode it answers picks the wording. With a study, two
 * radio buttons switch between the researcher and someone else; without one they are left out.
 */
import { type KeyboardEvent, useId, useRef } from 'react'
import { INTERVIEWER_NAME_MAX } from '../../shared/plain/shortLabels'
import { Failure } from '../frame/controls/Failure'
import fields from '../frame/controls/fields.module.css'
import styles from './AppearCard.module.css'
import { AvatarChoices } from './AvatarChoices'
import { type Mode, useAppearCard } from './useAppearCard'

/**
 * The type asks for all four texts in each mode, so a new mode doesn't compile until it has its
 * words here.
 */
const WORDS: Record<Mode, Record<'name' | 'placeholder' | 'token' | 'kept', string>> = {
  me: {
    name: 'Your name',
    placeholder: 'A first name is enough',
    token: 'Your token',
    kept: 'Kept on this Mac, never in a study or an export.',
  },
  other: {
    name: 'Their name',
    placeholder: 'Their first name',
    token: 'Their token',
    kept: 'Kept with this study.',
  },
}

type AppearCardProps = {
  /** With a study, someone else can have interviewed it. */
  projectId?: string
}

/** Who asked the questions: their name and token. */
export const AppearCard = ({ projectId }: AppearCardProps) => (
  <InterviewerCard key={projectId} projectId={projectId} />
)

/**
 * The key above mounts this anew for another study, so the state of one card, such as a half-typed
 * name, isn't carried over to the next.
 */
function InterviewerCard({ projectId }: AppearCardProps) {
  const card = useAppearCard(projectId)
  const tokens = useRef<HTMLDivElement>(null)
  // Names the radio group and ties the labels to their fields, so two cards on one page don't get
  // mixed up.
  const id = useId()
  const words = WORDS[card.mode]

  // Keeps the name by moving the focus to the first token, as the field's blur calls keepName.
  // Without preventDefault the same key press could go on to click the button that has just been
  // focused.
  function pressEnter(press: KeyboardEvent) {
    if (press.key !== 'Enter') return
    press.preventDefault()
    tokens.current?.querySelector('button')?.focus()
  }

  // A disabled outer fieldset disables the controls inside it too, so nothing can be changed
  // before the card is ready. The choices keep their tokens through keepToken and keepMade, which
  // leaves onChosen nothing to do here.
  return (
    <fieldset className={styles.card} disabled={!card.isReady}>
      {projectId && (
        <fieldset className={styles.who}>
          <legend>Who asked the questions in this study</legend>
          <label>
            <input type="radio" name={id} checked={card.mode === 'me'} onChange={card.chooseMe} />
            <span>I did</span>
          </label>
          <label>
            <input
              type="radio"
              name={id}
              checked={card.mode === 'other'}
              onChange={card.chooseOther}
            />
            <span>Someone else interviewed it</span>
          </label>
        </fieldset>
      )}
      <div className={fields.group}>
        <label htmlFor={`${id}-name`} className={fields.label}>
          {words.name}
        </label>
        <input
          id={`${id}-name`}
          className={fields.field}
          maxLength={INTERVIEWER_NAME_MAX}
          autoComplete="off"
          placeholder={words.placeholder}
          value={card.name}
          onChange={({ target }) => card.typeName(target.value)}
          onBlur={card.keepName}
          onKeyDown={pressEnter}
        />
      </div>
      <div className={fields.group}>
        <span id={`${id}-token`} className={fields.label}>
          {words.token}
        </span>
        {/* biome-ignore lint/a11y/useSemanticElements: a fieldset is for fields. */}
        <div ref={tokens} role="group" aria-labelledby={`${id}-token`}>
          <AvatarChoices
            compact
            current={card.token}
            onChosen={() => undefined}
            onPick={card.keepToken}
            onMake={card.keepMade}
          />
        </div>
      </div>
      <Failure error={card.error} />
      <p className={fields.hint}>{words.kept}</p>
    </fieldset>
  )
}
