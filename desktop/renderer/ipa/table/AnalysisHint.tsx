import { type RefObject, useEffect, useEffectEvent, useId, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import type { BesideOptions } from '../../frame/dialogs/placeBeside'
import { useTopLayer } from '../../frame/dialogs/useTopLayer'
import { useOutsidePress } from '../../frame/menus/useOutsidePress'
import styles from './AnalysisHint.module.css'

const GUIDANCE = {
  descriptive: {
    title: 'Descriptive notes',
    intro: 'Stay close to what the participant describes and what matters to them.',
    prompts: [
      'What experiences, relationships or events stand out?',
      'What seems important in their account?',
    ],
  },
  linguistic: {
    title: 'Linguistic notes',
    intro: 'Notice how the experience is expressed through language and delivery.',
    prompts: [
      'What do repetition, metaphors or word choices suggest?',
      'What do you hear in pauses, laughter or changes of tone?',
    ],
  },
  conceptual: {
    title: 'Conceptual notes',
    intro: 'Explore possible meanings while keeping your interpretation grounded in the account.',
    prompts: [
      'What might this experience mean for this person?',
      'What supports your reading, and what could challenge it?',
    ],
  },
  experiential: {
    title: 'Experiential statements',
    intro:
      'Bring the passage and your notes together in a concise statement of experiential meaning.',
    prompts: [
      'What is the person living through here?',
      'How can you express its significance while staying close to this case?',
    ],
  },
}

/** Milliseconds. */
const OPEN_AFTER = 220
const CLOSE_AFTER = 140

const BESIDE: BesideOptions = { align: 'end', gap: 8, tight: 'scroll', margin: [12, 12] }

/** Beside the heading of a column: what one attends to when one writes there. */
export function AnalysisHint({ kind }: { kind: keyof typeof GUIDANCE }) {
  const { title, intro, prompts } = GUIDANCE[kind]
  const [open, setOpen] = useState(false)
  const button = useRef<HTMLButtonElement>(null)
  const card = useRef<HTMLDivElement>(null)
  const timer = useRef(0)
  const id = useId()

  function turn(opens: boolean, after = 0) {
    clearTimeout(timer.current)
    if (after === 0) setOpen(opens)
    else timer.current = window.setTimeout(() => setOpen(opens), after)
  }
  useEffect(() => () => clearTimeout(timer.current), [])
  const leave = () => turn(false, CLOSE_AFTER)
  /** Whoever came by keyboard, or pressed it, reads on when the pointer goes. */
  const leaveUnlessFocused = () => {
    if (document.activeElement !== button.current) leave()
    else clearTimeout(timer.current)
  }
  useTopLayer(open, card, button, BESIDE)
  useOutsidePress(open, button, card, () => turn(false))
  useClosesWithPage(open, card, () => turn(false))
  return (
    <>
      <button
        ref={button}
        type="button"
        aria-label={`About ${title.toLowerCase()}`}
        aria-describedby={open ? id : undefined}
        className={styles.button}
        onPointerEnter={() => turn(true, OPEN_AFTER)}
        onPointerLeave={leaveUnlessFocused}
        onFocus={() => turn(true)}
        onBlur={leave}
        onClick={() => turn(true)}
      >
        <svg aria-hidden="true" width="13" height="13" viewBox="0 0 13 13" fill="none">
          <circle cx="6.5" cy="6.5" r="5.8" stroke="currentColor" />
          <path d="M6.5 6v3.4M6.5 3.6v.2" stroke="currentColor" strokeLinecap="round" />
        </svg>
      </button>
      {open &&
        createPortal(
          <div
            ref={card}
            id={id}
            role="tooltip"
            className={styles.card}
            onPointerEnter={() => clearTimeout(timer.current)}
            onPointerLeave={leaveUnlessFocused}
          >
            <strong>{title}</strong>
            <p>{intro}</p>
            <ul>
              {prompts.map((prompt) => (
                <li key={prompt}>{prompt}</li>
              ))}
            </ul>
            <small>Prompts to explore, not a checklist.</small>
          </div>,
          document.body,
        )}
    </>
  )
}

/** Escape, a scroll of anything but the card, and another size of the window take it away. */
function useClosesWithPage(open: boolean, card: RefObject<HTMLElement | null>, close: () => void) {
  const press = useEffectEvent((event: KeyboardEvent) => {
    if (event.key !== 'Escape') return
    event.stopPropagation()
    close()
  })
  const move = useEffectEvent(({ target }: Event) => {
    if (!(target instanceof Node && card.current?.contains(target))) close()
  })
  useEffect(() => {
    if (!open) return
    document.addEventListener('keydown', press, true)
    document.addEventListener('scroll', move, true)
    addEventListener('resize', move)
    return () => {
      document.removeEventListener('keydown', press, true)
      document.removeEventListener('scroll', move, true)
      removeEventListener('resize', move)
    }
  }, [open])
}
