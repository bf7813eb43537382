import { useNavigate } from 'react-router'
import type { Annotation } from '../../../shared/coding/annotations'
import type { Code, LegacyTheme } from '../../../shared/coding/codes'
import { countOf } from '../../../shared/plain/countOf'
import buttons from '../../frame/controls/buttons.module.css'
import text from '../../frame/controls/text.module.css'
import { CardButtons } from '../cards/CardButtons'
import { CodeChip } from '../cards/CodeChip'
import { DraftFields } from '../cards/DraftFields'
import { PassageList } from '../cards/PassageList'
import { RecordCard } from '../cards/RecordCard'
import cards from '../cards/RecordCard.module.css'
import { type CardDraft, useCardDraft } from '../cards/useCardDraft'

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
  codes: readonly Code[]
  passages: readonly Annotation[]
  isOpen: boolean
  onToggle: (id: string) => void
  onColor: (color: string) => void
  onSave: (draft: CardDraft) => Promise<boolean>
  onClose: () => void
  onRemove: () => void
}

/** A theme with the codes and passages that name it. */
export function ThemeCard(props: ThemeCardProps) {
  const { projectId, theme, codes, passages, onToggle } = props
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
      facts={`${countOf(codes.length, 'code')} · ${countOf(passages.length, 'extract')}`}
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
          onClick={() => navigate(`/projects/${projectId}/studio`)}
        >
          Open in Analysis
        </button>
      </CardButtons>
      {codes.length > 0 && (
        <section aria-label="Linked codes">
          <h3>Linked codes</h3>
          <div className={cards.chips}>
            {codes.map((code) => (
              <CodeChip key={code.id} {...code} />
            ))}
          </div>
        </section>
      )}
      <PassageList title="Linked passages" passages={passages} projectId={projectId} />
    </RecordCard>
  )
}
