import { type KeyboardEvent, useEffect, useEffectEvent, useId, useRef, useState } from 'react'
import { INTERVIEWER_NAME_MAX } from '../../shared/shortLabels'
import { api } from '../frame/api'
import fields from '../frame/controls/fields.module.css'
import { friendlyError } from '../frame/errorWords'
import styles from './AppearCard.module.css'
import { type AvatarChoice, AvatarChoices } from './AvatarChoices'
import { interviewerOf, keepInterviewer, keepProfile } from './interviewerProfile'
import { useInterviewers } from './useInterviewers'

type Mode = 'me' | 'other'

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

const NAME_FIRST = 'Write their name first; their token is kept with it.'

type AppearCardProps = {
  /** With a study, someone else can have interviewed it. */
  projectId?: string
}

/** Who asked the questions: their name and token. */
export const AppearCard = ({ projectId }: AppearCardProps) => (
  <InterviewerCard key={projectId} projectId={projectId} />
)

function InterviewerCard({ projectId }: AppearCardProps) {
  const [mode, setMode] = useState<Mode>('me')
  const [names, setNames] = useState({ me: '', other: '' })
  const [error, setError] = useState('')
  const isTyping = useRef(false)
  const tokens = useRef<HTMLDivElement>(null)
  const id = useId()
  const words = WORDS[mode]

  const showFailure = (failure: unknown) => setError(friendlyError(failure))
  const stored = useInterviewers(projectId, {
    onLoad({ me, them }) {
      setNames({ me: me.name, other: them?.name ?? '' })
      if (them) setMode('other')
    },
    onFailure: showFailure,
  })

  async function keep(work: Promise<void>) {
    setError('')
    await work.catch(showFailure)
  }

  function keepName() {
    isTyping.current = false
    if (!stored) return
    const { me, them } = stored
    const name = names[mode].trim()
    if (mode === 'me' && name !== me.name) keep(keepProfile({ ...me, name }))
    if (mode === 'other' && projectId && name && name !== them?.name) {
      keep(keepInterviewer(projectId, { name, avatarId: them?.avatarId ?? null }))
    }
  }

  // Escape or a press outside can close the card before the field is left.
  const keepTyped = useEffectEvent(() => isTyping.current && keepName())
  useEffect(() => () => void keepTyped(), [])

  async function keepToken(avatarId: AvatarChoice) {
    const name = names[mode].trim()
    if (mode === 'me') await keep(keepProfile({ name, avatarId }))
    else if (!name) setError(NAME_FIRST)
    else if (projectId) await keep(keepInterviewer(projectId, { name, avatarId }))
  }

  /** The card may have closed since, so only the token changes in what is stored by now. */
  async function keepMade(avatarId: string) {
    if (mode === 'me') return keepProfile({ ...(await api.profile.get()), avatarId })
    const them = projectId && (await interviewerOf(projectId))
    if (!them) throw new Error(NAME_FIRST)
    await keepInterviewer(projectId, { ...them, avatarId })
  }

  /** Gives the study back to the researcher. */
  async function clearThem(study: string) {
    await keepInterviewer(study, null)
    setNames((now) => ({ ...now, other: '' }))
  }

  function chooseMe() {
    setMode('me')
    // A name that was just typed may still be on its way.
    if (projectId && (stored?.them || names.other.trim())) keep(clearThem(projectId))
  }

  function pressEnter(press: KeyboardEvent) {
    if (press.key !== 'Enter') return
    press.preventDefault()
    tokens.current?.querySelector('button')?.focus()
  }

  return (
    <fieldset className={styles.card} disabled={!stored}>
      {projectId && (
        <fieldset className={styles.who}>
          <legend>Who asked the questions in this study</legend>
          <label>
            <input type="radio" name={id} checked={mode === 'me'} onChange={chooseMe} />I did
          </label>
          <label>
            <input
              type="radio"
              name={id}
              checked={mode === 'other'}
              onChange={() => setMode('other')}
            />
            Someone else interviewed it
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
          value={names[mode]}
          onChange={({ target }) => {
            isTyping.current = true
            setNames({ ...names, [mode]: target.value })
          }}
          onBlur={keepName}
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
            current={mode === 'me' ? stored?.me.avatarId : stored?.them?.avatarId}
            onChosen={() => undefined}
            onPick={keepToken}
            onMake={keepMade}
          />
        </div>
      </div>
      {error && (
        <p role="alert" className={styles.error}>
          {error}
        </p>
      )}
      <p className={fields.hint}>{words.kept}</p>
    </fieldset>
  )
}
