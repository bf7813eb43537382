import { type KeyboardEvent, useId, useRef, useState } from 'react'
import type { MadeToken } from '../../shared/avatarTokens'
import { madeTokenId } from '../../shared/avatarTokens'
import buttons from '../frame/controls/buttons.module.css'
import { prefersReducedMotion } from '../frame/motion'
import { avatarLabel } from './avatarLabel'
import { MakerStudio } from './MakerStudio'
import { changeParts, type MakerState, undoChange } from './makerHistory'
import type { TokenMakerRequest } from './openTokenMaker'
import { ParticipantAvatar } from './ParticipantAvatar'
import { pick } from './pick'
import { STANDARD_TOKENS } from './standardTokens'
import { surpriseParts } from './surpriseParts'
import styles from './TokenMakerPanel.module.css'
import { tokenParts } from './tokenParts'
import { useMovablePanel } from './useMovablePanel'

type TokenMakerPanelProps = { request: TokenMakerRequest; close: () => void }

function firstState(start: TokenMakerRequest['start']): MakerState {
  const parts = tokenParts(start) ?? tokenParts(pick(STANDARD_TOKENS))
  if (!parts) throw new Error('A standard token has no parts.')
  return { parts, history: [] }
}

/** A small window over the page in which a token is put together. The page stays usable. */
export function TokenMakerPanel({ request, close }: TokenMakerPanelProps) {
  const [state, setState] = useState(() => firstState(request.start))
  const panel = useRef<HTMLDivElement>(null)
  const titleId = useId()
  const { place, drag, pressArrow } = useMovablePanel(panel)
  const picture = useRef<HTMLDivElement>(null)
  const token = madeTokenId(state.parts)

  function change(values: Partial<MadeToken>) {
    setState((now) => changeParts(now, values))
    hop(picture.current)
  }

  function pressKey(press: KeyboardEvent) {
    if (press.key !== 'Escape') return
    press.preventDefault()
    press.stopPropagation()
    close()
  }

  return (
    <div
      ref={panel}
      role="dialog"
      aria-labelledby={titleId}
      className={styles.panel}
      style={place ? { left: place.x, top: place.y } : { visibility: 'hidden' }}
      onKeyDown={pressKey}
    >
      <header
        className={styles.bar}
        onPointerDown={(press) => {
          const button = (press.target as Element).closest('button')
          if (!button || button.dataset.move !== undefined) drag(press)
        }}
      >
        <button
          type="button"
          data-move=""
          className={styles.move}
          aria-label="Move the maker: arrow keys"
          title="Move the maker: arrow keys"
          onKeyDown={pressArrow}
        >
          <Grip />
        </button>
        <h3 id={titleId} className={styles.title}>
          Make your own
        </h3>
        <button
          type="button"
          className={buttons.icon}
          aria-label="Close without keeping"
          title="Close without keeping"
          onClick={close}
        >
          ×
        </button>
      </header>
      <div className={styles.body}>
        <div className={styles.stage}>
          <div ref={picture} className={styles.picture}>
            <ParticipantAvatar name="" avatarId={token} size={146} eyes="anywhere" />
          </div>
          <p aria-live="polite" className={styles.label}>
            {avatarLabel(token)}
          </p>
          <div className={styles.actions}>
            <button
              type="button"
              className={buttons.button}
              onClick={() => change(surpriseParts())}
            >
              Surprise me
            </button>
            <button
              type="button"
              className={buttons.quiet}
              disabled={state.history.length === 0}
              onClick={() => setState(undoChange)}
            >
              Undo
            </button>
          </div>
          <p className={styles.aside}>
            A token to tell interviews apart. It needn’t look like anyone.
          </p>
        </div>
        <MakerStudio maker={{ parts: state.parts, change }} isShown={place !== undefined} />
      </div>
      <Footer token={token} onUse={request.onUse} close={close} />
    </div>
  )
}

/** Six dots to hold on to. */
const Grip = () => (
  <svg aria-hidden="true" width="10" height="16" viewBox="0 0 10 16" fill="currentColor">
    {[2, 8].flatMap((x) =>
      [2, 8, 14].map((y) => <circle key={`${x} ${y}`} cx={x} cy={y} r="1.5" />),
    )}
  </svg>
)

/** A short hop of the token that has just changed. */
function hop(picture: HTMLElement | null): void {
  if (!picture || prefersReducedMotion()) return
  for (const running of picture.getAnimations()) running.cancel()
  const up = { transform: 'translateY(-4px) scale(1.02)' }
  picture.animate([{ transform: 'none' }, up, { transform: 'none' }], {
    duration: 170,
    easing: 'ease-out',
  })
}

type FooterProps = TokenMakerRequest & { token: string; close: () => void }

function Footer({ token, onUse, close }: Omit<FooterProps, 'start'>) {
  const [isSaving, setSaving] = useState(false)
  const [error, setError] = useState('')

  async function keep() {
    setSaving(true)
    setError('')
    try {
      await onUse(token)
      close()
    } catch (failure) {
      const message = failure instanceof Error ? failure.message : ''
      setError(message || 'That token could not be kept.')
    }
    setSaving(false)
  }

  return (
    <footer className={styles.footer}>
      {error && (
        <p role="alert" className={styles.error}>
          {error}
        </p>
      )}
      <button type="button" className={buttons.primary} disabled={isSaving} onClick={keep}>
        {isSaving ? 'Keeping…' : 'Use this token'}
      </button>
      <button type="button" className={buttons.quiet} onClick={close}>
        Cancel
      </button>
    </footer>
  )
}
