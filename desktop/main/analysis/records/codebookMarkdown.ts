import type { Code } from '../../../shared/coding/codes'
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
    const extracts = annotations.filter(({ code_ids }) => code_ids.includes(code.id))
    return codeLines(code, extracts.length, filter)
  })
  return writeExport(projectId, 'Codebook', 'md', [...HEADING, ...codes].join('\n'), options)
}

const codeLines = (code: Code, extracts: number, filter: TextFilter): string[] => [
  `## ${filter(code.name)}`,
  '',
  `- **Short definition:** ${filter(code.short_definition)}`,
  `- **Detailed definition:** ${filter(code.detailed_definition)}`,
  `- **Inclusion criteria:** ${filter(code.inclusion_criteria)}`,
  `- **Exclusion criteria:** ${filter(code.exclusion_criteria)}`,
  `- **Example quote:** ${filter(code.example_quote)}`,
  `- **Linked theme:** ${code.linked_theme && `[[${filter(code.linked_theme)}]]`}`,
  `- **Extracts:** ${extracts}`,
  '',
  '---',
  '',
]
