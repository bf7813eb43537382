/*
 * Draws the card for a single transcript: which interview, what goes into it, and how it is
 * previewed and exported. The settings come from the desk's shared `style`, so names and page
 * style chosen elsewhere change this card too. DocumentCard gets one request for the preview and
 * one function for the Word file, both built from the same interview and option, so that the two
 * agree.
 */
import { methodShowsIpaTools } from '../../shared/study/methodTypes'
import { api } from '../frame/api'
import { Select } from '../frame/controls/Select'
import { Switch } from '../frame/controls/Switch'
import text from '../frame/controls/text.module.css'
import { DocumentCard } from './DocumentCard'
import styles from './TranscriptCard.module.css'
import type { ExportDesk } from './useExportDesk'

/** One interview, to read. The interview chosen here is also the one of the other documents that hold only one. */
export function TranscriptCard({ desk }: { desk: ExportDesk }) {
  const { project, style, interview } = desk
  const isPlain = style.wordStyle === 'plain'
  // Empty in a study without transcripts. `isEmpty` then tells the card that there is nothing to
  // export, and a sentence takes the place of the select.
  const transcriptId = interview?.id ?? ''
  // The option follows the study's pseudonym setting, not a choice on this card. The Word export
  // sends it beside the whole `style`, with the pictures that DocumentCard supplies.
  const option = style.anonymised ? 'anonymised_docx' : 'clean_docx'
  return (
    <DocumentCard
      desk={desk}
      isWide
      title="Transcript"
      about={
        isPlain
          ? 'One interview as a readable document: its title and one line, then a paragraph for each turn.'
          : 'One interview as a readable document: a title page, then every turn with the words given the room.'
      }
      kind={style.anonymised ? 'transcript with pseudonyms' : 'clean transcript'}
      wanted={{ transcriptId, option }}
      people={[transcriptId]}
      word={({ pictures }) =>
        api.export.run(project.id, transcriptId, option, { ...style, pictures })
      }
      isEmpty={!interview}
      spot={style.includeHighlights && !isPlain ? 'highlights' : undefined}
    >
      <div className={styles.choices}>
        {interview ? (
          <InterviewChoice {...desk} />
        ) : (
          <p>No transcripts yet: transcribe an interview first.</p>
        )}
        <TranscriptParts {...desk} />
      </div>
    </DocumentCard>
  )
}

/**
 * `||` and not `??`, so an empty title also falls back to the date on which the transcript was
 * created. The choice goes to the desk, not into state of this card, which is how other cards come
 * to share it.
 */
const InterviewChoice = ({ project, interview, chooseInterview }: ExportDesk) => (
  <Select
    aria-label="Interview"
    value={interview?.id}
    onChange={({ target }) => chooseInterview(target.value)}
  >
    {project.transcripts.map(({ id, title, created_at }) => (
      <option key={id} value={id}>
        {title || new Date(created_at).toLocaleDateString()}
      </option>
    ))}
  </Select>
)

/**
 * These switches write to the shared style, not to the interview, so they stay as they are when
 * another interview is chosen. That is why Times can be on for an interview without a recording;
 * its title then explains why no times appear.
 */
function TranscriptParts({ project, style, patchStyle, interview }: ExportDesk) {
  // Plain pages disable the highlights switch but leave `includeHighlights` as it was, so going
  // back to Styled brings the highlights back without a new choice. While pages are plain, the
  // card above passes no `spot` either, as there is no highlighted page for the preview to turn
  // to.
  const isPlain = style.wordStyle === 'plain'
  return (
    <>
      <Switch
        label="Line numbers"
        checked={style.includeLineNumbers}
        change={(includeLineNumbers) => patchStyle({ includeLineNumbers })}
      />
      <Switch
        label="Times"
        title={
          interview && !interview.audio_file_id
            ? 'This interview has no recording, so it has no times to give'
            : undefined
        }
        checked={style.includeTimestamps}
        change={(includeTimestamps) => patchStyle({ includeTimestamps })}
      />
      <Switch
        label="Speakers"
        checked={style.includeSpeakers}
        change={(includeSpeakers) => patchStyle({ includeSpeakers })}
      />
      {methodShowsIpaTools(project.method_type) && (
        <Switch
          label="Analysis highlights"
          title={
            isPlain
              ? 'Plain pages carry no colour, so they have no highlights'
              : 'Shade each experiential statement’s phrase in its analysis colour'
          }
          checked={style.includeHighlights}
          change={(includeHighlights) => patchStyle({ includeHighlights })}
          disabled={isPlain}
        />
      )}
      {style.includeHighlights && (
        <p className={text.small}>
          {isPlain
            ? 'Plain pages carry no colour, so the highlights are left out. Choose Styled pages to draw them.'
            : 'The highlights are drawn in the document, in each statement’s colour; the preview turns to the first page they are on.'}
        </p>
      )}
    </>
  )
}
