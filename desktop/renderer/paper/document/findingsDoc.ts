/*
 * Lays out an analysis as one list of paragraphs: the themes at a glance, then the sections with
 * their evidence and themes. The two exported builders call findings with a Looks, whose functions
 * make the kickers, remarks and evidence, so a change of order is made once for both. The list
 * goes through paraBlocks last, because closing up bullets needs the paragraph that follows.
 */
import type {
  AnalysisDocPayload,
  AnalysisSection,
  EvidenceRow,
  ThemeEvidenceBlock,
} from '../../../shared/export/documentPayloads'
import type { PaperSource } from '../../../shared/paper/paper'
import type { Built, PaperParagraph } from './documentModel'
import { evidenceParas, notesParas, plainEvidence, subthemeLine, subthemeParas } from './evidence'
import {
  bodyLines,
  bullet,
  label,
  para,
  paraBlocks,
  plainRemark,
  quiet,
  SOFT,
  words,
} from './paragraphs'

/** How the two looks differ; what stands in the document and in which order is the same. */
interface Looks {
  kicker: (text: string) => PaperParagraph
  /** Of a heading that stands under a kicker. */
  spaceUnderKicker: number
  remark: (text: string) => PaperParagraph
  /**
   * The plain look passes a function of the rows alone, so the indent has no effect there.
   */
  evidence: (rows: readonly EvidenceRow[] | undefined, indent: number) => PaperParagraph[]
}

export function findingsDoc({ data, description }: PaperSource): Built {
  const paras = findings(data as AnalysisDocPayload, {
    kicker: (text) =>
      para(label(text, { caps: true, colour: SOFT }), 'kicker', { keepWithNext: true }),
    spaceUnderKicker: 3,
    remark: quiet,
    evidence: (rows, indent) => evidenceParas(rows, description.pictures, indent),
  })
  return { blocks: paraBlocks(paras) }
}

export function plainFindings({ data }: PaperSource): Built {
  const payload = data as AnalysisDocPayload
  const paras = findings(payload, {
    // Spreading the remark keeps its hold on the next paragraph. The space goes above the kicker,
    // and with spaceUnderKicker at 0 its heading adds none between them.
    kicker: (text) => ({ ...plainRemark(text), before: 24, after: 0 }),
    spaceUnderKicker: 0,
    remark: plainRemark,
    evidence: plainEvidence,
  })
  return { subtitle: payload.subtitle, blocks: paraBlocks(paras) }
}

const findings = ({ overview = [], sections }: AnalysisDocPayload, looks: Looks) => [
  ...(overview.length > 0 ? [para(words('Group themes at a glance'), 'h1')] : []),
  ...overview.flatMap((theme) => [
    para(words(theme.name), 'h2'),
    ...contributors(theme.participants, looks.remark),
    ...theme.pets.map(bullet),
    ...theme.subthemes.map((one) => bullet(subthemeLine(one, 'Subtheme: '))),
    ...notesParas(theme.notes),
  ]),
  ...sections.flatMap((section) => sectionParas(section, looks)),
]

/**
 * An empty list gives no paragraph, so callers can spread the result without a check of their own.
 */
export const contributors = (
  participants: readonly string[],
  remark: Looks['remark'],
): PaperParagraph[] =>
  participants.length > 0 ? [remark(`Contributing participants: ${participants.join(', ')}`)] : []

/**
 * The heading's space above is set only under a kicker; otherwise its style decides. With
 * stays_together, each paragraph of the notes holds on to the next, and the last one to whatever
 * follows the notes. A closing note without text loses its heading too.
 */
const sectionParas = (section: AnalysisSection, looks: Looks): PaperParagraph[] => [
  ...(section.kicker ? [looks.kicker(section.kicker)] : []),
  para(words(section.heading), 'h1', section.kicker ? { before: looks.spaceUnderKicker } : {}),
  ...(section.meta ? [looks.remark(section.meta)] : []),
  ...subthemeParas(section.subthemes),
  ...notesParas(section.notes).map((note) => ({ ...note, keepWithNext: section.stays_together })),
  ...looks.evidence(section.evidence, 0),
  ...(section.closing_notes ?? []).flatMap(([name, text]) =>
    text ? [para(words(name), 'h3'), ...bodyLines(text)] : [],
  ),
  ...(section.themes ?? []).flatMap((theme) => themeParas(theme, looks)),
]

/**
 * A theme's evidence begins 0.4 further in than that of a section. In the styled look its
 * quotations add 0.6 to this, so they stand at 1.0.
 */
const themeParas = (
  { name, participant, summary, evidence }: ThemeEvidenceBlock,
  looks: Looks,
): PaperParagraph[] => [
  para(words(participant ? `${name}: ${participant}` : name), 'h2'),
  ...(summary ? [para(words(summary, { italic: true }))] : []),
  ...looks.evidence(evidence, 0.4),
]
