import type { ExportTranscript, LabelledText } from '../../shared/export/documentPayloads'
import type { ExportOption } from '../../shared/export/exportStyle'
import type { DocumentDescription, DocumentVariant } from '../../shared/paper/paper'
import { formatTimestamp } from '../../shared/plain/formatTimestamp'
import { sameName } from '../../shared/plain/sameName'
import { spokenWords } from '../../shared/speakers/spokenWords'
import { voiceRoles } from '../../shared/speakers/voiceRoles'
import { METHOD_TYPE_LABELS } from '../../shared/study/methodTypes'
import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { textFilter } from '../analysis/coding/exportAnnotations'
import { interviewerNames } from '../store/interviewerNames'
import { getProjectMeta } from '../store/projects'
import { getAudioFile } from '../store/recordings'
import { ownInterview } from '../transcript/ownInterview'
import { describeDocument } from './describeDocument'
import type { DocumentPeople } from './documentPictures'
import { labelWithNames, titledLabel } from './exportNames'
import { interviewLabel } from './interviewLabel'
import type { PreparedTranscript } from './preparedTranscript'
import { writingCheck } from './writingCheck'

/** A document of one interview, whether a word processor or the window's own pages show it. */
export interface TranscriptSource {
  variant: DocumentVariant
  people: DocumentPeople
  /** Whether the interview has a recording: without one its times say nothing. */
  timed: boolean
  /** By name, as `picturesByName` gives them. */
  describe(pictures: Record<string, string>): DocumentDescription
}

/** What the file of one interview is called. */
export function transcriptDocumentLabel(
  projectId: string,
  transcriptId: string,
  option: ExportOption,
  anonymised: boolean,
): string {
  const interview = interviewLabel(projectId, transcriptId, anonymised)
  return labelWithNames(titledLabel(interview, CONTENT[option]), anonymised)
}

const CONTENT: Record<ExportOption, string> = {
  clean_docx: 'transcript',
  anonymised_docx: 'transcript',
  ipa_docx: 'analysis table',
  ipa_csv: 'analysis table',
  rta_csv: 'reflexive TA codes',
  framework_csv: 'framework chart',
  obsidian: 'Obsidian folder',
}

export function describeTranscript(
  projectId: string,
  transcriptId: string,
  option: ExportOption,
  { document, names }: PreparedTranscript,
): TranscriptSource {
  const interview = ownInterview(projectId, transcriptId)
  const anonymised = names !== undefined
  const filter = textFilter(names, anonymised ? writingCheck(projectId, transcriptId) : undefined)
  const interviewer = filter(getProjectMeta(projectId).interviewer_name).trim()
  const participant = document.participant_pseudonym.trim()
  const speakers = speakersOf(document, participant, interviewerNames(projectId), anonymised)
  const shownParticipant = participant || speakers.participant || ''
  const { variant, kind } = formOf(option, anonymised)
  const title = anonymised ? '' : (interview.title ?? '').trim()
  return {
    variant,
    timed: interview.audio_file_id !== null,
    people: {
      participants: [{ transcriptId, names: [participant, speakers.participant ?? ''] }],
      interviewerLabels: speakers.interviewers,
    },
    describe: (pictures) =>
      describeDocument(
        projectId,
        {
          title: title || participant || interviewLabel(projectId, transcriptId, anonymised),
          kind,
          picture_for: shownParticipant,
          details: [
            ['Participant', shownParticipant],
            ['Interviewer', interviewer],
            ...factsOf(interview, document),
          ],
        },
        { anonymised, filter },
        pictures,
      ),
  }
}

function formOf(option: ExportOption, anonymised: boolean) {
  if (option === 'ipa_docx') return { variant: 'ipa', kind: 'Analysis table' } as const
  return anonymised
    ? ({ variant: 'anonymised', kind: 'Transcript with pseudonyms' } as const)
    : ({ variant: 'clean', kind: 'Clean transcript' } as const)
}

/** The labels of those who ask, and the one of the participant when there can be no other. */
function speakersOf(
  { segments }: ExportTranscript,
  participant: string,
  askers: readonly string[],
  anonymised: boolean,
) {
  const roles = voiceRoles(spokenWords(segments), askers)
  const shown = new Map(
    segments.map((turn) => [
      ((anonymised ? turn.anonymised_speaker : turn.speaker) ?? '').trim(),
      roles.get(turn.speaker.trim()),
    ]),
  )
  const labels = [...shown.keys()].filter(Boolean)
  // A participant can be called "Q".
  const asks = (label: string) =>
    !sameName(label, participant) && shown.get(label) === 'interviewer'
  const others = labels.filter((label) => !asks(label))
  return {
    interviewers: labels.filter(asks),
    participant: others.find((label) => label === participant) ?? onlyOne(others),
  }
}

const onlyOne = (labels: readonly string[]) => (labels.length === 1 ? labels[0] : undefined)

function factsOf(interview: TranscriptMeta, { segments }: ExportTranscript): LabelledText[] {
  const method = getProjectMeta(interview.project_id).method_type
  return [
    ['Method', METHOD_TYPE_LABELS[method] ?? ''],
    ['Turns', String(segments.length)],
    ['Recording', recordingOf(interview)],
  ]
}

/** Its length, where that is known. */
function recordingOf({ audio_file_id }: TranscriptMeta): string {
  if (!audio_file_id) return 'None'
  const seconds = getAudioFile(audio_file_id)?.duration_seconds
  return seconds ? formatTimestamp(seconds) : ''
}
