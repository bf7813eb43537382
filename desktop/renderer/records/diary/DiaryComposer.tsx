/*
 * The form in which a diary entry is written or changed; whether `entry` is given decides which.
 * `useDiaryEdit` holds the draft and saves it, and `useFiling` works on the same draft for the
 * kind of entry and its supervision. This component ties both to the controls and adds the keys,
 * the focus and the question before changes are discarded. The changes made here are functions of
 * the latest draft, so one does not overwrite another made just before it.
 */
import { type KeyboardEvent, useLayoutEffect, useRef, useState } from 'react'
import type { ProjectDetailForScreens } from '../../../shared/study/projectRecords'
import buttons from '../../frame/controls/buttons.module.css'
import { Failure } from '../../frame/controls/Failure'
import { Fold } from '../../frame/controls/Fold'
import { LazyFold } from '../../frame/controls/LazyFold'
import { Toggles } from '../../frame/controls/Toggles'
import text from '../../frame/controls/text.module.css'
import { confirmDialog } from '../../frame/dialogs/confirmDialog'
import { useFocusSoon } from '../../frame/useFocusSoon'
import { SupervisionDateLine } from '../supervision/SupervisionDateLine'
import styles from './DiaryComposer.module.css'
import { withPrompt } from './diaryDraft'
import { type ByKind, KINDS, PROMPTS, shortDate } from './diaryWords'
import { EntryDetails } from './EntryDetails'
import type { LinkTarget } from './linkTargets'
import { type DiaryEditProps, useDiaryEdit } from './useDiaryEdit'
import { useFiling } from './useFiling'

interface DiaryComposerProps extends DiaryEditProps {
  /** None while it is being read. */
  project: ProjectDetailForScreens | undefined
  /** What an entry can be linked to. */
  targets?: readonly LinkTarget[]
  /** Given up, with what it began from. */
  onCancel?: () => void
  /** Put away, with its words kept. */
  onClose?: () => void
  /**
   * Offered for the chosen kind of entry; the built-in ones are used when none are given.
   */
  prompts?: ByKind<string[]>
  /**
   * Stands in the empty box in place of the built-in question.
   */
  placeholder?: ByKind<string>
  /**
   * Matters for a new entry only, since an existing one takes the focus anyway.
   */
  focusOnOpen?: boolean
}

/** The writing box of the diary, wherever an entry is written or changed. */
export function DiaryComposer(props: DiaryComposerProps) {
  const { projectId, project, entry, targets = [], prompts = PROMPTS, focusOnOpen } = props
  const edit = useDiaryEdit(props)
  const { draft, change, isSaving } = edit
  const filing = useFiling(projectId, draft, change, !entry)
  const { kind, line, link } = filing
  const box = useRef<HTMLTextAreaElement>(null)
  const focusSoon = useFocusSoon()
  const takesFocus = entry !== undefined || focusOnOpen
  // A layout effect, so that caret and scroll position are set before the browser paints. It does
  // not run again while somebody types, which would throw the caret to the end.
  useLayoutEffect(() => {
    if (!takesFocus) return
    writeOn(box.current)
    // With its buttons.
    box.current?.closest('[role="form"]')?.scrollIntoView({ block: 'nearest' })
  }, [takesFocus])

  // Also checked in `save` itself, because the keyboard gets there without the button and its
  // `disabled`.
  const canSave = edit.hasWriting && !filing.isAsked && !isSaving

  async function save() {
    if (!canSave) return
    // The pressed button is disabled while this runs and can lose the focus, so the box is asked
    // for only afterwards.
    await edit.save()
    // It is there for the next entry, or for another try.
    focusSoon(() => box.current)
  }

  async function cancel() {
    // Without unsaved changes nothing is asked. After a no, the draft and the form stay as they
    // are.
    if (edit.isUnsaved && !(await confirmDialog(DISCARD))) return
    // The draft is dropped before the caller hears of it, as the caller may take the form away.
    edit.forget()
    props.onCancel?.()
  }

  // Hears the keys of everything inside the form. ⌘ or Ctrl with Enter saves from any field, while
  // Enter alone saves only from a named input, and only when something is unsaved. In the text box
  // Enter alone still makes a new line.
  function pressKey(event: KeyboardEvent) {
    if (event.key !== 'Enter') return
    const isCommand = event.metaKey || event.ctrlKey
    // An input without a name keeps its own meaning of Enter.
    const isName = event.target instanceof HTMLInputElement && event.target.name !== ''
    if (!isCommand && !(isName && edit.isUnsaved)) return
    // Keeps Enter from also doing what the browser has for it, such as submitting a form around
    // the field.
    event.preventDefault()
    void save()
  }

  return (
    // A form of its own opens inside it, for the date of a supervision.
    // biome-ignore lint/a11y/useSemanticElements: forms can't stand in one another.
    <div
      role="form"
      aria-label={entry ? 'Edit diary entry' : 'New diary entry'}
      className={styles.composer}
      onKeyDown={pressKey}
    >
      {/* The text takes letters also while it is being saved. */}
      <div className={styles.fields}>
        <fieldset disabled={isSaving} className={styles.head}>
          <Toggles label="Entry type" names={KINDS} value={kind} onChoose={filing.setKind} />
          <span className={text.quiet}>{entry ? shortDate(entry.created_at) : 'Today'}</span>
        </fieldset>
        {line && (
          <fieldset disabled={isSaving}>
            <SupervisionDateLine
              {...line}
              projectId={projectId}
              value={link}
              onChange={(supervision) => change((now) => ({ ...now, supervision }))}
            />
          </fieldset>
        )}
        <textarea
          ref={box}
          rows={5}
          className={styles.box}
          aria-label={KINDS[kind]}
          placeholder={props.placeholder?.[kind] ?? question(kind, link.part)}
          spellCheck
          value={draft.text}
          onChange={({ target }) => change((now) => ({ ...now, text: target.value }))}
        />
        <fieldset disabled={isSaving} className={styles.foot}>
          <Prompts
            prompts={prompts[kind]}
            onChoose={(prompt) => {
              change((now) => withPrompt(now, prompt))
              // The new text is in the box only after React has rendered it. Setting the caret at
              // once could leave it at the end of the old text, ahead of the prompt.
              requestAnimationFrame(() => writeOn(box.current))
            }}
          />
          <LazyFold
            title={
              <>
                Title, interview and links <span className={text.small}>Optional</span>
              </>
            }
          >
            {() => (
              <EntryDetails project={project} targets={targets} draft={draft} change={change} />
            )}
          </LazyFold>
          <Failure error={edit.error} safe="Your writing is still here. Try saving again." />
          <div className={styles.actions}>
            <span className={text.small}>
              {edit.isUnsaved ? 'Not saved yet' : 'Save when you are ready'}
            </span>
            {entry && (
              <button type="button" className={buttons.quiet} onClick={cancel}>
                Cancel
              </button>
            )}
            {!entry && props.onClose && (
              <button
                type="button"
                className={buttons.quiet}
                title="Put this away; what you have written stays here until you come back"
                onClick={props.onClose}
              >
                Close
              </button>
            )}
            <button
              type="button"
              className={buttons.primary}
              title="Save entry (⌘ Enter or Ctrl Enter)"
              disabled={!canSave || !edit.isUnsaved}
              onClick={save}
            >
              {isSaving ? 'Saving…' : entry ? 'Save changes' : 'Save entry'}
            </button>
          </div>
        </fieldset>
      </div>
    </div>
  )
}

/**
 * Asked by `cancel` only. Closing a new entry keeps its words, so it needs no question.
 */
const DISCARD = {
  title: 'Discard the changes to this entry?',
  body: 'What you have written since it was last saved will be gone.',
  confirmLabel: 'Discard changes',
  cancelLabel: 'Keep writing',
  danger: true,
}

/**
 * `part` makes no difference to a reflection. For the other kind, `notes` asks what came up and
 * `bring` asks what to take along.
 */
function question(kind: keyof typeof KINDS, part: 'bring' | 'notes'): string {
  if (kind === 'reflection') return 'What is on your mind about the research? Start writing here…'
  return part === 'notes'
    ? 'What came up in supervision? Capture the discussion, decisions and next steps…'
    : 'What do you want to bring to supervision?'
}

/**
 * Puts the caret behind the last letter, so that writing goes on there: with “Tide” in the box it
 * stands at 4. Does nothing when the box is no longer on the page.
 */
function writeOn(box: HTMLTextAreaElement | null): void {
  box?.focus()
  box?.setSelectionRange(box.value.length, box.value.length)
}

interface PromptsProps {
  prompts: readonly string[]
  onChoose: (prompt: string) => void
}

function Prompts({ prompts, onChoose }: PromptsProps) {
  // Held here, because choosing a prompt has to fold the list as well. `onToggle` keeps this in
  // step when the reader opens or closes it by hand.
  const [isOpen, setOpen] = useState(false)
  return (
    <Fold
      title="A prompt to get started"
      open={isOpen}
      onToggle={({ currentTarget }) => setOpen(currentTarget.open)}
    >
      <ul className={styles.prompts}>
        {prompts.map((prompt) => (
          <li key={prompt}>
            <button
              type="button"
              onClick={() => {
                // Folds the list before the prompt is handed on, as the caller then moves the
                // focus to the text box.
                setOpen(false)
                onChoose(prompt)
              }}
            >
              {prompt}
            </button>
          </li>
        ))}
      </ul>
    </Fold>
  )
}
