/*
 * Builds a Markdown text of a project's IPA themes and returns what writeExport answers for it.
 * One filter from exportTextFilter serves the quotations, the choice of themes and the names and
 * memos printed here. The nested helpers return lists of lines, so group themes, each with its
 * personal themes, can be laid out first and the ungrouped ones last, before everything is joined
 * once at the end.
 */
import type { DataFileOptions } from '../../../shared/export/exportStyle'
import type { PersonalTheme } from '../../../shared/ipa/ipaThemes'
import { writeExport } from '../../export/writeExport'
import { auditLog } from '../../store/auditTrail'
import { exportAnnotations, exportTextFilter, isThemed } from '../coding/exportAnnotations'
import { markdownQuotation } from '../studio/markdownQuotation'
import { themesToShow } from './themesToShow'

/** The themes with their quotations, as text. */
export async function exportIpaSummary(
  projectId: string,
  options: DataFileOptions | null | undefined,
): Promise<string> {
  const filter = exportTextFilter(projectId, options)
  const quotations = await exportAnnotations(projectId, filter, isThemed)
  const { pets, gets } = themesToShow(projectId, filter)

  /** A paragraph, when there is anything to say. */
  const noted = (label: string, text: string | undefined) =>
    text ? [`${label}: ${filter(text)}`, ''] : []
  // Themes and quotations are linked by stored name, so the match uses the unfiltered name and the
  // filter touches just what is printed.
  const petLines = (pet: PersonalTheme): string[] => [
    `### PET: ${filter(pet.name)}`,
    ...(pet.participant_pseudonym ? [`Participant: ${filter(pet.participant_pseudonym)}`] : []),
    ...(pet.memo ? ['', `Memo: ${filter(pet.memo)}`] : []),
    ...quotations
      .filter((quotation) => quotation.pet === pet.name)
      .flatMap((quotation) => {
        const { who, where, line_number, timestamp } = quotation
        const place = [who, where, `L${line_number}`].filter(Boolean).join(', ')
        const time = timestamp && ` [${timestamp}]`
        return ['', markdownQuotation(quotation.quote), `> Source: ${place}${time}`]
      }),
    '',
  ]
  const groupLines = gets.flatMap((get) => [
    `## GET: ${filter(get.name)}`,
    '',
    ...noted('Memo', get.memo),
    ...noted('Convergence', get.convergence_notes),
    ...noted('Divergence', get.divergence_notes),
    ...pets.filter((pet) => pet.get === get.name).flatMap(petLines),
  ])
  // Collected ahead of the lines because their heading is printed only when there is at least one
  // such theme.
  const ungrouped = pets.filter((pet) => !pet.get)
  const lines = [
    '# IPA summary',
    '',
    ...groupLines,
    ...(ungrouped.length ? ['## PETs not yet grouped into a GET', ''] : []),
    ...ungrouped.flatMap(petLines),
  ]
  const path = writeExport(projectId, 'IPA summary', 'md', lines.join('\n'), options)
  auditLog(projectId, 'IPA summary exported')
  return path
}
