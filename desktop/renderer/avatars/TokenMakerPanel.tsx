/*
 * Holds the parts of a token with their history, and lets the stage, the studio and the footer
 * work on them. Choices and surprises go through `change`; the new parts are then written out as
 * the string that the stage shows and the footer passes to `onUse`. Escape, × and Cancel only call
 * `close`, so the changes go with the panel. Until `useMovablePanel` gives a place, the panel is
 * laid out but hidden, and the studio waits for that place before it takes the focus.
 */
import { type KeyboardEvent, type PointerEvent, useId, useRef, useState } from 'react'
import { type MadeToken, madeTokenId } from '../../shared/avatars/avatarTokens'
import buttons from '../frame/controls/buttons.module.css'
import { Failure } from '../frame/controls/Failure'
import { pick } from '../frame/pick'
import { useAttempt } from '../frame/saving/useAttempt'
import { hop, MakerStage } from './MakerStage'
import { MakerStudio } from './MakerStudio'
import { changeParts, type MakerState, undoChange } from './makerHistory'
import type { TokenMakerRequest } from './openTokenMaker'
import { STANDARD_TOKENS } from './standardTokens'
import { surpriseParts } from './surpriseParts'
import styles from './TokenMakerPanel.module.css'
import { tokenParts } from './tokenParts'
import { useMovablePanel } from './useMovablePanel'

type TokenMakerPanelProps = { request: TokenMakerRequest; close: () => void }

/**
 * A start that yields no parts gives way to one picked from the standard tokens. The history
 * begins empty, so undoing can't go back beyond the start.
 */
function firstState(start: TokenMakerRequest['start']): MakerState {
  const parts = tokenParts(start) ?? tokenParts(pick(STANDARD_TOKENS))
  if (!parts) throw new Error('A standard token has no parts.')
  return { parts, history: [] }
}

/** A small window over the page in which a token is put together. The page stays usable. */
export function TokenMakerPanel({ request, close }: TokenMakerPanelProps) {
  // The start is read on the first render only. Another request needs a new `key`, as the host
  // gives it, or the old token would stay.
  const [state, setState] = useState(() => firstState(request.start))
  const panel = useRef<HTMLDivElement>(null)
  const picture = useRef<HTMLDivElement>(null)
  const titleId = useId()
  const { place, drag, pressArrow } = useMovablePanel(panel)
  const token = madeTokenId(state.parts)

  function change(values: Partial<MadeToken>) {
    const next = changeParts(state, values)
    // The same object back means that the change was not taken, so there is no new state and no
    // hop.
    if (next === state) return
    setState(next)
    hop(picture.current)
  }

  function pressKey(press: KeyboardEvent) {
    if (press.key !== 'Escape') return
    press.preventDefault()
    // Keys pressed on any control in the panel bubble up to here. They stop here, so that one
    // Escape doesn't also close something further out.
    press.stopPropagation()
    close()
  }

  return (
    <div
      ref={panel}
      role="dialog"
      aria-labelledby={titleId}
      tabIndex={-1}
      className={styles.panel}
      style={place ? { left: place.x, top: place.y } : { visibility: 'hidden' }}
      onKeyDown={pressKey}
    >
      <TitleBar titleId={titleId} drag={drag} pressArrow={pressArrow} close={close} />
      <div className={styles.body}>
        <MakerStage
          token={token}
          picture={picture}
          onSurprise={() => change(surpriseParts())}
          onUndo={state.history.length > 0 ? () => setState(undoChange) : undefined}
        />
        <MakerStudio maker={{ parts: state.parts, change }} isShown={place !== undefined} />
      </div>
      <Footer token={token} onUse={request.onUse} close={close} />
    </div>
  )
}

type TitleBarProps = {
  titleId: string
  drag: (press: PointerEvent<HTMLElement>) => void
  pressArrow: (press: KeyboardEvent) => void
  close: () => void
}

/**
 * A press anywhere on the bar starts a drag, and one on the handle bubbles up to do the same. The
 * × stops its own press from getting that far, so that closing never begins a drag.
 */
const TitleBar = ({ titleId, drag, pressArrow, close }: TitleBarProps) => (
  <header className={styles.bar} onPointerDown={drag}>
    <button
      type="button"
      className={styles.move}
      aria-label="Move the maker: arrow keys"
      title="Move the maker: arrow keys"
      onKeyDown={pressArrow}
    >
      <svg aria-hidden="true" width="10" height="16" viewBox="0 0 10 16">
        <path d="M2 2h0M2 8h0M2 14h0M8 2h0M8 8h0M8 14h0" />
      </svg>
    </button>
    <h3 id={titleId} className={styles.title}>
      Make your own
    </h3>
    <button
      type="button"
      className={buttons.icon}
      aria-label="Close without keeping"
      title="Close without keeping"
      onPointerDown={(press) => press.stopPropagation()}
      onClick={close}
    >
      ×
    </button>
  </header>
)

type FooterProps = Pick<TokenMakerRequest, 'onUse'> & { token: string; close: () => void }

function Footer({ token, onUse, close }: FooterProps) {
  const { isBusy, error, attempt } = useAttempt()
  const keep = () =>
    attempt(async () => {
      // The panel closes only once this has resolved. If it rejects, `close` is skipped and the
      // maker stays open with the error shown, ready for another try.
      await onUse(token)
      close()
    })

  return (
    <footer className={styles.footer}>
      <Failure error={error} />
      <button type="button" className={buttons.primary} aria-disabled={isBusy} onClick={keep}>
        {isBusy ? 'Keeping…' : 'Use this token'}
      </button>
      <button type="button" className={buttons.quiet} onClick={close}>
        Cancel
      </button>
    </footer>
  )
}
