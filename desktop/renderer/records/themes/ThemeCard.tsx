/*
 * Draws one theme as a card: fields for its name, description and memo, the buttons, then each
 * linked code with its passages, and last the passages linked to the theme itself. What is typed
 * goes into a draft that the fields change and the buttons receive, while the colour title and
 * summary keep showing the stored theme. Saving, removing and whether the card is open are left to
 * the parent, through the props.
 */
import { useNavigate } from 'react-router'
import type { LegacyTheme } from '../../../shared/coding/codes'
import type { themeMaterial } from '../../coding/themeMaterial'
import buttons from '../../frame/controls/buttons.module.css'
import text from '../../frame/controls/text.module.css'
import { CardButtons } from '../cards/CardButtons'
import { CodeChip } from '../cards/CodeChip'
import { DraftFields } from '../cards/DraftFields'
import { PassageList } from '../cards/PassageList'
import { RecordCard } from '../cards/RecordCard'
import cards from '../cards/RecordCard.module.css'
import { type CardDraft, useCardDraft } from '../cards/useCardDraft'

/**
 * `as const` keeps each key as its literal type where it would otherwise widen to string. Being
 * outside the component, the list is the same object on every render.
 */
const FIELDS = [
  {
    key: 'name',
    label: 'Name',
    rows: 1,
    hint: 'Renaming updates every code and extract linked to this theme.',
  },
  { key: 'description', label: 'Description', rows: 2 },
  { key: 'memo', label: 'Researcher memo', rows: 3 },
] as const

interface ThemeCardProps {
  projectId: string
  theme: LegacyTheme
  /**
   * Worked out by the parent. The type follows whatever themeMaterial returns, so a change there
   * reaches this card without a second declaration to keep in step.
   */
  material: ReturnType<typeof themeMaterial>
  isOpen: boolean
  /**
   * Takes the id, so the parent can hand the same function to every card; the callbacks below are
   * made for one theme each.
   */
  onToggle: (id: string) => void
  onColor: (color: string) => void
  /**
   * The boolean comes from the parent's `act` and is passed on to the card's buttons, so they can
   * learn how the save went.
   */
  onSave: (draft: CardDraft) => Promise<boolean>
  onClose: () => void
  onRemove: () => void
}

/** A theme with its codes, and what was said under them. */
export function ThemeCard(props: ThemeCardProps) {
  const { projectId, theme, material, onToggle } = props
  // Tied to the theme's id and not its name, which this very card can change.
  const edit = useCardDraft(projectId, theme.id)
  const navigate = useNavigate()
  return (
    <RecordCard
      record={theme}
      colorTitle={`Colour for "${theme.name}"`}
      isTouched={edit.isTouched}
      isOpen={props.isOpen}
      onToggle={onToggle}
      onColor={props.onColor}
      facts={material.counts}
      summary={
        theme.description && (
          <p className={`${cards.summary} ${text.twoLines}`}>{theme.description}</p>
        )
      }
    >
      <DraftFields of={FIELDS} stored={theme} draft={edit.draft} change={edit.change} />
      <CardButtons
        edit={edit}
        onSave={props.onSave}
        onClose={props.onClose}
        onRemove={props.onRemove}
      >
        <button
          type="button"
          className={buttons.button}
          onClick={() => navigate(`/projects/${projectId}/studio?kind=theme&ref=${theme.id}`)}
        >
          Open in Analysis
        </button>
      </CardButtons>
      {material.codes.map(({ code, passages }) => (
        <section key={code.id} aria-label={code.name}>
          <h3>
            <CodeChip {...code} />
          </h3>
          {passages.length === 0 && <p className={text.small}>Nothing is coded with it yet.</p>}
          <PassageList passages={passages} projectId={projectId} />
        </section>
      ))}
      <PassageList title="Linked passages" passages={material.passages} projectId={projectId} />
    </RecordCard>
  )
}
