/*
 * Writes two CSV tables about the themes of a project: extract counts by theme and interview, and
 * the quotations with their themes. Both exports filter the theme names they print, sort the rows
 * before the header goes on top, and pass the table to writeIpaTable, which writes the file and
 * then the audit line.
 */
import type { Annotation } from '../../../shared/coding/annotations'
import type { DataFileOptions } from '../../../shared/export/exportStyle'
import { groupFinder } from '../../../shared/ipa/groupFinder'
import { personSaying } from '../../../shared/speakers/whoSays'
import { comparisonCases } from '../../../shared/studio/comparisonCases'
import { type Cell, csvText } from '../../export/csvText'
import { shownStudy } from '../../export/interviewLabel'
import { spreadsheetTime } from '../../export/spreadsheetTime'
import { writeExport } from '../../export/writeExport'
import { auditLog } from '../../store/auditTrail'
import { listAnnotations } from '../coding/annotations'
import { exportAnnotations, exportTextFilter, isThemed } from '../coding/exportAnnotations'
import { listIpa } from './ipaThemes'

type Options = DataFileOptions | null | undefined

export function writeIpaTable(
  projectId: string,
  label: string,
  rows: readonly (readonly Cell[])[],
  entry: string,
  options: Options,
): string {
  const text = csvText(rows, { quoteAll: true, lineEnd: '\n' })
  // The file comes before the audit line, so an export that throws is not logged as done.
  const path = writeExport(projectId, label, 'csv', text, options)
  auditLog(projectId, entry)
  return path
}

/**
 * This collator sorts symbols before letters and digits, which is why the "~" in compareNames puts
 * an empty name ahead of "Loss".
 */
const { compare } = new Intl.Collator()

/** What has no name, such as the group of an ungrouped theme, comes first. */
const compareNames = (first: Cell, second: Cell): number =>
  compare(String(first || '~'), String(second || '~'))

/** How many extracts of each interview belong to each personal theme. */
export function exportCrossCaseMatrix(projectId: string, options: Options): string {
  const filter = exportTextFilter(projectId, options)
  const annotations = listAnnotations(projectId)
  const study = shownStudy(projectId, filter.pseudonymises)
  // What is left of an interview that is gone remembers its title.
  const remembered = filter.pseudonymises
    ? annotations.map((one) => ({ ...one, transcript_title: '' }))
    : annotations
  // With pseudonyms on, the titles were blanked above, so no column can take its label from a
  // title that an extract has stored.
  const cases = comparisonCases(study.transcripts, remembered)
  const header = ['GET', 'PET', ...cases.map(({ label }) => `${filter(label)} (extracts)`)]
  const counts = countByTheme(annotations)
  // A theme that no extract names still gets a row, with a total of 0. Counts of 2 and 1 in two
  // interviews give a total of 3, and an interview without extracts leaves its cell undefined.
  const rows = listIpa(projectId).pets.map(({ name, get }): Cell[] => {
    const byInterview = counts.get(name) ?? new Map<string, number>()
    const total = [...byInterview.values()].reduce((sum, count) => sum + count, 0)
    return [filter(get), filter(name), ...cases.map(({ id }) => byInterview.get(id)), total]
  })
  // Sorted by the filtered names, as the reader sees them, and before the header is added, or the
  // header would be sorted in among the themes.
  rows.sort((a, b) => compareNames(a[0], b[0]) || compareNames(a[1], b[1]))
  const table = [[...header, 'Total extracts'], ...rows]
  return writeIpaTable(projectId, 'Cross-case matrix', table, 'cross-case matrix exported', options)
}

/** By the name of the personal theme, then by interview. */
function countByTheme(annotations: readonly Annotation[]) {
  const counts = new Map<string, Map<string, number>>()
  for (const { pet, transcript_id } of annotations) {
    const byInterview = counts.get(pet) ?? new Map<string, number>()
    // Map.set returns the map itself, so the inner map is updated and stored in one expression.
    // For a theme already met, the same map is put back.
    counts.set(pet, byInterview.set(transcript_id, (byInterview.get(transcript_id) ?? 0) + 1))
  }
  return counts
}

export async function exportQuoteTableByGet(projectId: string, options: Options): Promise<string> {
  const filter = exportTextFilter(projectId, options)
  const quotations = await exportAnnotations(projectId, filter, isThemed)
  // The group is looked up from the unfiltered record; the filter is applied to the answer, as
  // stored names are what link themes.
  const groupOf = groupFinder(listIpa(projectId).pets)
  const rows = quotations
    .filter(({ pet }) => pet)
    .map((one) => [
      filter(groupOf(one)),
      filter(one.pet),
      personSaying(one),
      one.where,
      one.line_number,
      spreadsheetTime(one.timestamp),
      one.quote,
      one.memo,
    ])
  // The indexes follow the columns of the header below: 0 is GET, 1 PET, 2 Participant and 4 Line.
  // Moving a column means changing them too. Lines are compared as numbers, so 9 comes before 10.
  rows.sort(
    (a, b) =>
      compareNames(a[0], b[0]) ||
      compareNames(a[1], b[1]) ||
      compareNames(a[2], b[2]) ||
      Number(a[4]) - Number(b[4]),
  )
  const header = ['GET', 'PET', 'Participant', 'Transcript', 'Line', 'Timestamp', 'Quote', 'Memo']
  const table = [header, ...rows]
  return writeIpaTable(
    projectId,
    'Quotations by group theme',
    table,
    'quote table by GET exported',
    options,
  )
}
