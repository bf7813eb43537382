import { EMPTY_FLAGS } from '../../../shared/coding/annotations'
import { STATEMENT_COLORS } from '../../../shared/coding/statementColors'
import { applyToDocument } from '../../../shared/pseudonyms/pseudonymise'
import type { ProjectMeta, TranscriptMeta } from '../../../shared/study/projectRecords'
import type {
  TranscriptDocument,
  TranscriptSegment,
} from '../../../shared/transcript/transcriptDocument'
import { addAnnotation } from '../../analysis/coding/annotations'
import { addCode } from '../../analysis/coding/codes'
import { newExtract } from '../../analysis/coding/newExtract'
import { addExtractToNote } from '../../analysis/notes/addExtractToNote'
import { readNote, writeNote } from '../../analysis/notes/notes'
import { ensureAnalysis } from '../../store/analysisFolder'
import { setTranscriptApproved } from '../../store/interviews'
import { listProjects } from '../../store/projects'
import { addPseudonym, listPseudonyms } from '../../store/pseudonyms'
import type { ChangingStudy } from '../../store/writeRecords'
import { createFilledProject } from '../createFilledProject'
import { addWrittenInterview, writtenDocument } from '../writtenInterview'
import {
  DEMO_CODE,
  DEMO_NOTES,
  DEMO_PSEUDONYMS,
  DEMO_STATEMENTS,
  DEMO_TITLE,
  demoTurns,
} from './demoInterview'

const PARTICIPANT = 'Participant A'

/** The study for a first look around. It is found again by its title, whatever was done with it since. */
export const createDemoProject = (): ProjectMeta =>
  listProjects().find(({ title }) => title === DEMO_TITLE) ??
  createFilledProject(
    {
      title: DEMO_TITLE,
      researcher_name: 'Demo Researcher',
      study_title: 'Becoming a researcher: doctoral students’ experiences (synthetic demo)',
      method_type: 'ipa',
      description: 'A safe, fully synthetic example project. Explore, edit and delete freely.',
    },
    (project) => {
      for (const entry of DEMO_PSEUDONYMS) addPseudonym(project, entry)
      const written = {
        ...writtenDocument(project, PARTICIPANT, demoTurns),
        // As if its recording had been deleted since.
        audio_file: 'audio/demo-interview.wav',
      }
      const { document } = applyToDocument(written, listPseudonyms(project))
      const interview = addWrittenInterview(document, { title: 'Interview 01', model_size: 'demo' })
      setTranscriptApproved(interview.id, true)
      addAnalysis(project, interview, document)
    },
  )

function addAnalysis(
  project: ChangingStudy,
  interview: TranscriptMeta,
  document: TranscriptDocument,
): void {
  ensureAnalysis(project)
  for (const [path, text] of Object.entries(DEMO_NOTES)) writeNote(project, path, text)
  const code = addCode(project, DEMO_CODE)
  DEMO_STATEMENTS.forEach(({ line, phrase, text, timestamp, themes }, index) => {
    const turn = document.segments[line - 1] as TranscriptSegment
    const start = turn.text.indexOf(phrase)
    addAnnotation(project, {
      ...newExtract(interview, document, turn, { start, end: start + phrase.length }),
      segment_id: '',
      timestamp,
      color: STATEMENT_COLORS[index]?.bg,
      note_kind: 'experiential',
      note_text: text,
      ...(themes && {
        ...themes,
        theme: themes.get,
        code_ids: [code.id],
        in_quote_bank: true,
        strength: 4,
        flags: { ...EMPTY_FLAGS, strong_quote: true, writeup_candidate: true },
      }),
    })
  })
  quoteInNote(project, interview, document)
  describeCode(project)
}

function quoteInNote(
  project: ChangingStudy,
  { json_path }: TranscriptMeta,
  document: TranscriptDocument,
): void {
  const [{ line, timestamp, themes }] = DEMO_STATEMENTS
  const { speaker, text } = document.segments[line - 1] as TranscriptSegment
  addExtractToNote(project, {
    folder: 'ipa',
    note_title: `PET: ${themes.pet}`,
    line_number: line,
    timestamp,
    speaker,
    text,
    source: json_path,
  })
}

/** In the form of the template that every codebook begins with. */
function describeCode(project: ChangingStudy): void {
  const section = `## ${DEMO_CODE.name}

- **Definition:** ${DEMO_CODE.short_definition}
- **Inclusion criteria:** ${DEMO_CODE.inclusion_criteria}
- **Exclusion criteria:** ${DEMO_CODE.exclusion_criteria}
- **Example quote:** "${DEMO_CODE.example_quote}"
- **Linked theme:** [[${DEMO_CODE.linked_theme}]]

---
`
  writeNote(project, 'codebook.md', `${readNote(project, 'codebook.md').trimEnd()}\n\n${section}`)
}
