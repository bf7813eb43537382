/*
 * Writes each mode into a reader's preferences and reads it back, with an unrelated preference
 * alongside that has to survive.
 */
import { expect, test } from 'vitest'
import { LISTEN_MODES, listenMode, withListenMode } from './listenModes'

test('each listening mode is found again in the preferences that keep it', () => {
  const preferences = { followVoice: false, quietListening: true, colours: 'theme' }
  expect(listenMode(preferences)).toBe('quiet')
  for (const mode of LISTEN_MODES) {
    const changed = withListenMode(preferences, mode)
    expect([listenMode(changed), changed.colours]).toEqual([mode, 'theme'])
  }
  // Quiet turns following on too, though it was off before.
  expect(withListenMode(preferences, 'quiet').followVoice).toBe(true)
})
