/*
 * Joins personal themes and quotations by name into plain blocks that a group summary can be
 * rendered from. One text filter, made from the export options, goes to the loaders of quotations
 * and themes and is applied again to the names and notes copied here. Comparisons use the names as
 * loaded, before that last filtering, because a filtered name need not equal the stored one.
 */
import type { GetSummaryBlock } from '../../../shared/export/documentPayloads'
import type { DataFileOptions } from '../../../shared/export/exportStyle'
import { groupFinder } from '../../../shared/ipa/groupFinder'
import type { GroupTheme, PersonalTheme } from '../../../shared/ipa/ipaThemes'
import { isStandInName } from '../../../shared/speakers/isStandInName'
import {
  exportAnnotations,
  exportTextFilter,
  isThemed,
  type TextFilter,
} from '../coding/exportAnnotations'
import type { ResolvedQuotation } from '../coding/sourceEvidence'
import { distinctNames } from '../studio/distinctNames'
import { themesToShow } from './themesToShow'

/** What the summary of the group themes shows: a block for each, and one for the themes in no group. */
export async function buildGetSummaryPayload(
  projectId: string,
  options: DataFileOptions | null | undefined,
): Promise<GetSummaryBlock[]> {
  const filter = exportTextFilter(projectId, options)
  const quotations = await exportAnnotations(projectId, filter, isThemed)
  const { pets, gets } = themesToShow(projectId, filter)
  const petRow = (pet: PersonalTheme) => ({
    name: filter(pet.name),
    participant: filter(pet.participant_pseudonym),
    summary: filter(pet.summary),
    extract_count: quotations.filter((quotation) => quotation.pet === pet.name).length,
  })
  const quoteRow = (quotation: ResolvedQuotation) => ({
    quote: quotation.quote,
    participant: quotation.who,
    transcript: quotation.where,
    line: quotation.line_number,
    timestamp: quotation.timestamp,
    pet: filter(quotation.pet),
  })
  // A quotation reaches a group through its personal theme or by naming the group itself, so a
  // block can hold more quotations than its members' extract counts add up to.
  const groupOf = groupFinder(pets)
  const blocks = gets.map((get): GetSummaryBlock => {
    const members = pets.filter((pet) => pet.get === get.name)
    const rows = members.map(petRow)
    const own = quotations.filter((one) => groupOf(one) === get.name)
    // Questions by the interviewer stay among the quotes but add nobody to the participants.
    const speakers = own
      .filter(({ isAsked }) => !isAsked)
      // Whoever has no name is known by the interview, as the owner of a theme is.
      .map(({ who, where }) => (isStandInName(who) ? where : who))
    // Owners of member themes count even when no quotation of theirs is in the group.
    const participants = [...rows.map(({ participant }) => participant), ...speakers]
    return {
      name: filter(get.name),
      memo: filter(get.memo),
      convergence: filter(get.convergence_notes),
      divergence: filter(get.divergence_notes),
      participants: distinctNames(participants).sort(),
      subthemes: subthemeSummaries(get, filter),
      pets: rows,
      quotes: own.map(quoteRow),
    }
  })
  const ungrouped = pets.filter((pet) => !pet.get)
  if (ungrouped.length === 0) return blocks
  // Holds unfiltered names, since they are matched against quotation.pet below. Participants of
  // this block are the theme owners alone.
  const names = new Set(ungrouped.map(({ name }) => name))
  const rows = ungrouped.map(petRow)
  blocks.push({
    name: 'PETs not yet grouped into a GET',
    memo: '',
    convergence: '',
    divergence: '',
    participants: distinctNames(rows.map(({ participant }) => participant)).sort(),
    subthemes: [],
    pets: rows,
    quotes: quotations.filter(({ pet }) => names.has(pet)).map(quoteRow),
  })
  return blocks
}

/**
 * A group stored without subthemes gives an empty list.
 */
export const subthemeSummaries = ({ subthemes = [] }: GroupTheme, filter: TextFilter) =>
  subthemes.map(({ name, divergent, pet_names }) => ({
    name: filter(name),
    divergent,
    pets: pet_names.map(filter),
  }))
