/*
 * Shows the notes written beside the interviews, grouped and for reading only. The groups come in
 * ready made and are narrowed by the diary's filters, while the heading goes on counting all of
 * them. A button on each group leads to the studio.
 */
import { useNavigate } from 'react-router'
import buttons from '../../frame/controls/buttons.module.css'
import { Section } from '../../frame/controls/Section'
import text from '../../frame/controls/text.module.css'
import { requestStudioOpen } from '../../studio/studioRequest'
import { interviewLanguage } from '../../study/languageOf'
import styles from './ReadingNotes.module.css'
import { countNotes, type ReadingNoteGroup, shownNotes } from './readingNotes'
import type { DiaryFilters } from './shownEntries'

interface ReadingNotesProps {
  projectId: string
  groups: readonly ReadingNoteGroup[]
  filters: DiaryFilters
}

/** What stands in the studio beside the interviews, to be read here. */
export function ReadingNotes({ projectId, groups, filters }: ReadingNotesProps) {
  const navigate = useNavigate()
  // Can be empty although groups is not; the section then stays and says that nothing matches.
  const shown = shownNotes(groups, filters)

  function openBeside(caseId: string) {
    // The request is made before the page changes, so it is already waiting when the studio comes
    // up. A group with an empty transcriptId has no interview to open: it makes no request, its
    // button is worded differently, and the studio opens without a chosen case.
    if (caseId) requestStudioOpen(projectId, { caseId, destination: 'read' })
    navigate(`/projects/${projectId}/studio?phase=familiarise`)
  }

  return (
    <Section
      title="Reading notes"
      count={countNotes(groups)}
      hint="Written beside the text in Read & code, and edited there."
    >
      {shown.length === 0 && <p className={text.quiet}>No reading notes match these filters.</p>}
      {shown.map(({ transcriptId, title, text: words, notes }) => (
        <article key={transcriptId} className={styles.group}>
          <header className={styles.head}>
            <h3>{title}</h3>
            <button
              type="button"
              className={buttons.quiet}
              onClick={() => openBeside(transcriptId)}
            >
              {transcriptId ? 'Open beside the text' : 'Open Read & reflect'}
            </button>
          </header>
          {words && <p>{words}</p>}
          {notes.map((note) => (
            <div key={note.id} className={styles.note}>
              {note.quote && (
                <blockquote lang={interviewLanguage(projectId, transcriptId)}>
                  “{note.quote}”
                </blockquote>
              )}
              <p>{note.text || 'No words yet.'}</p>
            </div>
          ))}
        </article>
      ))}
    </Section>
  )
}
