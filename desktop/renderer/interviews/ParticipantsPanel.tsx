/*
 * Lists a study's transcripts as participant rows, or an empty state when there are none, and ties
 * each row's changes to requests. Names and details go through `storeOrAsk`, colours through
 * `change`, and analysis through `openAnalysis`. The button that adds an interview stands in the
 * header or in the empty state, never in both.
 */
import { Link } from 'react-router'
import type { ProjectDetailForScreens } from '../../shared/study/projectRecords'
import { api } from '../frame/api'
import buttons from '../frame/controls/buttons.module.css'
import { EmptyState } from '../frame/controls/EmptyState'
import { Icon } from '../frame/controls/Icon'
import { Section } from '../frame/controls/Section'
import { storeOrAsk } from '../frame/dialogs/textPrompt'
import { useRowsInTurn } from '../frame/useRowsInTurn'
import { useOpenAnalysis } from '../studio/useOpenAnalysis'
import { usePassageCounts } from '../study/useStored'
import { ParticipantRow, type ParticipantRowProps } from './ParticipantRow'
import { awaitsInterviews } from './recordings'
import type { useImportRecording } from './useImportRecording'

interface ParticipantsPanelProps extends Pick<ParticipantRowProps, 'spine' | 'onError'> {
  project: ProjectDetailForScreens
  /** The interview where the researcher was last. */
  currentId: string | undefined
  /** Waits for a change, and says why it could not be made. */
  change: (request: Promise<unknown>) => Promise<void>
  /**
   * The import's state is held by the parent; the panel only reads `importing` and starts an
   * import.
   */
  adding: ReturnType<typeof useImportRecording>
}

/** Everyone who was interviewed for a study, as far as their interview is ready. */
export function ParticipantsPanel(props: ParticipantsPanelProps) {
  const { project, currentId, spine, change, adding, onError } = props
  const { id: projectId, transcripts } = project
  // Matters only while there are no transcripts: if true, the button is less prominent and the
  // text says that participants will appear; if false, the button is primary and the text invites
  // a start.
  const areToCome = awaitsInterviews(project)
  const base = `/projects/${projectId}`
  // Without counts no row is analysed, as `undefined ?? 0` is not above 0. With `{ ruth: 1 }`, the
  // row of `ruth` is analysed and that of `ada` is not.
  const { value: passages } = usePassageCounts(projectId)
  const openAnalysis = useOpenAnalysis(projectId)
  // Only the list is drawn from `rows`. The choice between list and empty state looks at
  // `transcripts`, so it does not depend on what this hook hands out.
  const rows = useRowsInTurn(transcripts)

  // Disabled during an import, so that a second one cannot be started from here.
  const addInterview = (look: 'quiet' | 'button' | 'primary') => (
    <button
      type="button"
      className={buttons[look]}
      disabled={adding.importing}
      onClick={adding.importRecording}
    >
      <Icon name="plus" />
      {adding.importing ? 'Importing…' : 'Add interview'}
    </button>
  )
  // Emptied values are stored as null: details of three spaces are trimmed to nothing and become
  // null, and so does the empty colour. A name is passed on as it was typed.
  return (
    <Section
      title="Participants"
      actions={
        <>
          <Link to={`${base}/transcripts`} className={buttons.quiet}>
            View all
          </Link>
          {transcripts.length > 0 && addInterview('quiet')}
        </>
      }
    >
      {transcripts.length > 0 ? (
        <ul>
          {rows.map((transcript) => (
            <ParticipantRow
              key={transcript.id}
              transcript={transcript}
              base={base}
              current={transcript.id === currentId}
              analysed={(passages?.[transcript.id] ?? 0) > 0}
              spine={transcript.id === currentId ? spine : undefined}
              onAnalyse={() => openAnalysis(transcript.id)}
              onRename={(id, name) =>
                storeOrAsk('Interview name:', name, (typed) => api.transcript.rename(id, typed))
              }
              onEditDetails={(id, details) =>
                storeOrAsk('Participant details:', details, (typed) =>
                  api.transcript.setDetails(id, typed.trim() || null),
                )
              }
              onColor={(color) => change(api.transcript.setColor(transcript.id, color || null))}
              onError={onError}
            />
          ))}
        </ul>
      ) : (
        <EmptyState action={addInterview(areToCome ? 'button' : 'primary')}>
          {areToCome
            ? 'Participants appear here when their interview is ready.'
            : 'Add your first participant to begin.'}
        </EmptyState>
      )}
    </Section>
  )
}
