import type { AnalysisSection } from '../../../shared/export/documentPayloads'
import { onOneLine } from '../../../shared/plain/onOneLine'

/** A section's heading under its small line, if it has one. A line break would end either. */
export const markdownHeading = ({ kicker, heading }: AnalysisSection): string[] => [
  ...(kicker ? [`*${onOneLine(kicker)}*`, ''] : []),
  `## ${onOneLine(heading)}`,
  '',
]
