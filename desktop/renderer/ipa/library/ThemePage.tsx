/*
 * Shows a coding theme with its description, a section of quote cards for each of its codes, the
 * passages beyond those, and the memos that mention it. The theme is found by id, but
 * themeMaterial and notesLinkingTo gather what belongs to it by its name. The page itself edits
 * nothing: a link leads to the project's themes, and the buttons select a code or a memo on the
 * desk.
 */
import { useMemo } from 'react'
import { Link } from 'react-router'
import { themeMaterial } from '../../coding/themeMaterial'
import buttons from '../../frame/controls/buttons.module.css'
import { Icon } from '../../frame/controls/Icon'
import { Section } from '../../frame/controls/Section'
import { notesLinkingTo } from '../../notes/noteNames'
import { recordIn } from '../../study/recordIn'
import { useAnnotations, useCodes, useNotes, useThemes } from '../../study/useStored'
import { NothingChosen } from '../NothingChosen'
import { Detail, DetailLink, DetailRows, DetailText } from './Details'
import { ItemPage, type LibraryItemProps, WrittenPart } from './ItemPage'
import { QuoteCards } from './QuoteCards'

/** A coding theme, with the codes, passages and memos that go with it. They know it by its name. */
export function ThemePage({ desk, id }: LibraryItemProps) {
  const { project } = desk
  const themes = useThemes(project.id).value
  const annotations = useAnnotations(project.id).value
  const theme = recordIn(themes, id)
  const codes = useCodes(project.id).value
  // The hooks below must run before the early return, so the name falls back to an empty text
  // while there is no theme. What is gathered for that is not shown, because the page returns
  // first.
  const name = theme?.name ?? ''
  // Gathered again only when the name or one of the two lists changes. Both lists may still be
  // undefined here, while they load.
  const material = useMemo(
    () => themeMaterial(name, codes, annotations),
    [name, codes, annotations],
  )
  // Until the note index has loaded, the page shows no memos and counts 0 of them, rather than
  // waiting for it.
  const { notes } = useNotes(project.id).value ?? { notes: [] }
  // Only loaded themes can tell that this one is missing. Before that, nothing is drawn.
  if (!theme) return themes && <NothingChosen />
  const memos = notesLinkingTo(notes, theme.name)
  // The last section depends on what was gathered. With codes and further passages it is called
  // "Other passages", and with codes alone it is left out. Without codes it is called "Passages"
  // and stays even when empty, so that its hint on how to gather evidence can be read.
  return (
    <ItemPage
      desk={desk}
      kind="Pattern"
      title={theme.name}
      color={theme.color}
      actions={
        <Link to={`/projects/${project.id}/themes`} className={buttons.button}>
          <Icon name="pencil" size={14} />
          Edit in Themes
        </Link>
      }
      about={material.counts}
      details={
        <>
          <h2>{theme.name}</h2>
          <Detail title="Linked">
            <DetailRows rows={{ Codes: material.codes.length, Memos: memos.length }} />
          </Detail>
          {memos.length > 0 && (
            <Detail title="Memos mentioning this theme">
              {memos.map(({ rel_path, name }) => (
                <DetailLink
                  key={rel_path}
                  name={name}
                  open={() => desk.select({ kind: 'memo', id: rel_path })}
                />
              ))}
            </Detail>
          )}
          <DetailText title="Memo" text={theme.memo} />
        </>
      }
    >
      <WrittenPart title="Description">{theme.description}</WrittenPart>
      {material.codes.map(({ code, passages }) => (
        <Section
          key={code.id}
          title={code.name}
          count={passages.length}
          actions={
            <button
              type="button"
              aria-label={`Open ${code.name}`}
              className={buttons.quiet}
              onClick={() => desk.select({ kind: 'code', id: code.id })}
            >
              Open
            </button>
          }
        >
          <QuoteCards desk={desk} passages={passages} none="Nothing is coded with it yet." />
        </Section>
      ))}
      {(material.passages.length > 0 || material.codes.length === 0) && (
        <Section title={material.codes.length > 0 ? 'Other passages' : 'Passages'}>
          <QuoteCards
            desk={desk}
            passages={material.passages}
            none="Highlight a passage in a transcript and choose “Link to theme” to gather evidence here."
          />
        </Section>
      )}
    </ItemPage>
  )
}
