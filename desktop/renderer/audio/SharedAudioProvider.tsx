import { type ReactNode, useCallback, useEffect, useMemo, useRef, useState } from 'react'
import { useLocation } from 'react-router'
import { createAudioSession } from './AudioSession'
import { type AudioOwner, SharedAudioContext } from './useSharedAudio'

/** Milliseconds without anyone who listens, as between two screens, before playback pauses. */
const BETWEEN_OWNERS = 80

/** Owns the page's one audio element, for as long as the page is open. */
export function SharedAudioProvider({ children }: { children: ReactNode }) {
  const [session] = useState(() => createAudioSession(new Audio()))
  const [owners, setOwners] = useState<readonly AudioOwner[]>([])
  const host = useRef<HTMLDivElement>(null)

  useEffect(() => {
    const { audio } = session
    audio.preload = 'metadata'
    audio.dataset.sharedResearchAudio = 'true'
    host.current?.append(audio)
    return () => {
      session.pause()
      audio.remove()
    }
  }, [session])

  const projectId = /^\/projects\/([^/]*)/.exec(useLocation().pathname)?.[1]
  // On the way out, and so before a player of the next project begins.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the recording belongs to the project.
  useEffect(() => () => session.pause(), [session, projectId])

  /** Known at once, where `owners` waits for the next render. */
  const latest = useRef(owners)
  const register = useCallback((owner: AudioOwner) => {
    const change = (next: readonly AudioOwner[]) => {
      latest.current = next
      setOwners(next)
    }
    const others = () => latest.current.filter(({ id }) => id !== owner.id)
    change([...others(), owner])
    return () => change(others())
  }, [])
  useEffect(() => {
    if (owners.length > 0) return
    const timer = setTimeout(() => latest.current.length || session.pause(), BETWEEN_OWNERS)
    return () => clearTimeout(timer)
  }, [session, owners])

  const shared = useMemo(() => ({ session, owners, register }), [session, owners, register])
  return (
    <SharedAudioContext value={shared}>
      <div ref={host} hidden aria-hidden="true" />
      {children}
    </SharedAudioContext>
  )
}
