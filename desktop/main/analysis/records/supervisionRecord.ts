/*
 * Turns the meetings of a study and the diary notes linked to them into one exportable document.
 * The meetings come in sorted order and each becomes a section with up to three parts: what to
 * bring, the notes and what was agreed. Notes pass through one shared row maker, which separates a
 * leading quotation from the words that follow and looks up its turn in the interview. Names,
 * notes and agreed lines go through the same text filter, so pseudonyms are applied alike in the
 * sections and in the details.
 */
import { setImmediate } from 'node:timers/promises'
import type {
  AnalysisDocPayload,
  AnalysisSection,
  EvidenceRow,
  LabelledText,
  ThemeEvidenceBlock,
} from '../../../shared/export/documentPayloads'
import type { DataFileOptions } from '../../../shared/export/exportStyle'
import { byId } from '../../../shared/plain/byId'
import { byText } from '../../../shared/plain/byText'
import { dayInWords } from '../../../shared/plain/calendarDay'
import { onOneLine } from '../../../shared/plain/onOneLine'
import { timeInWords } from '../../../shared/plain/timeInWords'
import type { DiaryEntry, SupervisionLink } from '../../../shared/records/diary'
import { noteWords } from '../../../shared/records/diaryWording'
import { agreedInWords, type SupervisionMeeting } from '../../../shared/records/supervision'
import { readQuotedReflection } from '../../../shared/studio/quotedReflection'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { interviewCheck } from '../../export/interviewCheck'
import { interviewLabel, shownStudy } from '../../export/interviewLabel'
import { saidByInExport } from '../../export/nameCheck'
import { exportTextFilter, quotedWords, type TextFilter } from '../coding/exportAnnotations'
import { lostWords } from '../coding/lostWords'
import { sourceReader } from '../coding/sourceEvidence'
import { listDiary } from './diary'
import { readSupervision } from './supervisionFile'

interface SupervisionRecord {
  payload: AnalysisDocPayload
  /** Of meetings. */
  count: number
  details: LabelledText[]
}

/** The document of all meetings: what was brought, noted and agreed. */
export async function supervisionRecord(
  projectId: string,
  options: DataFileOptions | null | undefined,
): Promise<SupervisionRecord> {
  const filter = exportTextFilter(projectId, options)
  const { meetings } = readSupervision(projectId)
  // Sorted once here: the sections filter this list without reordering it, so the notes of a part
  // run from oldest to newest.
  const entries = listDiary(projectId).toSorted(byText(({ created_at }) => created_at))
  // Made once and not per meeting, so that the sections share one map of interviews and one source
  // reader.
  const rowOf = evidenceRows(projectId, filter, options?.anonymised === true)
  const sections: AnalysisSection[] = []
  for (const meeting of meetings) {
    sections.push(meetingSection(meeting, entries, filter, rowOf))
    // Notes name their participants, and an interview takes a while to read: others are answered in between.
    await setImmediate()
  }
  // The count takes in meetings with nothing to show, which still have a section with their
  // heading.
  return {
    payload: { title: 'Supervision record', sections },
    count: meetings.length,
    details: recordDetails(meetings, filter),
  }
}

function meetingSection(
  { id, date, time, with: supervisor, agreed }: SupervisionMeeting,
  entries: readonly DiaryEntry[],
  filter: TextFilter,
  rowOf: (entry: DiaryEntry) => EvidenceRow,
): AnalysisSection {
  // An empty supervisor or time falls out, so the two are joined by a dot when both are there, as
  // in 'With Roe · 2pm'.
  const meta = [supervisor && `With ${filter(supervisor)}`, timeInWords(time)].filter(Boolean)
  // Rows are made before the last filter, since it takes the row to tell whether a note has
  // anything left to show.
  const notes = (part: SupervisionLink['part']) =>
    entries
      .filter(({ supervision }) => supervision?.meeting_id === id && supervision.part === part)
      .map(rowOf)
      .filter(({ quote, commentary }) => quote || commentary)
  // Texts are filtered line by line before they are joined. Two lines, the first one done, become
  // '✓ Rest\n– Write'.
  const lines = agreedInWords(agreed.map(({ text, done }) => ({ text: filter(text), done })))
  const themes: ThemeEvidenceBlock[] = [
    { name: 'To bring', evidence: notes('bring') },
    { name: 'Notes', evidence: notes('notes') },
    { name: 'Agreed', evidence: lines ? [{ commentary: lines }] : [] },
  ]
  return {
    heading: dayInWords(date),
    ...(meta.length > 0 && { meta: meta.join(' · ') }),
    themes: themes.filter(({ evidence }) => evidence.length > 0),
  }
}

/** By the application, which can name an interview in it by its title: of a note that was emptied, nothing else is left. */
const GIVEN_TITLE = /^(?:Reflecting on|Notes from) /

/** A note that begins with a passage shows it as a quotation with its place. */
function evidenceRows(projectId: string, filter: TextFilter, anonymised: boolean) {
  const study = shownStudy(projectId, filter.pseudonymises)
  const interviews = byId(study.transcripts)
  const saidBy = saidByInExport(projectId, filter.pseudonymises)
  const readSource = sourceReader(projectId)
  const check = interviewCheck(projectId, filter.pseudonymises)
  // An interview that is gone or cannot be read gives undefined, so one bad source does not stop
  // the record: its quotation is then shown without a turn.
  const documentOf = (transcriptId: string) => {
    try {
      return interviews.has(transcriptId) ? readSource(transcriptId).document : undefined
    } catch {
      return undefined
    }
  }
  return (entry: DiaryEntry): EvidenceRow => {
    const { transcript_id, title, text } = entry
    // A note titled 'Reflecting on Ann' with no text gives no words, hence an empty row that the
    // section drops. One titled 'Consent?' still shows its title.
    const words = GIVEN_TITLE.test(title) ? text : noteWords(entry)
    const { quote, line, time, rest } = readQuotedReflection(words)
    if (!quote) return { commentary: filter(rest) }
    const document = documentOf(transcript_id)
    if (document) check(transcript_id, document)
    const turns = document?.segments ?? []
    // Undefined when no single turn holds the words; the participant of the interview then stands
    // in for the speaker.
    const turn = turnSaying(quote, turns)
    const interview = interviews.get(transcript_id)
    return {
      quote: chosenWords(quote, turn, turns, filter),
      participant: filter(turn ? saidBy(turn, interview).who : interview?.participant),
      transcript: interview ? interviewLabel(projectId, transcript_id, anonymised) : '',
      ...(line !== undefined && { line }),
      ...(time && { timestamp: time }),
      ...(rest && { commentary: filter(rest) }),
    }
  }
}

/** Words of a quotation, which are on one line and without the mark of a long one that was cut short. */
const quotedPart = (quote: string): string => onOneLine(quote.replace(/…$/, ''))

/**
 * Both sides are put on one line first, because a turn may break where the quotation has a space.
 * The first turn with the words counts.
 */
const turnSaying = (quote: string, turns: readonly TranscriptSegment[]) =>
  turns.find(({ text }) => onOneLine(text).includes(quotedPart(quote)))

/** They were copied as they were chosen, and long ones cut short: half a listed name is looked up where it is whole. */
function chosenWords(
  quote: string,
  turn: TranscriptSegment | undefined,
  turns: readonly TranscriptSegment[],
  filter: TextFilter,
): string {
  // Without pseudonyms there is nothing to look up, and the quotation keeps its own '…'.
  if (!filter.pseudonymises) return quote
  const words = quotedPart(quote)
  const isCut = quote.endsWith('…')
  if (turn === undefined) {
    // Chosen across several turns, or corrected since.
    const kept = lostWords(words, turns, filter)
    // lostWords can itself end in '…', and the mark must not be doubled.
    return isCut && !kept.endsWith('…') ? `${kept}…` : kept
  }
  const text = onOneLine(turn.text)
  // Always found: turnSaying picked this turn by the same two conversions. Change one without the
  // other and start could be -1.
  const start = text.indexOf(words)
  // The filter sees the whole turn along with the range. 'I told Ruth M…' covers 0 to 13 of 'I
  // told Ruth May everything.'; with Ruth May listed as Zoe it becomes 'I told Zoe', and the '…'
  // is put back.
  return quotedWords(text, start, start + words.length, filter) + (isCut ? '…' : '')
}

function recordDetails(meetings: readonly SupervisionMeeting[], filter: TextFilter) {
  // Relies on the meetings being sorted: first and last are the earliest and latest. A single
  // meeting gives the same day twice, which the Set below reduces to one; no meetings give an
  // empty text.
  const days = [meetings.at(0), meetings.at(-1)].flatMap((meeting) => meeting?.date ?? [])
  // The empty list makes flatMap drop meetings without a supervisor. Filtering comes before the
  // Set, so two names with one pseudonym are listed once.
  const supervisors = meetings.flatMap((meeting) => filter(meeting.with) || [])
  const details: LabelledText[] = [
    ['Dates', [...new Set(days)].map(dayInWords).join(' to ')],
    ['With', [...new Set(supervisors)].join(', ')],
  ]
  return details.filter(([, text]) => text)
}
