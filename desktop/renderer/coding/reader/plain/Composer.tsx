/*
 * Draws the panel in which chosen words get a code, a label or a voice note, and hands what was
 * typed to `codeChosen`. The field starts from the pane's `pickerQuery` and is local state from
 * then on. While the pane's `isCoding` holds, the submit button and the listed codes are disabled,
 * but the field can still be typed in. So a submit keeps what it sent in a ref, and `isDone`
 * compares that with the field afterwards to see whether something new was typed. A code pressed
 * in the list goes to `codeChosen` by its id, without that callback.
 */
import {
  type FormEvent,
  type KeyboardEvent,
  type RefObject,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { flushSync } from 'react-dom'
import { finder } from '../../../../shared/plain/finder'
import { typedSince } from '../../../../shared/plain/typedSince'
import buttons from '../../../frame/controls/buttons.module.css'
import fields from '../../../frame/controls/fields.module.css'
import text from '../../../frame/controls/text.module.css'
import { useFocusReturn } from '../../../frame/dialogs/useFocusReturn'
import { interviewLanguage } from '../../../study/languageOf'
import { scrollParent } from '../../../transcript/revealAudioPassage'
import { codeChosen, letGo } from '../codingActions'
import { WORDS as TURN_WORDS, wordsOf } from '../drawnTurns'
import type { ChosenPassage } from '../ReaderPane'
import type { ReaderProps } from '../ReaderProps'
import { stepFromCoding } from '../turnKeys'
import { useReader } from '../useReader'
import styles from './Composer.module.css'

const WORDS = {
  voice: {
    form: 'Mark the voice in the selected passage',
    heading: 'Mark the voice here',
    field: 'Voice note',
    placeholder: 'Who is addressed, or a shift in tense or register',
    known: 'Save voice mark',
    fresh: 'Save voice mark',
  },
  passage: {
    form: 'Code selected passage',
    heading: 'Mark this passage',
    field: 'Passage label',
    placeholder: 'Name this passage',
    known: 'Use label',
    fresh: 'Save passage',
  },
  code: {
    form: 'Code selected passage',
    heading: 'Code this passage',
    field: 'Code label',
    placeholder: 'Existing code or a new name…',
    known: 'Apply code',
    fresh: 'Create and apply code',
  },
}

interface ComposerProps extends ReaderProps {
  chosen: ChosenPassage
  isMarkingVoice: boolean
}

/** Names the chosen words: by a new code, by one that is there, or by how they are spoken. */
export function Composer({ pane, host, material, chosen, isMarkingVoice }: ComposerProps) {
  // Marking the voice goes before the host's purpose; a host that names none gets the words for
  // codes.
  const words = WORDS[isMarkingVoice ? 'voice' : (host.purpose ?? 'code')]
  const isCoding = useReader(pane, (state) => state.isCoding)
  // Read when the panel is mounted: a later change of `pickerQuery` does not reach a field that is
  // already there.
  const [typed, type] = useState(pane.get().pickerQuery)
  // The field as it was submitted, untrimmed, so that it can be compared with the field letter by
  // letter.
  const sent = useRef('')
  const form = useRef<HTMLFormElement>(null)
  const field = useRef<HTMLInputElement>(null)
  // Not to a passage that the words were chosen from, which would open its own card.
  useFocusReturn(form, TURN_WORDS)
  usePanelTop(form)
  // biome-ignore lint/correctness/useExhaustiveDependencies: also when the same words are chosen once more.
  useEffect(() => field.current?.focus({ preventScroll: true }), [chosen])

  const name = typed.trim()
  const isFound = finder(typed)
  const matching = material.codes.filter((code) => isFound(code.name))
  // Compares whole names without regard to case: “home” counts as the code “Home”, “Hom” as a new
  // one. This chooses the label of the button; `submit` sends the name either way.
  const isKnown = material.codes.some((code) => code.name.toLowerCase() === name.toLowerCase())

  function submit(event: FormEvent) {
    event.preventDefault()
    // Spaces alone trim to an empty name. A second submit during a save would also overwrite
    // `sent`, which `isDone` still needs for the first.
    if (!name || isCoding) return
    sent.current = typed
    void codeChosen(pane, { name, ...(isMarkingVoice && { noteKind: 'voice' }) }, isDone)
  }
  /** What was typed meanwhile names the words once more. */
  function isDone(): boolean {
    // Reads the field itself, because the `typed` that this closure holds is the one from the
    // submit.
    const rest = typedSince(sent.current, field.current?.value ?? '')
    // At once: another letter would bring back all that is in the field until then.
    if (rest) flushSync(() => type(rest))
    else if (document.activeElement === field.current) {
      // Before the next key.
      wordsOf(pane, chosen.turn.id)?.focus({ preventScroll: true })
    }
    // True tells `codeChosen` that nothing is left in the field to name.
    return rest === ''
  }
  function pressKey(event: KeyboardEvent) {
    const by = { ArrowDown: 1, ArrowUp: -1 }[event.key] as 1 | -1 | undefined
    // An arrow leads to another turn while a save runs and the field still holds just what was
    // sent. After “Loss” is sent, ArrowDown steps by 1; with one more letter typed, the key keeps
    // its usual effect in the field.
    if (!by || !isCoding || typed !== sent.current) return
    event.preventDefault()
    stepFromCoding(pane, by)
  }
  return (
    <form ref={form} aria-label={words.form} className={styles.composer} onSubmit={submit}>
      <header>
        <h2>{words.heading}</h2>
        <button type="button" className={buttons.quiet} onClick={() => letGo(pane)}>
          Close
        </button>
      </header>
      <blockquote lang={interviewLanguage(host.project.id, host.caseId)}>
        “{chosen.turn.text.slice(chosen.start, chosen.end)}”
      </blockquote>
      <input
        ref={field}
        aria-label={words.field}
        placeholder={words.placeholder}
        className={fields.field}
        value={typed}
        onChange={(event) => type(event.currentTarget.value)}
        onKeyDown={pressKey}
      />
      <button type="submit" className={buttons.primary} disabled={isCoding || !name}>
        {isCoding ? 'Saving…' : isKnown ? words.known : words.fresh}
      </button>
      {!isMarkingVoice && matching.length > 0 && (
        <ul className={styles.codes}>
          {matching.map(({ id, name }) => (
            <li key={id}>
              <button
                type="button"
                disabled={isCoding}
                onClick={() => codeChosen(pane, { codeId: id })}
              >
                <span title={name} className={text.twoLines}>
                  {name}
                </span>
                <small>Apply</small>
              </button>
            </li>
          ))}
        </ul>
      )}
    </form>
  )
}

/** However far the list was scrolled that stood here, the panel begins anew, and goes back to the list as it was. */
function usePanelTop(part: RefObject<HTMLElement | null>): void {
  // A layout effect, so that the panel is at its top before it is painted. The ref stays the same
  // object, so this runs on mounting and its cleanup on unmounting.
  useLayoutEffect(() => {
    const panel = part.current && scrollParent(part.current)
    if (!panel) return
    const before = panel.scrollTop
    panel.scrollTop = 0
    // The cleanup runs while React is still changing the page, when the panel may be too short and
    // would clamp the position. A microtask comes after that, once the list stands there again.
    return () =>
      queueMicrotask(() => {
        panel.scrollTop = before
      })
  }, [part])
}
