import type { Code } from '../../../shared/coding/codes'
import { writeExport } from '../../export/writeExport'
import { listAnnotations } from '../coding/annotations'
import { listCodes } from '../coding/codes'

const HEADING = [
  '# Codebook',
  '',
  '_Generated from codebook.json: edit codes in Kelpwick’s Codebook screen._',
  '',
]

export function exportCodebookMarkdown(projectId: string): string {
  const annotations = listAnnotations(projectId)
  const codes = listCodes(projectId).flatMap((code) => {
    const extracts = annotations.filter(({ code_ids }) => code_ids.includes(code.id))
    return codeLines(code, extracts.length)
  })
  return writeExport(projectId, 'Codebook', 'md', [...HEADING, ...codes].join('\n'))
}

const codeLines = (code: Code, extracts: number): string[] => [
  `## ${code.name}`,
  '',
  `- **Short definition:** ${code.short_definition}`,
  `- **Detailed definition:** ${code.detailed_definition}`,
  `- **Inclusion criteria:** ${code.inclusion_criteria}`,
  `- **Exclusion criteria:** ${code.exclusion_criteria}`,
  `- **Example quote:** ${code.example_quote}`,
  `- **Linked theme:** ${code.linked_theme && `[[${code.linked_theme}]]`}`,
  `- **Extracts:** ${extracts}`,
  '',
  '---',
  '',
]
