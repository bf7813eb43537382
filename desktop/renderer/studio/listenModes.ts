/** What the page does while the recording plays, in their order on screen. */
export const LISTEN_MODES = ['plain', 'follow', 'quiet'] as const

/**
 * Taken from the list, so a mode added there must also get a name and a sentence below before the
 * types agree.
 */
export type ListenMode = (typeof LISTEN_MODES)[number]

export const LISTEN_NAMES: Record<ListenMode, string> = {
  plain: 'Plain',
  follow: 'Follow',
  quiet: 'Quiet',
}

export const LISTEN_WORDS: Record<ListenMode, string> = {
  plain: 'The page stays as it is while the recording plays.',
  follow: 'The words firm as they are spoken.',
  quiet: 'Only what is being said stays in view.',
}

export const NO_RECORDING = 'No recording for this interview.'

/** How a reader's preferences keep the mode. */
export interface ListenPreferences {
  followVoice: boolean
  quietListening: boolean
}

export function listenMode({ followVoice, quietListening }: ListenPreferences): ListenMode {
  // Asked first, because quiet listening wins whatever `followVoice` says.
  if (quietListening) return 'quiet'
  return followVoice ? 'follow' : 'plain'
}

/**
 * Sets both flags each time, so nothing of the former mode remains: plain gives false and false,
 * follow true and false, quiet true and true. Other preferences are copied along.
 */
export const withListenMode = <Preferences extends ListenPreferences>(
  preferences: Preferences,
  mode: ListenMode,
): Preferences => ({
  ...preferences,
  followVoice: mode !== 'plain',
  quietListening: mode === 'quiet',
})
