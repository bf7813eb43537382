/*
 * Gives each panel action its label and its controls, which `OpenAnnotator` looks up by
 * `draft.action` and sets inside the form of `Panel`. The controls defined here keep no state:
 * they show the draft and hand back through `change` just the fields that differ. Saving is left
 * to the form's submit. `Panel` focuses the first input or textarea when it opens, so the order of
 * the controls decides where typing starts.
 */
import type { ReactNode } from 'react'
import {
  NOTE_KIND_LABEL,
  NOTE_KIND_LABELS,
  NOTE_KINDS,
  type WrittenKind,
} from '../../shared/coding/noteKinds'
import fields from '../frame/controls/fields.module.css'
import { NameField } from '../frame/controls/NameField'
import { Select } from '../frame/controls/Select'
import type { PanelAction } from './AnnotatorTarget'
import type { Draft } from './Draft'
import styles from './Panel.module.css'
import { hasPhrase, hasStatement, type Passage } from './passage'

interface FieldsProps {
  /** Of the field that the panel's label names. */
  id: string
  passage: Passage
  draft: Draft
  change: (fields: Partial<Draft>) => void
  suggestions: readonly string[]
  showIpa: boolean
  /**
   * Held by `Annotator` across passages: unticked for one, it is still unticked for the next. The
   * draft's `isQuotation` belongs to one passage and starts as false.
   */
  alsoQuotation: boolean
  onAlsoQuotation: (isWanted: boolean) => void
}

const LABELS: Record<Exclude<PanelAction, 'ipa_note' | 'note'>, string> = {
  code: 'Code',
  theme: 'Theme (existing or new)',
  pet: 'Personal theme this passage supports (existing or new)',
  reflexive: 'Reflexive note (saved to your diary)',
  memo: 'Memo title',
}

/**
 * The host's `statement` preset arrives as action `note` with kind `experiential`, so it gets that
 * kind's label; for `code` the kind is ignored.
 */
export const panelLabel = (action: PanelAction, kind: WrittenKind): string =>
  action === 'ipa_note' || action === 'note' ? NOTE_KIND_LABELS[kind] : LABELS[action]

/** What each action asks for. */
export const PANEL_FIELDS: Record<PanelAction, (props: FieldsProps) => ReactNode> = {
  ipa_note: IpaNoteFields,
  note: NoteFields,
  // Made once with the module, so its identity holds between renders. A component made while
  // rendering would be mounted anew at each keystroke, and the field would lose the focus.
  code: (props) => <NameFields {...props} placeholder="Existing code or a new name…" />,
  theme: NameFields,
  pet: NameFields,
  reflexive: (props) => (
    <TextField
      {...props}
      placeholder="What is this passage bringing up for you: assumptions, reactions, decisions?"
    />
  ),
  memo: TextField,
}

/**
 * Note, statement and theme go into separate fields of the draft: `text`, `statement` and `name`.
 * Of these controls only the text field is given `id`, through the spread props, so the panel's
 * label names that one.
 */
function IpaNoteFields(props: FieldsProps) {
  const { passage, draft, change, suggestions } = props
  return (
    <>
      <div className={styles.row}>
        {NOTE_KINDS.map((kind) => (
          <Toggle
            key={kind}
            kind={kind}
            isOn={kind === draft.kind}
            onPress={() => change({ kind })}
          >
            {NOTE_KIND_LABEL[kind]}
          </Toggle>
        ))}
      </div>
      <TextField
        {...props}
        placeholder="Exploratory note: what is happening here for this participant?"
      />
      <LineField
        placeholder={
          hasStatement(passage)
            ? 'Experiential statement (optional: this turn has one)'
            : 'Experiential statement (required when linking a personal theme)'
        }
        value={draft.statement}
        onChange={(statement) => change({ statement })}
      />
      <NameField
        placeholder="Link to a personal theme: existing or new (optional)"
        value={draft.name}
        suggestions={suggestions}
        onChange={(name) => change({ name })}
      />
      <div className={styles.boxes}>
        <TickBox isOn={draft.isQuotation} onChange={(isQuotation) => change({ isQuotation })}>
          Save as quotation
        </TickBox>
        <TickBox isOn={draft.isRisk} onChange={(isRisk) => change({ isRisk })}>
          Flag identifying detail
        </TickBox>
      </div>
    </>
  )
}

function NoteFields(props: FieldsProps) {
  const { passage, draft, change, showIpa } = props
  const isStatement = draft.kind === 'experiential'
  const canBePhrase = isStatement && hasPhrase(passage.target)
  // The draft's scope starts as `section` unless the target is for the whole turn, so it can't be
  // read alone: without a phrase, `section` still gives false here and the placeholder says "this
  // turn".
  const isForPhrase = canBePhrase && draft.scope === 'section'
  const kinds: WrittenKind[] = [...NOTE_KINDS, 'experiential']
  return (
    <>
      {/* Elsewhere, nothing shows the other kinds. */}
      {showIpa && (
        <Select
          aria-label="Kind of note"
          value={draft.kind}
          onChange={(event) => change({ kind: event.target.value as WrittenKind })}
        >
          {kinds.map((kind) => (
            <option key={kind} value={kind}>
              {NOTE_KIND_LABELS[kind]}
            </option>
          ))}
        </Select>
      )}
      {canBePhrase && (
        <div className={styles.row}>
          <Toggle isOn={isForPhrase} onPress={() => change({ scope: 'section' })}>
            For this section
          </Toggle>
          <Toggle isOn={!isForPhrase} onPress={() => change({ scope: 'whole' })}>
            For the whole turn
          </Toggle>
        </div>
      )}
      <TextField
        {...props}
        placeholder={
          isStatement
            ? `Experiential statement for ${isForPhrase ? 'the highlighted phrase' : 'this turn'}…`
            : undefined
        }
      />
    </>
  )
}

/**
 * Serves three actions and reads `draft.action` to tell them apart. `pet` on a turn without a
 * statement adds a line for one; with a statement, or for `code`, that line is left out.
 */
function NameFields(props: FieldsProps & { placeholder?: string }) {
  const { id, placeholder, passage, draft, change, suggestions } = props
  return (
    <>
      <NameField
        id={id}
        placeholder={placeholder}
        value={draft.name}
        suggestions={suggestions}
        onChange={(name) => change({ name })}
      />
      {draft.action === 'pet' && !hasStatement(passage) && (
        <LineField
          placeholder="Experiential statement for this turn (required)"
          title="Personal themes are built from experiential statements: one is required to link this turn"
          value={draft.statement}
          onChange={(statement) => change({ statement })}
        />
      )}
      <TickBox isOn={props.alsoQuotation} onChange={props.onAlsoQuotation}>
        Also save as a quotation
      </TickBox>
    </>
  )
}

type TextFieldProps = Pick<FieldsProps, 'id' | 'draft' | 'change'> & { placeholder?: string }

/**
 * Enter starts a new line here; `Panel` submits when Ctrl or Cmd is held with it.
 */
function TextField({ id, draft, change, placeholder }: TextFieldProps) {
  return (
    <textarea
      id={id}
      rows={3}
      className={fields.field}
      placeholder={placeholder}
      value={draft.text}
      onChange={(event) => change({ text: event.target.value })}
    />
  )
}

interface LineFieldProps {
  placeholder: string
  title?: string
  value: string
  onChange: (text: string) => void
}

/**
 * There is no visible label, so the placeholder is also the accessible name. Enter submits the
 * form.
 */
const LineField = ({ placeholder, title, value, onChange }: LineFieldProps) => (
  <input
    className={fields.field}
    aria-label={placeholder}
    placeholder={placeholder}
    title={title}
    autoComplete="off"
    value={value}
    onChange={(event) => onChange(event.target.value)}
  />
)

interface ToggleProps {
  kind?: string
  isOn: boolean
  onPress: () => void
  children: ReactNode
}

/**
 * Without its `type`, a press would submit the form and so save. The scope buttons give no `kind`,
 * and React then leaves the attribute out.
 */
const Toggle = ({ kind, isOn, onPress, children }: ToggleProps) => (
  <button
    type="button"
    aria-pressed={isOn}
    data-note-kind={kind}
    className={styles.toggle}
    onClick={onPress}
  >
    {children}
  </button>
)

interface TickBoxProps {
  isOn: boolean
  onChange: (isOn: boolean) => void
  children: ReactNode
}

/**
 * The label wraps the box, so a click on the words ticks it and no id is needed.
 */
const TickBox = ({ isOn, onChange, children }: TickBoxProps) => (
  <label className={styles.box}>
    <input type="checkbox" checked={isOn} onChange={(event) => onChange(event.target.checked)} />
    {children}
  </label>
)
