/*
 * Shows one code as a card: its facts and short meaning, and inside it the fields to edit, the
 * buttons with the choice to merge, and its passages. The draft is taken once in `CodeCard` and
 * handed to the fields and the buttons, so that typing, saving and cancelling work on the same
 * text. Nothing is written to the stored code here; saving, recolouring, merging and removing are
 * left to `actions`. The short meaning is exported, as the example in an empty codebook uses it
 * too.
 */
import type { Annotation } from '../../../shared/coding/annotations'
import { CODE_FIELDS, CODE_TEXTS, type Code } from '../../../shared/coding/codes'
import { countOf } from '../../../shared/plain/countOf'
import { Select } from '../../frame/controls/Select'
import text from '../../frame/controls/text.module.css'
import { useCodes, useThemes } from '../../study/useStored'
import { CardButtons } from '../cards/CardButtons'
import { DraftFields } from '../cards/DraftFields'
import { PassageList } from '../cards/PassageList'
import { RecordCard } from '../cards/RecordCard'
import cards from '../cards/RecordCard.module.css'
import { useCardDraft } from '../cards/useCardDraft'
import styles from './CodeCard.module.css'
import type { CodeActions } from './codeActions'

/**
 * The order of the form, with the name first. Each key is a field of `Code` and also the key in
 * the draft, which is why a draft can be sent as a patch.
 */
const FIELDS = [
  { key: 'name', label: 'Name', rows: 1 } as const,
  ...CODE_TEXTS.map((key) => ({ key, ...CODE_FIELDS[key] })),
]

interface CodeCardProps {
  projectId: string
  code: Code
  /**
   * Only those that carry this code; their number is shown as the count.
   */
  passages: readonly Annotation[]
  isOpen: boolean
  onToggle: (id: string) => void
  actions: CodeActions
}

/** A code with what it means and what was said under it. */
export function CodeCard(props: CodeCardProps) {
  const { projectId, code, passages, isOpen, onToggle, actions } = props
  // Taken here and not in `Fields`, because the card also needs `isTouched`, whether it is open or
  // not.
  const edit = useCardDraft(projectId, code.id)
  return (
    <RecordCard
      record={code}
      colorTitle={`Colour for "${code.name}": shows on its chips everywhere`}
      isTouched={edit.isTouched}
      isOpen={isOpen}
      onToggle={onToggle}
      onColor={(color) => actions.recolour(code, color)}
      facts={
        <>
          {code.linked_theme && (
            <span title={code.linked_theme} className={styles.theme}>
              {code.linked_theme}
            </span>
          )}
          <span className={styles.count}>{countOf(passages.length, 'passage')}</span>
          <time title="Last edited" dateTime={code.updated_at} className={styles.day}>
            {dayOf(code.updated_at)}
          </time>
        </>
      }
      summary={<Meaning {...code} />}
    >
      <Fields projectId={projectId} code={code} edit={edit} />
      <CardButtons
        edit={edit}
        onSave={(draft) => actions.save(code, draft)}
        onClose={() => actions.close(code)}
        onRemove={() => actions.remove(code)}
      >
        <MergeInto projectId={projectId} code={code} onMerge={actions.merge} />
      </CardButtons>
      <PassageList title="Passages" passages={passages} projectId={projectId} isLinked />
    </RecordCard>
  )
}

interface FieldsProps extends Pick<CodeCardProps, 'projectId' | 'code'> {
  edit: ReturnType<typeof useCardDraft>
}

function Fields({ projectId, code, edit }: FieldsProps) {
  // Until the themes are read there are no suggestions. A name can be typed all the same, since
  // saving finds or adds the theme.
  const suggestions = (useThemes(projectId).value ?? []).map(({ name }) => name)
  // `FIELDS` is shared by all cards, so the field is copied with its suggestions and not changed
  // in place.
  const fields = FIELDS.map((field) =>
    field.key === 'linked_theme' ? { ...field, suggestions } : field,
  )
  return <DraftFields of={fields} stored={code} draft={edit.draft} change={edit.change} />
}

/**
 * Takes the reader's language and time zone, and leaves out the year. A code edited at
 * `2024-05-03T23:30:00Z` shows 4 May to somebody two hours ahead of UTC, while `dateTime` keeps
 * the exact moment.
 */
const dayOf = (iso: string): string =>
  new Date(iso).toLocaleDateString(undefined, { day: 'numeric', month: 'short' })

/** What a code means, in short. */
export const Meaning = ({
  short_definition,
  example_quote,
}: Pick<Code, 'short_definition' | 'example_quote'>) =>
  (short_definition || example_quote) && (
    <div className={`${cards.summary} ${styles.meaning}`}>
      {short_definition && <p className={text.twoLines}>{short_definition}</p>}
      {example_quote && <p className={`${styles.example} ${text.twoLines}`}>“{example_quote}”</p>}
    </div>
  )

interface MergeIntoProps {
  projectId: string
  code: Code
  /**
   * `into` is the id of the other code, not its name.
   */
  onMerge: (from: Code, into: string) => void
}

/**
 * The value stays empty, so the choice falls back to “Merge into…” whatever is answered, and the
 * same code can be picked again after a no. It offers all other codes of the project, also those
 * that the filters hide.
 */
const MergeInto = ({ projectId, code, onMerge }: MergeIntoProps) => (
  <Select
    className={styles.merge}
    aria-label={`Merge ${code.name} into`}
    actsAtOnce
    asksFirst
    value=""
    onChange={({ target }) => onMerge(code, target.value)}
  >
    <option value="">Merge into…</option>
    {useCodes(projectId)
      .value?.filter(({ id }) => id !== code.id)
      .map(({ id, name }) => (
        <option key={id} value={id}>
          {name}
        </option>
      ))}
  </Select>
)
