/*
 * Describes each document a study can offer as a card, and maps every offered kind to its
 * component. A card takes the shared desk, picks the project, style or interview it needs, and
 * hands DocumentCard its words, a description of what is wanted, and functions that make the
 * files. Those functions call the api only when they are run, so drawing a card exports nothing.
 * Word files get the options DocumentCard passes in, while Markdown and CSV get little more than
 * the pseudonym switch.
 */
import type { ComponentType } from 'react'
import { Link } from 'react-router'
import type { AnalyticExportOptions, WordOptions } from '../../shared/export/exportStyle'
import type { OfferedDocument } from '../../shared/export/studyExports'
import { interviewTitle } from '../../shared/study/interviewTitle'
import { METHOD_TYPE_LABELS } from '../../shared/study/methodTypes'
import { api } from '../frame/api'
import { Select } from '../frame/controls/Select'
import text from '../frame/controls/text.module.css'
import { read } from '../frame/pageStorage'
import { ReadState } from '../study/ReadState'
import { useSupervision } from '../study/useStored'
import { DocumentCard, saved } from './DocumentCard'
import { contentCountsKey } from './exportPreferences'
import styles from './studyCards.module.css'
import { TranscriptCard } from './TranscriptCard'
import type { ExportDesk } from './useExportDesk'

/**
 * Every card takes the same props, which lets the table at the end treat them alike.
 */
interface CardProps {
  desk: ExportDesk
}

/**
 * Follows the interview chosen on the desk and offers no choice of its own. The desk falls back to
 * the first interview, so there is none only when the study has no interviews. The id is then an
 * empty string and isEmpty is set. The pictures come from DocumentCard and are laid over the
 * desk's style for this one export.
 */
function AnalysisTableCard({ desk }: CardProps) {
  const { project, style, interview } = desk
  const transcriptId = interview?.id ?? ''
  return (
    <DocumentCard
      desk={desk}
      title="Analysis table"
      about="The full analysis table for one interview, landscape: passage with its highlighted phrases, the three exploratory-note columns, and every experiential statement with its colour and the theme it evidences."
      kind="analysis table"
      wanted={{ transcriptId, option: 'ipa_docx' }}
      people={[transcriptId]}
      word={({ pictures }) =>
        api.export.run(project.id, transcriptId, 'ipa_docx', { ...style, pictures })
      }
      isEmpty={!interview}
    >
      {interview && (
        <p className={styles.interview}>
          <span className={text.oneLine}>{`Interview: ${interviewTitle(interview.title)}`}</span>
          (choose above)
        </p>
      )}
    </DocumentCard>
  )
}

/**
 * The value of an option is text, so the whole study needs a word of its own. It is turned back
 * into undefined before it reaches the desk.
 */
const STUDY = 'study'

/**
 * The scope is either one interview's id or undefined for the whole study, and it goes to wanted,
 * people and the export alike. The desk looks the id up among the transcripts, so an id that is no
 * longer there shows as the whole study.
 */
function FindingsCard({ desk }: CardProps) {
  const { project, scope, chooseScope } = desk
  return (
    <DocumentCard
      desk={desk}
      title="IPA findings"
      about="The group themes at a glance, then each theme with its participant themes, experiential statements and verbatim quotations, each keeping the colour of the statement it grounds."
      kind="findings"
      wanted={{ kind: 'findings', transcriptId: scope }}
      people={scope ? [scope] : undefined}
      word={(options) => api.ipa.exportAnalysisDocx(project.id, scope, options)}
    >
      <Select
        aria-label="Findings scope"
        value={scope ?? STUDY}
        onChange={({ target: { value } }) => chooseScope(value === STUDY ? undefined : value)}
      >
        <option value={STUDY}>Whole study</option>
        {project.transcripts.map(({ id, title }) => (
          <option key={id} value={id}>{`One case: ${interviewTitle(title)}`}</option>
        ))}
      </Select>
    </DocumentCard>
  )
}

/**
 * Serves every method type with one card, taking its title from the labels by type.
 */
function MethodAnalysisCard({ desk }: CardProps) {
  const { id, method_type } = desk.project
  const { anonymised } = desk.style
  // Read from page storage at each drawing, and only '1' counts as on. It is part of wanted as
  // well as of the export, so the description and the file agree.
  const byInterview = read(contentCountsKey(id)) === '1'
  // byInterview is spread in last, so all three formats follow the stored choice whatever options
  // they are given.
  const write = (format: 'docx' | 'md' | 'csv', options: AnalyticExportOptions) =>
    api.analytic.export(id, format, { ...options, byInterview })
  return (
    <DocumentCard
      desk={desk}
      title={METHOD_TYPE_LABELS[method_type]}
      about="Your method-specific analysis, interpretative writing and selected source quotations."
      kind="findings"
      wanted={{ kind: 'method-analysis', byInterview }}
      word={(options) => write('docx', options)}
      others={[
        { label: 'Markdown', action: 'md', write: () => saved(write('md', { anonymised })) },
        { label: 'CSV', action: 'csv', write: () => saved(write('csv', { anonymised })) },
      ]}
    />
  )
}

/**
 * Both formats go through one write function. Word passes on all the options it receives, Markdown
 * only whether names are pseudonyms.
 */
function FrameworkCard({ desk }: CardProps) {
  const { id } = desk.project
  const { anonymised } = desk.style
  const write = (format: 'docx' | 'md', options: WordOptions) =>
    api.framework.export(id, format, options)
  return (
    <DocumentCard
      desk={desk}
      title="Framework analysis"
      about="Category definitions, charted summaries, linked quotations and your interpretative writing."
      kind="framework analysis"
      wanted={{ kind: 'framework' }}
      word={(options) => write('docx', options)}
      others={[
        { label: 'Markdown', action: 'md', write: () => saved(write('md', { anonymised })) },
      ]}
    />
  )
}

/**
 * Works as the framework card does, with another api behind it. Its kind is 'findings', the same
 * word the findings and method cards use, so wanted is what tells the three apart.
 */
function ReflexiveCard({ desk }: CardProps) {
  const { id } = desk.project
  const { anonymised } = desk.style
  const write = (format: 'docx' | 'md', options: WordOptions) =>
    api.reflexive.export(id, format, options)
  return (
    <DocumentCard
      desk={desk}
      title="Reflexive thematic analysis"
      about="Included themes, your interpretative writing and chosen quotations. Working memos stay in the study."
      kind="findings"
      wanted={{ kind: 'reflexive' }}
      word={(options) => write('docx', options)}
      others={[
        { label: 'Markdown', action: 'md', write: () => saved(write('md', { anonymised })) },
      ]}
    />
  )
}

/**
 * Offers the whole collection, and sends readers who want a subset to the screen that filters. It
 * names its formats itself, where the other cards here leave them out.
 */
function QuotationsCard({ desk }: CardProps) {
  const { id } = desk.project
  const { anonymised } = desk.style
  return (
    <DocumentCard
      desk={desk}
      title="Saved quotations"
      formats={['DOCX', 'PDF', 'CSV']}
      about={
        <>
          Every saved quotation with where it comes from, as a document for drafting or a table for
          sorting. To export a subset, filter on the{' '}
          <Link to={`/projects/${id}/quotes`}>Saved quotations</Link> screen and export from there.
        </>
      }
      kind="saved quotations"
      wanted={{ kind: 'quotebank' }}
      word={(options) => api.quoteBank.exportDocx(id, null, options)}
      others={[
        {
          ...{ label: 'Spreadsheet', action: 'csv', key: 'quotebank_csv' },
          // The table carries no look or pictures, so the pseudonym switch is the only part of the
          // style it needs.
          write: () => saved(api.quoteBank.exportCsv(id, null, { anonymised })),
        },
      ]}
    />
  )
}

function SupervisionCard({ desk }: CardProps) {
  const { id } = desk.project
  // Within this card the name hides the imported read from page storage.
  const read = useSupervision(id)
  // Also true while the supervisions are still being read, as there is no value yet. The message
  // below therefore checks for a value too, or it would say there are none too early.
  const isEmpty = !read.value?.meetings.length
  return (
    <DocumentCard
      desk={desk}
      title="Supervision record"
      about="Every supervision by date: who it was with, what you brought, what came of it and what you agreed. For an appendix, an annual review or a viva."
      kind="supervision record"
      wanted={{ kind: 'supervision' }}
      people={[]}
      word={(options) => api.supervision.exportDocx(id, options)}
      isEmpty={isEmpty}
    >
      <ReadState of={[read]} waiting="Reading your supervisions…" />
      {read.value && isEmpty && (
        <p className={text.small}>
          No supervisions yet. Set one in the Reflexive diary’s{' '}
          <Link to={`/projects/${id}/diary?view=supervision`}>Supervision</Link> view.
        </p>
      )}
    </DocumentCard>
  )
}

/**
 * The Record type asks for a card for every OfferedDocument, so a new kind without one fails the
 * type check.
 */
export const DOCUMENT_CARDS: Record<OfferedDocument, ComponentType<CardProps>> = {
  transcript: TranscriptCard,
  'analysis-table': AnalysisTableCard,
  findings: FindingsCard,
  'method-analysis': MethodAnalysisCard,
  framework: FrameworkCard,
  reflexive: ReflexiveCard,
  quotebank: QuotationsCard,
  supervision: SupervisionCard,
}
