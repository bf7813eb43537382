import { paragraphsOf, reflexiveAccountBlocks } from '../../../shared/export/accountBlocks'
import type {
  AnalysisDocPayload,
  AnalysisSection,
  EvidenceRow,
  LabelledText,
} from '../../../shared/export/documentPayloads'
import type { ReflexiveExportOptions } from '../../../shared/export/exportStyle'
import { onOneLine } from '../../../shared/plain/onOneLine'
import { sameName } from '../../../shared/plain/sameName'
import type { ReflexiveState, ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { reflexiveDecisionPhrase } from '../../../shared/reflexive/themeDecisions'
import { titledLabel } from '../../export/exportNames'
import { chosenQuotations, paragraphRow, type QuotationRow } from '../coding/chosenQuotations'
import { exportTextFilter, type TextFilter } from '../coding/exportAnnotations'
import { reflexiveStudy } from '../studio/methodStudies'
import { assert } from '../studio/recordChecks'
import { readReflexive } from './reflexiveWorkspace'

type ReflexiveOptions = ReflexiveExportOptions | null | undefined

export const DECISIONS_APPENDIX = 'Appendix: analytic decisions'

/** What the files of the findings are called. The title of a study can name a participant too. */
export function findingsFileLabel(projectId: string, options: ReflexiveOptions): string {
  const { study_title, title } = reflexiveStudy(projectId)
  const name = (study_title || title || 'Reflexive TA').trim()
  return titledLabel(exportTextFilter(projectId, options)(name), 'findings')
}

interface Findings {
  state: ReflexiveState
  filter: TextFilter
  quotation: (id: string) => QuotationRow | undefined
  titles: readonly string[]
}

/** The written findings: an introduction, then the themes that are included in them. */
export async function reflexivePayload(
  projectId: string,
  options: ReflexiveOptions,
): Promise<AnalysisDocPayload> {
  const state = readReflexive(projectId)
  const filter = exportTextFilter(projectId, options)
  const themes = state.themes.filter((theme) => theme.status === 'included' && !theme.archived)
  assert(themes.length > 0, 'Include at least one named theme in findings before exporting.')
  const chosen = themes.flatMap(({ evidenceIds }) => evidenceIds)
  const quotation = await chosenQuotations(projectId, chosen, filter)
  const { study_title, title, transcripts } = reflexiveStudy(projectId)
  const titles = transcripts.map((interview) => interview.title ?? '')
  const introduction = paragraphs(state.introduction, filter)
  const decisions = options?.decisions === false ? [] : decisionNotes(themes, filter)
  return {
    title: filter(study_title || title),
    subtitle: 'Reflexive thematic analysis',
    sections: [
      ...(introduction.length > 0
        ? [section({ heading: 'Introduction', evidence: introduction })]
        : []),
      ...themes.map((theme) => themeSection(theme, { state, filter, quotation, titles })),
      ...(decisions.length > 0
        ? [section({ heading: DECISIONS_APPENDIX, closing_notes: decisions })]
        : []),
    ],
  }
}

const section = (parts: AnalysisSection): AnalysisSection => ({
  kicker: '',
  meta: '',
  notes: [],
  evidence: [],
  closing_notes: [],
  ...parts,
})

const paragraphs = (text: string, filter: TextFilter): EvidenceRow[] =>
  paragraphsOf(text).map((part) => paragraph(part, filter))

const paragraph = (text: string, filter: TextFilter): EvidenceRow =>
  paragraphRow(filter(text.trim()))

function themeSection(theme: ReflexiveTheme, findings: Findings): AnalysisSection {
  const { state, filter } = findings
  const parent = state.themes.find(({ id }) => id === theme.parentId)
  const account = reflexiveAccountBlocks(theme).map(({ text, quotationId }) =>
    quotationId === undefined
      ? paragraph(text, filter)
      : quotationItem(theme, quotationId, findings),
  )
  return section({
    heading: filter(theme.name),
    kicker: parent?.name.trim() ? `Part of ${filter(parent.name)}` : '',
    meta: filter(theme.concept),
    evidence: [...paragraphs(theme.summary ?? '', filter), ...account],
    closing_notes: [['Literature connections', filter(theme.literature)]],
  })
}

function quotationItem(
  { name, commentary }: ReflexiveTheme,
  id: string,
  { filter, quotation, titles }: Findings,
): EvidenceRow {
  const found = quotation(id)
  assert(
    found,
    `A quotation in “${name}” is no longer available. Review that theme before exporting.`,
  )
  const { participant, transcript } = found
  // "Ana | pilot" only says the name again, unless she was interviewed twice.
  const isTold =
    beginsWithName(transcript, participant) &&
    titles.filter((title) => beginsWithName(title, participant)).length === 1
  return { ...found, ...(isTold && { transcript: '' }), commentary: filter(commentary?.[id]) }
}

/** Whether a title begins with the whole name: "Ana-Maria" is somebody else than Ana. */
const beginsWithName = (title: string, name: string): boolean =>
  name !== '' &&
  sameName(title.slice(0, name.length), name) &&
  !/^-?[\p{L}\p{M}\p{N}]/u.test(title.slice(name.length))

/** Under each theme's name, what was decided about it and why: one decision a line. */
const decisionNotes = (themes: readonly ReflexiveTheme[], filter: TextFilter): LabelledText[] =>
  themes.flatMap(({ name, decisions = [] }): LabelledText[] => {
    const lines = decisions
      .filter(({ text }) => text.trim())
      .map(({ kind, subject, at, text }) => {
        const phrase = reflexiveDecisionPhrase({ kind, subject: filter(subject) })
        return onOneLine([phrase, momentInWords(at), filter(text)].filter(Boolean).join(' · '))
      })
    return lines.length > 0 ? [[filter(name), lines.join('\n')]] : []
  })

const moment = new Intl.DateTimeFormat('en-GB', { dateStyle: 'medium', timeStyle: 'short' })

/** "3 Mar 2025, 14:05"; empty for a text that is no time. */
const momentInWords = (at: string): string =>
  Number.isNaN(Date.parse(at)) ? '' : moment.format(new Date(at))
