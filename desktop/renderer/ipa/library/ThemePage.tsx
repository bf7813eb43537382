import { useMemo } from 'react'
import { Link } from 'react-router'
import { countOf } from '../../../shared/plain/countOf'
import buttons from '../../frame/controls/buttons.module.css'
import chips from '../../frame/controls/chips.module.css'
import { Icon } from '../../frame/controls/Icon'
import { Section } from '../../frame/controls/Section'
import { notesLinkingTo } from '../../notes/noteNames'
import { recordIn } from '../../study/recordIn'
import { useAnnotations, useCodes, useNotes, useThemes } from '../../study/useStored'
import { NothingChosen } from '../NothingChosen'
import { Detail, DetailLink, DetailRows, DetailText } from './Details'
import { Dot } from './Dot'
import { ItemPage, type LibraryItemProps, WrittenPart } from './ItemPage'
import { QuoteCards } from './QuoteCards'

/** A coding theme, with the codes, passages and memos that go with it. They know it by its name. */
export function ThemePage({ desk, id }: LibraryItemProps) {
  const { project } = desk
  const themes = useThemes(project.id).value
  const annotations = useAnnotations(project.id).value
  const theme = recordIn(themes, id)
  const name = theme?.name
  const passages = useMemo(
    () => annotations?.filter((passage) => passage.theme === name) ?? [],
    [annotations, name],
  )
  const codes = (useCodes(project.id).value ?? []).filter((code) => code.linked_theme === name)
  const { notes } = useNotes(project.id).value ?? { notes: [] }
  if (!theme) return themes && <NothingChosen />
  const memos = notesLinkingTo(notes, theme.name)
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
      about={`${countOf(codes.length, 'linked code')} · ${countOf(passages.length, 'linked passage')}`}
      details={
        <>
          <h2>{theme.name}</h2>
          <Detail title="Linked">
            <DetailRows
              rows={{ Codes: codes.length, Passages: passages.length, Memos: memos.length }}
            />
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
      {codes.length > 0 && (
        <Section title="Codes under this theme">
          <div className={chips.chips}>
            {codes.map((code) => (
              <button
                key={code.id}
                type="button"
                title={code.name}
                className={chips.chip}
                onClick={() => desk.select({ kind: 'code', id: code.id })}
              >
                {code.color && <Dot colour={code.color} />}
                {code.name}
              </button>
            ))}
          </div>
        </Section>
      )}
      <Section title="Passages">
        <QuoteCards
          desk={desk}
          passages={passages}
          none="Highlight a passage in a transcript and choose “Link to theme” to gather evidence here."
        />
      </Section>
    </ItemPage>
  )
}
