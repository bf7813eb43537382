import { createContext, useContext, useSyncExternalStore } from 'react'
import type { AudioSession, AudioSnapshot } from './AudioSession'

/** Something on screen that uses the shared audio. */
export interface AudioOwner {
  id: string
  /** Empty for a screen that wants silence: every player stands back while it is shown. */
  src: string
  /** Only shows what plays, and keeps no other player back. */
  passive: boolean
}

export interface SharedAudio {
  session: AudioSession
  /** The newest last. */
  owners: readonly AudioOwner[]
  /** Puts an owner last, in place of an earlier one with its id; the answer takes it away again. */
  register: (owner: AudioOwner) => () => void
}

export const SharedAudioContext = createContext<SharedAudio | undefined>(undefined)

export function useSharedAudio(): SharedAudio {
  const shared = useContext(SharedAudioContext)
  if (!shared) throw new Error('Research playback needs SharedAudioProvider.')
  return shared
}

/** What plays now. Renders anew several times a second while something does. */
export function useAudioSnapshot(): AudioSnapshot {
  const { session } = useSharedAudio()
  return useSyncExternalStore(session.subscribe, session.getSnapshot)
}

/** The recording that can be heard; empty in silence. Renders anew only when that changes. */
export function usePlayingSource(): string {
  const { session } = useSharedAudio()
  return useSyncExternalStore(session.subscribe, () => {
    const { playing, src } = session.getSnapshot()
    return playing ? src : ''
  })
}

/** The one that has the audio; every other player stands back. */
export const ownerInFront = (owners: readonly AudioOwner[]): AudioOwner | undefined =>
  owners.findLast(({ passive }) => !passive)
