/*
 * Offers tokens, cats, initials and a maker, and keeps what is chosen. A click goes through
 * choose, which waits for the keeping, then tells onChosen, or shows the error here. A token from
 * the maker takes its own path, because the maker may still be open when these choices are gone.
 * The parent holds the current choice and passes it back in.
 */
import { useId, useState } from 'react'
import { isAvatarToken } from '../../shared/avatars/avatarTokens'
import { api } from '../frame/api'
import buttons from '../frame/controls/buttons.module.css'
import { Failure } from '../frame/controls/Failure'
import { friendlyError } from '../frame/errorWords'
import { pick } from '../frame/pick'
import styles from './AvatarChoices.module.css'
import { avatarLabel } from './avatarLabel'
import { openTokenMaker } from './openTokenMaker'
import { ParticipantAvatar } from './ParticipantAvatar'
import { CAT_TOKENS, STANDARD_TOKENS } from './standardTokens'

/** A token, or null for initials. */
export type AvatarChoice = string | null

type AvatarChoicesProps = {
  /** The interview whose participant gets the token, when nothing else keeps it. */
  transcriptId?: string
  /**
   * Marks the pressed button, and is where the maker starts from.
   */
  current?: AvatarChoice
  /** Hears of a choice once it is kept. */
  onChosen: (choice: AvatarChoice) => void
  /** Keeps a choice in another place. */
  onPick?: (choice: AvatarChoice) => Promise<void>
  /** Keeps a token from the maker, which may outlive these choices and shows why it failed. */
  onMake?: (token: string) => Promise<void>
  /**
   * Draws the tokens at 36 instead of 44, in a style of their own.
   */
  compact?: boolean
}

/** Everything a person can be drawn as. */
export function AvatarChoices(props: AvatarChoicesProps) {
  const { transcriptId, current, onChosen, compact = false } = props
  const [error, setError] = useState('')
  const catsId = useId()
  // A valid token from neither list was made by hand and gets an extra button in front. Null and
  // undefined are no tokens, so initials add none.
  const isOwn = isAvatarToken(current) && ![...STANDARD_TOKENS, ...CAT_TOKENS].includes(current)

  // onPick goes before transcriptId. With neither, nothing is kept here, and onChosen alone hears
  // of the choice.
  async function keep(choice: AvatarChoice) {
    if (props.onPick) await props.onPick(choice)
    else if (transcriptId) await api.transcript.setAvatar(transcriptId, choice)
  }

  // An earlier error is cleared first. If keeping fails, onChosen isn't called, so the parent
  // doesn't take up a choice that was not kept.
  async function choose(choice: AvatarChoice) {
    setError('')
    try {
      await keep(choice)
      onChosen(choice)
    } catch (failure) {
      setError(friendlyError(failure))
    }
  }

  const makeOwn = () =>
    openTokenMaker({
      start: current,
      // A failure isn't caught here but goes back to the maker, which can show it even after these
      // choices have closed. Without onMake the token is kept like a clicked one.
      async onUse(token) {
        await (props.onMake ?? keep)(token)
        onChosen(token)
      },
    })

  const tokenButton = (token: string) => (
    <button
      key={token}
      type="button"
      className={styles.token}
      aria-label={
        token === current && isOwn ? `Your own: ${avatarLabel(token)}` : avatarLabel(token)
      }
      aria-pressed={token === current}
      title={avatarLabel(token)}
      onClick={() => choose(token)}
    >
      <ParticipantAvatar name="" avatarId={token} size={compact ? 36 : 44} eyes="off" />
    </button>
  )

  // "Use initials" chooses null, and "Pick one for me" draws from the standard tokens, so it
  // doesn't give a cat.
  return (
    <div className={compact ? styles.compact : styles.choices}>
      <div className={styles.tokens}>
        {(isOwn ? [current, ...STANDARD_TOKENS] : STANDARD_TOKENS).map(tokenButton)}
      </div>
      {/* biome-ignore lint/a11y/useSemanticElements: a fieldset is for fields. */}
      <div role="group" aria-labelledby={catsId} className={styles.cats}>
        <h4 id={catsId} className={styles.name}>
          Or a cat
        </h4>
        {CAT_TOKENS.map(tokenButton)}
      </div>
      <Failure error={error} />
      <div className={styles.actions}>
        <button type="button" className={buttons.quiet} onClick={() => choose(null)}>
          Use initials
        </button>
        <button
          type="button"
          className={buttons.quiet}
          onClick={() => choose(pick(STANDARD_TOKENS))}
        >
          Pick one for me
        </button>
        <button type="button" className={buttons.quiet} onClick={makeOwn}>
          Make your own…
        </button>
      </div>
    </div>
  )
}
