/*
 * Turns the codebook of a study into Markdown, with a section for each code, and hands the joined
 * lines to writeExport. One filter made from the options goes over names and texts, while labels
 * and counts are written as they are.
 */
import { CODE_FIELDS, CODE_TEXTS, type Code } from '../../../shared/coding/codes'
import type { DataFileOptions } from '../../../shared/export/exportStyle'
import { writeExport } from '../../export/writeExport'
import { listAnnotations } from '../coding/annotations'
import { listCodes } from '../coding/codes'
import { exportTextFilter, type TextFilter } from '../coding/exportAnnotations'

const HEADING = [
  '# Codebook',
  '',
  '_Generated from codebook.json: edit codes in Kelpwick’s Codebook screen._',
  '',
]

export function exportCodebookMarkdown(
  projectId: string,
  options: DataFileOptions | null | undefined,
): string {
  const filter = exportTextFilter(projectId, options)
  const annotations = listAnnotations(projectId)
  const codes = listCodes(projectId).flatMap((code) => {
    // An extract with two codes counts under both, so the numbers can add up to more than there
    // are extracts.
    const extracts = annotations.filter(({ code_ids }) => code_ids.includes(code.id))
    return codeLines(code, extracts.length, filter)
  })
  return writeExport(projectId, 'Codebook', 'md', [...HEADING, ...codes].join('\n'), options)
}

const codeLines = (code: Code, extracts: number, filter: TextFilter): string[] => [
  `## ${filter(code.name)}`,
  '',
  ...CODE_TEXTS.flatMap((text) => {
    const { exportedAs } = CODE_FIELDS[text]
    const words = filter(code[text])
    // Judged after filtering: an empty theme would otherwise be written as "[[]]", a link to
    // nothing.
    const isLink = text === 'linked_theme' && words !== ''
    return exportedAs ? `- **${exportedAs}:** ${isLink ? `[[${words}]]` : words}` : []
  }),
  `- **Extracts:** ${extracts}`,
  '',
  '---',
  '',
]
