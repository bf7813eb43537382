/*
 * Builds the map of a single interview: its statements become cards, and the personal themes that
 * belong to it gather them. The interview is read and checked first, and its annotations then
 * serve three ends: they yield the statements, give each card its current quotation, and tell
 * which unassigned themes belong here. Text from the study passes through the filter on its way
 * out, while matching is done on the stored values.
 */
import type { Annotation } from '../../../shared/coding/annotations'
import { type CaseStatement, caseStatements } from '../../../shared/ipa/caseStatements'
import type { MapCard, MapTheme } from '../../../shared/paper/paper'
import { byId } from '../../../shared/plain/byId'
import { formatTimestamp } from '../../../shared/plain/formatTimestamp'
import { personSaying } from '../../../shared/speakers/whoSays'
import { whoseInterview } from '../../../shared/speakers/whoseInterview'
import { listAnnotations } from '../../analysis/coding/annotations'
import { annotationExporter, type TextFilter } from '../../analysis/coding/exportAnnotations'
import { lostWords } from '../../analysis/coding/lostWords'
import { sourceReader } from '../../analysis/coding/sourceEvidence'
import { listIpa } from '../../analysis/ipa/ipaThemes'
import { ownInterview } from '../../transcript/ownInterview'
import { interviewCheck } from '../interviewCheck'
import { shownStudy } from '../interviewLabel'
import { saidByInExport } from '../nameCheck'
import { LOOSE_LABEL, type MapContent, nodeLabels, placeLine } from './mapContent'

/** One participant's statements, and the personal themes that they are in. */
export function personalMap(
  projectId: string,
  filter: TextFilter,
  transcriptId: string,
): MapContent {
  const interview = ownInterview(projectId, transcriptId)
  const readSource = sourceReader(projectId)
  const { document } = readSource(transcriptId)
  interviewCheck(projectId, filter.pseudonymises)(transcriptId, document)
  const annotations = listAnnotations(projectId).filter((one) => one.transcript_id === transcriptId)
  const statements = caseStatements(document, annotations)
  const study = shownStudy(projectId, filter.pseudonymises)
  const shown = study.transcripts.find(({ id }) => id === transcriptId)
  const participant = filter(whoseInterview(shown))
  const saidBy = saidByInExport(projectId, filter.pseudonymises)

  const notes = byId(annotations)
  const exportOne = annotationExporter(projectId, filter, readSource)
  const turns = byId(document.segments)
  /** The words of a statement and their place as the interview stands now, or as they were kept. */
  function quotationOf({ annotation_id = '', segment_id, quote, line }: CaseStatement) {
    const annotation = notes.get(annotation_id)
    if (annotation) {
      try {
        // Only the quote is wanted from the rest: who says it is worked out below from the turn.
        const { line_number, timestamp, ...found } = exportOne(annotation)
        return { quote: found.quote, line: line_number, timestamp }
      } catch {
        // An annotation that can't be exported falls back to the words kept in the statement. It
        // gets no timestamp, so the card claims no moment in the recording.
        return { quote: lostWords(quote, document.segments, filter), line }
      }
    }
    // Without an audio file a time would point at nothing, so none is given. A turn that starts at
    // 0 is still a real place, hence the test against undefined and not for a falsy value.
    const start = interview.audio_file_id ? turns.get(segment_id)?.start : undefined
    const timestamp = start === undefined ? undefined : formatTimestamp(start)
    return { quote: filter(quote), line, timestamp }
  }

  const items = statements.map((statement): MapCard => {
    const { quote, line, timestamp } = quotationOf(statement)
    const turn = turns.get(statement.segment_id)
    // The speaker of the turn is named while the turn can be found; otherwise the participant,
    // which was already filtered above.
    const source = placeLine(
      turn ? filter(personSaying(saidBy(turn, shown))) : participant,
      line,
      timestamp,
    )
    // A blank quote leaves `words` undefined, and the spread below then adds no `back` at all.
    const words = quote.trim() ? [{ text: quote.trim(), source }] : undefined
    return {
      id: statement.key,
      node: `es:${statement.key}`,
      text: filter(statement.text).trim(),
      colour: statement.color,
      source,
      ...(words && { back: { words } }),
    }
  })
  // Statements point to their theme by its name, so `pet` is compared with the stored name.
  // Comparing with the filtered one would lose the statements of a theme whose name the filter
  // changes.
  const themes = personalThemes(projectId, transcriptId, annotations).map(
    ({ id, name, color }): MapTheme => ({
      id,
      node: id,
      name: filter(name),
      kind: 'personal',
      colour: color,
      items: statements.filter(({ pet }) => pet === name).map(({ key }) => key),
    }),
  )
  return {
    title: participant,
    itemWord: ['statement', 'statements'],
    themeWord: ['personal theme', 'personal themes'],
    items,
    themes,
    labels: { ...nodeLabels(items, themes), ...LOOSE_LABEL },
  }
}

/** Those of an interview. One that names none belongs to those whose passages name it. */
function personalThemes(projectId: string, transcriptId: string, passages: readonly Annotation[]) {
  // Collected once as a set, so that each theme without an interview of its own needs a single
  // lookup.
  const named = new Set(passages.map(({ pet }) => pet))
  return listIpa(projectId).pets.filter(({ transcript_id, name }) =>
    transcript_id ? transcript_id === transcriptId : named.has(name),
  )
}
