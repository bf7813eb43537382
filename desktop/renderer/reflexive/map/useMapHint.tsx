/*
 * Gives the map its caption and the means to change it. A message passed to say comes first and
 * goes after a while; without one, the hint on sorting codes is shown until it is dismissed, which
 * is kept under a storage key.
 */
import { useCallback, useEffect, useState } from 'react'
import buttons from '../../frame/controls/buttons.module.css'
import { useKept } from '../../frame/useKept'

/** Milliseconds that a message stays. */
const SHOWN_FOR = 3200

/** What the map says below itself: what just happened, or how codes are sorted, until somebody knows. */
export function useMapHint() {
  const [isKnown, setKnown] = useKept(
    'kw-rta-map-hint',
    (kept) => kept === 'seen',
    (isKnown) => (isKnown ? 'seen' : ''),
  )
  // Wrapped in an object so that saying the same text twice is still a change, which starts the
  // time afresh.
  const [message, setMessage] = useState<{ text: string }>()
  useEffect(() => {
    const timer = message && setTimeout(() => setMessage(undefined), SHOWN_FOR)
    // Runs before the next message's timer is set and on unmounting, so an old timer can't cut a
    // newer message short.
    return () => clearTimeout(timer)
  }, [message])
  const dismiss = useCallback(() => setKnown(true), [setKnown])
  return {
    say: useCallback((text: string) => setMessage({ text }), []),
    dismiss,
    caption: message ? (
      <p role="status">{message.text}</p>
    ) : (
      !isKnown && (
        <p>
          Drag a code into a theme to add it; between themes it moves, and ⌥ keeps it in both.
          Right-click anything for its actions.{' '}
          <button type="button" className={buttons.quiet} onClick={dismiss}>
            Got it
          </button>
        </p>
      )
    ),
  }
}
