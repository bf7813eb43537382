import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { api } from '../frame/api'
import { friendlyError } from '../frame/errorWords'
import { useSlowRequest } from '../frame/useSlowRequest'
import type { AvatarChoice } from './AvatarChoices'
import { interviewerOf, keepInterviewer, keepProfile } from './interviewerProfile'
import { useInterviewers } from './useInterviewers'

/** Who is shown: the researcher, or someone else who interviewed the study. */
export type Mode = 'me' | 'other'

const NAME_FIRST = 'Write their name first; their token is kept with it.'

/** The drafts of the appear card, and how each choice on it is kept. */
export function useAppearCard(projectId?: string) {
  const [mode, setMode] = useState<Mode>('me')
  const [names, setNames] = useState({ me: '', other: '' })
  const [error, setError] = useState('')
  const isTyping = useRef(false)

  const { ask } = useSlowRequest(({ failure }) => setError(failure))
  const stored = useInterviewers(projectId, {
    onLoad({ me, them }) {
      setNames({ me: me.name, other: them?.name ?? '' })
      if (them) setMode('other')
    },
    onFailure: (failure) => setError(friendlyError(failure)),
  })

  async function keep(work: Promise<void>) {
    setError('')
    await ask(work, 'Who asked the questions could not be saved.')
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

  return {
    isReady: stored !== undefined,
    mode,
    name: names[mode],
    token: mode === 'me' ? stored?.me.avatarId : stored?.them?.avatarId,
    error,
    chooseMe,
    chooseOther: () => setMode('other'),
    typeName(name: string) {
      isTyping.current = true
      setNames({ ...names, [mode]: name })
    },
    keepName,
    keepToken,
    keepMade,
  }
}
