/*
 * Groups the quotations under the headings of the chosen view and draws each group as a table or
 * as cards. Grouping covers all the quotations, but only the rows in reach are drawn, and a group
 * without such rows is left out for now. Names of codes, themes and speakers are worked out here
 * and serve both the headings and the rows.
 */
import type { Annotation } from '../../../shared/coding/annotations'
import type { Code } from '../../../shared/coding/codes'
import { themesOf } from '../../../shared/coding/themesOf'
import { addTo } from '../../../shared/plain/addTo'
import { countOf } from '../../../shared/plain/countOf'
import { EmptyState } from '../../frame/controls/EmptyState'
import { Section } from '../../frame/controls/Section'
import sections from '../../frame/controls/Section.module.css'
import text from '../../frame/controls/text.module.css'
import { useRowsInReach } from '../../frame/useRowsInReach'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { recordIn } from '../../study/recordIn'
import { useProject, useQuotationPlaces } from '../../study/useStored'
import { saidIn, whoSaysIn } from '../../study/whoSaysIn'
import { QuotationCard } from './QuotationCard'
import { QuoteTable } from './QuoteTable'
import { headingOf, type QuoteView } from './quoteViews'
import type { Mark } from './useMarks'

interface QuoteListProps {
  projectId: string
  /** Those that pass the filters, in their order. */
  quotations: readonly Annotation[]
  view: QuoteView
  codes: readonly Code[] | undefined
  mark: Mark
  isBankEmpty: boolean
}

/** The quotations in the view that was chosen, under the headings that it has. */
export function QuoteList(props: QuoteListProps) {
  const { projectId, quotations, view, codes, mark, isBankEmpty } = props
  const interviews = useProject(projectId).value?.transcripts
  const places = useQuotationPlaces(projectId).value
  // An id whose code isn't found adds nothing, because flatMap drops the empty array. No stray
  // comma is left between the names.
  const codeNames = ({ code_ids }: Annotation) =>
    code_ids.flatMap((id) => recordIn(codes, id)?.name || []).join(', ')
  const themeNames = (quotation: Annotation) => themesOf([quotation], codes ?? []).join(', ')
  const whoSays = (quotation: Annotation) => whoSaysIn(interviews, quotation)
  const names = { code: codeNames, theme: themeNames, participant: whoSays }
  // Made before the rows in reach are picked, so a heading doesn't depend on how far the list has
  // been drawn.
  const groups = groupsOf(quotations, (quotation) => headingOf(view, quotation, names))
  // The groups are laid end to end first. Rows thus come into reach in the order in which they are
  // drawn, not in the order of the quotations passed in.
  const { rows, end } = useRowsInReach(groups.flatMap(([, group]) => group))
  const steady = useSteadyFocus<HTMLDivElement>()
  // Stands after all the hooks, since React needs the same hooks in the same order on every
  // render, also when the list becomes empty.
  if (quotations.length === 0) return <NoQuotations isBankEmpty={isBankEmpty} />

  // Holds the quotation objects themselves, so the lookup below goes by identity and not by id.
  const reached = new Set(rows)
  return (
    <div {...steady} className={sections.sections}>
      {groups.map(([name, group]) => {
        // Places and speakers are looked up only for the rows that get drawn.
        const drawn = group
          .filter((quotation) => reached.has(quotation))
          .map((quotation) => {
            const place = recordIn(places, quotation.id)
            const said = saidIn(interviews, quotation)
            return { projectId, quotation, said, place, codes, mark }
          })
        if (drawn.length === 0) return null
        // A table is drawn without the heading; the name serves only as its key.
        if (view === 'table')
          return (
            <QuoteTable key={name} rows={drawn} codeNames={codeNames} themeNames={themeNames} />
          )
        const cards = (
          <ul key={name}>
            {drawn.map((each) => (
              <QuotationCard key={each.quotation.id} {...each} />
            ))}
          </ul>
        )
        // A group with no name gets its cards without a section around them.
        if (!name) return cards
        // Counts the whole group: with 40 quotations of which 10 are drawn, the heading still says
        // 40 quotes.
        return (
          <Section key={name} title={name} count={countOf(group.length, 'quote')}>
            {cards}
          </Section>
        )
      })}
      {end}
    </div>
  )
}

/** In the order of their headings. */
function groupsOf(
  quotations: readonly Annotation[],
  nameOf: (quotation: Annotation) => string,
): [name: string, quotations: Annotation[]][] {
  const groups = new Map<string, Annotation[]>()
  for (const quotation of quotations) addTo(groups, nameOf(quotation), quotation)
  // A heading comes before a longer one that begins with it, as “Home” before “Home, Sea”.
  return [...groups].sort(([one], [other]) => one.localeCompare(other))
}

/**
 * Tells an empty bank, which gets advice on how to fill it, from filters that let nothing through.
 */
const NoQuotations = ({ isBankEmpty }: Pick<QuoteListProps, 'isBankEmpty'>) =>
  isBankEmpty ? (
    <EmptyState title="Passages you save while reading an interview will appear here.">
      Highlight text in a transcript and choose “Save as quotation”. Then compare extracts here,
      track strong examples and prepare write-up material.
    </EmptyState>
  ) : (
    <p className={text.quiet}>No quotations match the filters.</p>
  )
