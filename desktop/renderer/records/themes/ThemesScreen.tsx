/*
 * Shows the themes of a study as cards and carries out what is done to them: adding, colouring,
 * saving and deleting. Themes, codes and annotations are read separately, and themeMaterial brings
 * them together for each card by the theme's name. Changes go through `act`, under a key made of
 * the action and its target, and `told` is drawn below the header. One open id is shared by the
 * whole list, so opening a card closes the one before.
 */
import { useParams } from 'react-router'
import type { LegacyTheme } from '../../../shared/coding/codes'
import { themeMaterial } from '../../coding/themeMaterial'
import { api } from '../../frame/api'
import { EmptyState } from '../../frame/controls/EmptyState'
import { Icon } from '../../frame/controls/Icon'
import { PageHeader } from '../../frame/controls/PageHeader'
import { Page } from '../../frame/Page'
import { useRowsInReach } from '../../frame/useRowsInReach'
import { ReadState } from '../../study/ReadState'
import { useAnnotations, useCodes, useThemes } from '../../study/useStored'
import { NewRecord } from '../cards/NewRecord'
import { useForgetsGoneCards } from '../cards/useCardDraft'
import { besides, useOpenCard } from '../cards/useOpenCard'
import { useActions } from '../useActions'
import { useHistoryKeys } from '../useHistoryKeys'
import { ThemeCard } from './ThemeCard'

/** The themes of a study. Another study starts them afresh. */
export function ThemesScreen() {
  const { projectId = '' } = useParams()
  // The key makes React mount a new Themes when the project changes. Without it, hook state such
  // as the open card would pass from one study to the next.
  return <Themes key={projectId} projectId={projectId} />
}

function Themes({ projectId }: { projectId: string }) {
  const read = useThemes(projectId)
  // The empty list lets the hooks below run before the themes are read. The empty state tests
  // `read.value` itself, so it doesn't claim that there are no themes while they are still
  // loading.
  const themes = read.value ?? []
  const codebook = useCodes(projectId)
  const extracts = useAnnotations(projectId)
  // Cards are drawn for `rows` alone, with `end` right after the list, while the search for a
  // neighbour on deletion goes through all the themes.
  const { rows, end } = useRowsInReach(themes)
  const { act, say, told } = useActions(projectId)
  useHistoryKeys(projectId, { act, say })
  const cards = useOpenCard()

  useForgetsGoneCards(projectId)

  async function remove({ id, name }: LegacyTheme) {
    // Chosen before the deletion, from a list that still holds the theme being removed.
    const heir = besides(themes, id)
    const isRemoved = await act(
      `delete ${id}`,
      () => api.themes.remove(projectId, id),
      `“${name}” deleted. Codes and passages that mention it keep its name as plain text.`,
    )
    // Focus moves on only if the deletion went through; otherwise the card is still there, and
    // moving away from it would mislead.
    if (isRemoved) cards.focus(heir)
  }

  // Cards appear as soon as the themes are read, even if codes or annotations are still on their
  // way: themeMaterial gets their values as they are and is called again on each render. Material
  // is matched by name, but opening, updating and deleting go by id, so a rename doesn't disturb
  // them.
  return (
    <Page>
      <PageHeader
        title="Themes"
        subtitle="Patterns across your data: each theme gathers its linked codes, passages and memos."
      />
      {told}
      <ReadState of={[read, codebook, extracts]} waiting="Opening themes…" />
      <NewRecord
        placeholder="New theme name…"
        hint="You can also link a highlighted passage to a theme directly from a transcript."
        onAdd={(name) => act(`add ${name}`, () => api.themes.add(projectId, { name }))}
      >
        <Icon name="plus" size={14} /> Add theme
      </NewRecord>
      {read.value?.length === 0 && (
        <EmptyState title="Themes can be built from linked codes, quotations and memos.">
          Create a theme when you notice a pattern across passages. Codes link to a theme in the
          codebook; passages link when you choose “Link to theme” in a transcript.
        </EmptyState>
      )}
      <ul>
        {rows.map((theme) => (
          <ThemeCard
            key={theme.id}
            projectId={projectId}
            theme={theme}
            material={themeMaterial(theme.name, codebook.value, extracts.value)}
            isOpen={theme.id === cards.openId}
            onToggle={cards.toggle}
            onColor={(color) =>
              act(`colour ${theme.id}`, () => api.themes.update(projectId, theme.id, { color }))
            }
            onSave={(draft) =>
              act(`save ${theme.id}`, () => api.themes.update(projectId, theme.id, draft))
            }
            onClose={() => cards.close(theme.id)}
            onRemove={() => remove(theme)}
          />
        ))}
      </ul>
      {end}
    </Page>
  )
}
