/*
 * Shows one code on a page of its own: it is looked up by id among the study's codes, and the
 * stored annotations are narrowed to those that carry that id. This one list feeds both passage
 * counts and the cards. The code's texts either have a fixed place, and are then named in
 * `PLACED`, or come through the loop over `CODE_TEXTS`, so a field added there turns up in the
 * details by itself. The definitions are only read here; changing them is left to the codebook, to
 * which a link leads.
 */
import { useMemo } from 'react'
import { Link } from 'react-router'
import { CODE_FIELDS, CODE_TEXTS } from '../../../shared/coding/codes'
import { countOf } from '../../../shared/plain/countOf'
import buttons from '../../frame/controls/buttons.module.css'
import { Icon } from '../../frame/controls/Icon'
import { Section } from '../../frame/controls/Section'
import { recordIn } from '../../study/recordIn'
import { useAnnotations, useCodes } from '../../study/useStored'
import { NothingChosen } from '../NothingChosen'
import { Detail, DetailRows, DetailText } from './Details'
import { ItemPage, type LibraryItemProps, WrittenPart } from './ItemPage'
import { QuoteCards } from './QuoteCards'

/** Texts with a place of their own on the page. */
const PLACED: readonly string[] = [
  'short_definition',
  'detailed_definition',
  'linked_theme',
  'example_quote',
  'memo',
]

/** A code: what it means, and what carries it. */
export function CodePage({ desk, id }: LibraryItemProps) {
  const { project } = desk
  const codes = useCodes(project.id).value
  const annotations = useAnnotations(project.id).value
  // Worked out again only when the annotations or the id change. Until the annotations are there
  // the list is empty, and the counts say 0. A passage with the codes a and b is found on the
  // pages of both.
  const passages = useMemo(
    () => annotations?.filter(({ code_ids }) => code_ids.includes(id)) ?? [],
    [annotations, id],
  )
  const code = recordIn(codes, id)
  // Nothing is drawn while the codes are still loading; an id that isn't among the loaded ones
  // gets the placeholder. This return has to stay below the hooks, since React needs the same
  // hooks called at each render.
  if (!code) return codes && <NothingChosen />
  const { name, short_definition, linked_theme, example_quote } = code
  return (
    <ItemPage
      desk={desk}
      kind="Label"
      title={name}
      color={code.color}
      actions={
        <>
          <Link to={`/projects/${project.id}/quotes`} className={buttons.quiet}>
            <Icon name="quote" size={14} />
            Saved quotations
          </Link>
          <Link to={`/projects/${project.id}/codebook`} className={buttons.button}>
            <Icon name="pencil" size={14} />
            Edit in Codebook
          </Link>
        </>
      }
      about={`${countOf(passages.length, 'linked passage')} : definitions live in the codebook; passages reference them, so renaming is always safe.`}
      details={
        <>
          <h2>{name}</h2>
          <DetailText title="Definition" text={short_definition} none="No short definition yet." />
          {CODE_TEXTS.filter((name) => !PLACED.includes(name)).map((name) => (
            <DetailText
              key={name}
              title={CODE_FIELDS[name].label}
              text={code[name] ?? ''}
              none="Not set"
            />
          ))}
          <Detail title="Links">
            <DetailRows rows={{ Theme: linked_theme, Passages: passages.length }} />
          </Detail>
          <DetailText title="Example quotation" text={example_quote && `“${example_quote}”`} />
          <DetailText title="Memo" text={code.memo ?? ''} />
        </>
      }
    >
      <WrittenPart title="Short definition">{short_definition}</WrittenPart>
      <WrittenPart title="Detailed definition">{code.detailed_definition}</WrittenPart>
      <Section title="Passages">
        <QuoteCards
          desk={desk}
          passages={passages}
          none="Highlight a passage in a transcript and choose “Add code” to link it here."
        />
      </Section>
    </ItemPage>
  )
}
