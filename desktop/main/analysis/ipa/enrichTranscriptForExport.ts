/*
 * Builds the copy of an interview that exports print, with codes, themes, statements and
 * highlights worked out for each turn and for the interview as a whole. Annotations are first
 * sorted under their turns, then every turn is enriched from its own share, and the lists of codes
 * and themes are drawn from all of them together. One text filter, built at the start, goes along
 * to every step, and text taken from the analysis has to pass through it before it enters the
 * result. Positions are resolved on the original text and moved only at the end.
 */
import type { Annotation } from '../../../shared/coding/annotations'
import type { Code } from '../../../shared/coding/codes'
import { exportFills } from '../../../shared/coding/statementColors'
import {
  isWholeTurnSpan,
  resolveStatementSpan,
  type StatementSpan,
  spanInAnonymised,
} from '../../../shared/coding/statementSpan'
import { themesOf } from '../../../shared/coding/themesOf'
import { turnFinder } from '../../../shared/coding/turnFinder'
import type {
  ExportSegment,
  ExportTranscript,
  SegmentStatement,
  StatementHighlight,
} from '../../../shared/export/documentPayloads'
import { isStatement } from '../../../shared/ipa/caseStatements'
import { groupFinder } from '../../../shared/ipa/groupFinder'
import { ownStatement } from '../../../shared/ipa/ownStatement'
import type { ListedName } from '../../../shared/pseudonyms/pseudonymise'
import {
  eachWritten,
  type TranscriptDocument,
  type TranscriptSegment,
} from '../../../shared/transcript/transcriptDocument'
import { withOriginalNames } from '../../export/interviewLabel'
import { writingCheck } from '../../export/writingCheck'
import { getProjectDetail } from '../../store/projectDetail'
import { listAnnotations } from '../coding/annotations'
import { listCodes } from '../coding/codes'
import { isThemed, quotedWords, type TextFilter, textFilter } from '../coding/exportAnnotations'
import { sourceEvidenceReader } from '../coding/sourceEvidence'
import { listThemes } from '../coding/themes'
import { distinctNames } from '../studio/distinctNames'
import { listIpa } from './ipaThemes'

/**
 * The same for all turns of one export, so it is built once and passed down.
 */
interface Enrichment {
  codes: readonly Code[]
  filter: TextFilter
  /** Whether the document shows the pseudonymised text of each turn. */
  anonymised: boolean
  groupOf: ReturnType<typeof groupFinder>
}

/**
 * The interview as documents show it: each turn with what the analysis says about it. A list of names is
 * given for a document with pseudonyms.
 */
export function enrichTranscriptForExport(
  projectId: string,
  transcriptId: string,
  document: TranscriptDocument,
  names?: readonly ListedName[],
): ExportTranscript {
  // An empty list still asks for pseudonyms; only leaving the list out gives the original text.
  const anonymised = names !== undefined
  const filter = textFilter(names, anonymised ? writingCheck(projectId, transcriptId) : undefined)
  const { pets } = listIpa(projectId)
  const byTurn = annotationsByTurn(projectId, transcriptId, document)
  const study = withOriginalNames(getProjectDetail(projectId))
  // Taken from the study with original names and then filtered like other text. It replaces the
  // name that the document itself carries.
  const participant = study.transcripts.find(({ id }) => id === transcriptId)?.participant
  const codes = listCodes(projectId)
  const enrichment = { codes, filter, anonymised, groupOf: groupFinder(pets) }
  // Includes extracts for which no turn was found: they stand under the key undefined, so their
  // codes and themes are listed for the interview although no turn shows them.
  const shown = [...byTurn.values()].flat()
  const themes = themesOf(shown, codes)
  // The paragraphs lose their repeats before they are filtered, so the comparison is made on the
  // original wording.
  const about = (name: string, paragraphs: (string | undefined)[]) => ({
    name: filter(name),
    paragraphs: distinctNames(paragraphs).map(filter),
  })
  // The spread document comes first, since the fields after it must replace its unfiltered ones.
  // Turns are looked up by object identity, which works because the grouping used the segments of
  // this same document.
  return {
    ...document,
    project_title: filter(document.project_title),
    participant_pseudonym: filter(participant),
    segments: document.segments.map((turn) => enrichTurn(turn, byTurn.get(turn) ?? [], enrichment)),
    codes: codesOf(shown, codes).map(({ name, memo }) => about(name, [memo])),
    themes: [
      ...listThemes(projectId)
        .filter(({ name }) => themes.includes(name))
        .map(({ name, description, memo }) => {
          const linked = codes.filter(({ linked_theme }) => linked_theme === name)
          const names = linked.map((code) => code.name).join(', ')
          return about(name, [description, memo, names && `Codes: ${names}`])
        }),
      ...pets
        .filter(({ name }) => shown.some(({ pet }) => pet === name))
        .map(({ name, summary, memo, get }) =>
          about(name, [summary, memo, get && `Group theme: ${get}`]),
        ),
    ],
  }
}

/** Those that extracts carry, in the order of the codebook. */
function codesOf(extracts: readonly Annotation[], codes: readonly Code[]): Code[] {
  const applied = new Set(extracts.flatMap(({ code_ids }) => code_ids))
  return codes.filter(({ id }) => applied.has(id))
}

/**
 * Groups this interview's extracts under the turn objects of the given document. A copy of a
 * segment would not find its extracts again.
 */
function annotationsByTurn(projectId: string, transcriptId: string, document: TranscriptDocument) {
  const findTurn = turnFinder(document.segments)
  // Hands the reader the document already at hand, with its turn finder, so evidence and turns are
  // judged by the same text.
  const find = sourceEvidenceReader(projectId, () => ({ document, findTurn }))
  const byTurn = new Map<TranscriptSegment | undefined, Annotation[]>()
  for (const annotation of listAnnotations(projectId)) {
    if (annotation.transcript_id !== transcriptId) continue
    const isShown = annotation.note_kind === 'experiential' || isThemed(annotation)
    // What the evidence reader returns wins over the stored fields, and the turn is then sought
    // with the updated extract. Annotations that are neither experiential nor themed keep their
    // stored position.
    const current = isShown ? { ...annotation, ...find(annotation) } : annotation
    const turn = findTurn(current)
    byTurn.set(turn, [...(byTurn.get(turn) ?? []), current])
  }
  return byTurn
}

/**
 * The word times are taken off here, so they don't reach the export through the spread of the
 * turn.
 */
function enrichTurn(
  { words: _times, ...turn }: TranscriptSegment,
  annotations: readonly Annotation[],
  enrichment: Enrichment,
): ExportSegment {
  const { codes, filter, groupOf } = enrichment
  // The filter makes a new array, so sorting leaves the grouped one as it is. A missing start
  // counts as 0: starts of 12, none and 5 come out as none, 5, 12.
  const shown = annotations
    .filter(isStatement)
    .sort((a, b) => (a.quote_start ?? 0) - (b.quote_start ?? 0))
    .map((statement) => showStatement(turn, statement, enrichment))
  const statements = shown.map(({ statement }) => statement)
  // The raw notes, not the filtered ones, are compared with the turn's own statement, which is
  // unfiltered at that point too.
  const noted = annotations.filter(isStatement).map(({ note_text }) => note_text)
  const own = filter(ownStatement(turn.experiential_statement ?? '', noted))
  const pets = annotations.map(({ pet }) => pet)
  // Earlier versions wrote them on the turn itself.
  const themes = distinctNames([turn.theme, ...themesOf(annotations, codes)]).map(filter)
  // The memos of extracts are trimmed before repeats are dropped, so a trailing space doesn't make
  // the same memo appear twice.
  const memos = distinctNames([turn.memo, ...annotations.map(({ memo }) => memo.trim())])
  const applied = codesOf(annotations, codes).map(({ name }) => name)
  // Later fields replace earlier ones, so the written fields are filtered over the raw turn and
  // the combined ones follow. The turn's own statement joins the list only beside others: two
  // statements and an own text give three entries, while an own text alone leaves the list empty
  // and stands in `experiential_statement`.
  return {
    ...turn,
    ...eachWritten((field) => filter(turn[field])),
    memo: filter(memos.join('\n')),
    theme: themes.join('; '),
    themes: distinctNames([...themes, ...pets.map(filter)]),
    passages: passagesIn(turn, annotations, enrichment),
    codes: distinctNames([...(turn.codes ?? []), ...applied]).map(filter),
    experiential_statement: [...statements.map(({ text }) => text), own].filter(Boolean).join('\n'),
    pet: filter(distinctNames(pets).join('; ')),
    get: filter(distinctNames(annotations.map(groupOf)).join('; ')),
    statements: statements.length > 0 && own ? [...statements, ofTurn(own)] : statements,
    highlights: shown.flatMap(({ highlight }) => highlight ?? []),
    in_quote_bank: annotations.some((annotation) => annotation.in_quote_bank),
  }
}

function passagesIn(
  { text }: Pick<TranscriptSegment, 'text'>,
  annotations: readonly Annotation[],
  { codes, filter }: Enrichment,
): ExportSegment['passages'] {
  // An extract whose words can't be resolved in the turn gives no passage. The codes and themes
  // are those of this one extract, not of the turn.
  return annotations.flatMap((extract) => {
    const span = resolveStatementSpan(extract, text)
    return span
      ? {
          words: quotedWords(text, span.start, span.end, filter),
          codes: codesOf([extract], codes).map(({ name }) => filter(name)),
          themes: distinctNames([...themesOf([extract], codes), extract.pet]).map(filter),
        }
      : []
  })
}

/** One that only the turn itself holds stands below those on chosen words, without a colour. */
const ofTurn = (text: string): SegmentStatement => ({
  text,
  whole: true,
  fill: '',
  dot: '',
  pet: '',
  get: '',
})

/** A statement with its colours, and the words it belongs to unless they are all of the turn's. */
function showStatement(
  turn: TranscriptSegment,
  statement: Annotation,
  enrichment: Enrichment,
): { statement: SegmentStatement; highlight?: StatementHighlight } {
  const { filter, groupOf } = enrichment
  const span = resolveStatementSpan(statement, turn.text)
  const whole = isWholeTurnSpan(span, turn.text)
  const text = filter(statement.note_text.trim())
  const fills = exportFills(statement.color)
  // No highlight for a statement on the whole turn or on words that weren't found; the statement
  // itself is still shown. In a document with pseudonyms the highlight can also drop out while its
  // place is being moved.
  const shownSpan = span && !whole ? spanInDocument(turn, span, enrichment) : undefined
  return {
    statement: {
      text,
      ...fills,
      whole,
      pet: filter(statement.pet),
      get: filter(groupOf(statement)),
    },
    ...(shownSpan && { highlight: { ...shownSpan, ...fills, statement: text } }),
  }
}

/**
 * Positions count characters of the original text, so a replaced name shifts them: in "Anna left"
 * the word "left" starts at 5, in "Maria left" at 6.
 */
const spanInDocument = (
  { text, anonymised_text }: TranscriptSegment,
  span: StatementSpan,
  { anonymised, filter }: Enrichment,
): StatementSpan | undefined =>
  anonymised ? spanInAnonymised(text, span, anonymised_text, filter) : span
