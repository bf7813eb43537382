import { type KeyboardEvent, type ReactNode, type RefObject, useRef } from 'react'
import { NOTE_KIND_LABEL, NOTE_KINDS } from '../../../shared/coding/noteKinds'
import type { PickerSize } from '../../coding/placePicker'
import { usePickerPlace } from '../../coding/reader/reflexive/usePickerPlace'
import buttons from '../../frame/controls/buttons.module.css'
import { useOutsidePress } from '../../frame/menus/useOutsidePress'
import styles from './Composer.module.css'
import { ComposerField } from './ComposerField'
import { chooseNoteKind, closeComposer, keepComposer } from './composing'
import { type Page, type PageComposer, usePage } from './Page'
import { notePrompt } from './records'
import { useComposer } from './useComposer'

const SIZE: PickerSize = { least: 320, wished: 460, highest: 480, enough: 240, inset: 14 }

interface ComposerProps {
  page: Page
  /** The participant's name; can be empty. */
  who: string
  root: RefObject<HTMLElement | null>
  /** Changes with whatever moves the text. */
  layout: string
}

/** Where a note or a reflection is written, beside its words. Statements are written in their margin. */
export function Composer(props: ComposerProps) {
  const composer = usePage(props.page, (state) => state.composer)
  if (!composer || composer.kind === 'statement') return null
  const Fields = composer.kind === 'note' ? NoteFields : ReflectionFields
  return <Fields key={composer.opening} {...props} composer={composer} />
}

interface FieldsProps extends ComposerProps {
  composer: PageComposer
}

const aboutOf = ({ whole }: PageComposer) => (whole ? 'the whole answer' : 'these words')

function NoteFields(props: FieldsProps) {
  const { page, who, composer } = props
  const { noteKind } = composer
  const about = aboutOf(composer)
  function pressKey(event: KeyboardEvent) {
    const kind = NOTE_KINDS[Number(event.key) - 1]
    if (!kind || event.altKey || !(event.metaKey || event.ctrlKey)) return
    event.preventDefault()
    chooseNoteKind(page, kind)
  }
  return (
    <Frame {...props} label={`Note on ${about}`}>
      <div className={styles.kinds}>
        {/* biome-ignore lint/a11y/useSemanticElements: a fieldset is for fields. */}
        <div role="group" aria-label="Kind of note">
          {NOTE_KINDS.map((kind, index) => (
            <button
              key={kind}
              type="button"
              data-note-kind={kind}
              aria-pressed={kind === noteKind}
              title={`${NOTE_KIND_LABEL[kind]} (⌘${index + 1})`}
              // The caret stays in the text.
              onPointerDown={(event) => event.preventDefault()}
              onClick={() => chooseNoteKind(page, kind)}
            >
              {NOTE_KIND_LABEL[kind]}
            </button>
          ))}
        </div>
        <small aria-hidden="true">⌘1 · ⌘2 · ⌘3</small>
      </div>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: for the keys of the field. */}
      <div data-note-kind={noteKind} className={styles.text} onKeyDown={pressKey}>
        <ComposerField
          page={page}
          composer={composer}
          label={`${NOTE_KIND_LABEL[noteKind]} note on ${about}`}
          placeholder={notePrompt(noteKind, who)}
          canKeepAgain
        />
      </div>
      <Foot {...props} keep="Save note" hint="↵ save · ⇧↵ new line · ⌘↵ save, then another" />
    </Frame>
  )
}

function ReflectionFields(props: FieldsProps) {
  const { page, composer } = props
  const { turnId, start, end } = composer
  const label = `Reflection on ${aboutOf(composer)}`
  const text = page.desk.open?.interview.getTurn(turnId)?.text ?? ''
  return (
    <Frame {...props} label={label}>
      <blockquote className={styles.quote}>{text.slice(start, end).trim()}</blockquote>
      <div className={styles.text}>
        <ComposerField
          page={page}
          composer={composer}
          label={label}
          placeholder="What does this stir in you? It is kept in your Reflexive diary, apart from the analysis."
        />
      </div>
      <Foot {...props} keep="Keep in the diary" hint="↵ keep · ⇧↵ new line" />
    </Frame>
  )
}

function Frame(props: FieldsProps & { label: string; children: ReactNode }) {
  const { page, composer, root, layout, label, children } = props
  const { kind, turnId, start, end } = composer
  const panel = useRef<HTMLDivElement>(null)
  usePickerPlace(panel, root, `${turnId}:${start}-${end} ${layout}`, SIZE)
  useOutsidePress(true, panel, panel, () => closeComposer(page, 'outside'))
  return (
    <div
      ref={panel}
      role="dialog"
      aria-label={label}
      data-ipa-composer={kind}
      className={styles.composer}
      onKeyDown={(event) => {
        if (event.key !== 'Escape') return
        event.preventDefault()
        event.stopPropagation()
        closeComposer(page, 'escape')
      }}
    >
      {children}
    </div>
  )
}

function Foot({ page, composer, keep, hint }: FieldsProps & { keep: string; hint: string }) {
  const { value, isBusy, error } = useComposer(page, composer)
  return (
    <footer className={styles.foot}>
      {error ? <span role="alert">{error}</span> : <small>{hint}</small>}
      <button type="button" className={buttons.quiet} onClick={() => closeComposer(page, 'cancel')}>
        Cancel
      </button>
      <button
        type="button"
        className={buttons.primary}
        disabled={isBusy || !value.trim()}
        onClick={() => void keepComposer(page)}
      >
        {isBusy ? 'Saving…' : keep}
      </button>
    </footer>
  )
}
