/*
 * Puts the screen of one interview together and holds the state that its parts share. The
 * transcript is the source of the turns and the project record that of title, recording and
 * speaker status; both are gathered in one bundle that most parts are given. Parts that must reach
 * each other do so through a single LineDesk, on which the player and the speaker strip are
 * placed. What goes wrong or was done is reported upwards through onError and setDone, and is
 * drawn by EditorTop. The panels' state decides whether real names or pseudonyms are shown
 * throughout.
 */
import { memo, useEffect, useMemo, useState } from 'react'
import { methodShowsIpaTools } from '../../shared/study/methodTypes'
import type { ProjectDetailForScreens } from '../../shared/study/projectRecords'
import { Page } from '../frame/Page'
import { useSaveState } from '../frame/saving/useSaveState'
import { useNamesShown } from '../pseudonyms/useNamesShown'
import { stored } from '../study/stored'
import styles from './Editor.module.css'
import { EditorAudio } from './EditorAudio'
import { EditorHeader } from './EditorHeader'
import { EditorPanels } from './EditorPanels'
import { EditorSpeakers } from './EditorSpeakers'
import { EditorTools } from './EditorTools'
import { EditorTop } from './EditorTop'
import { FurtherPlaces } from './FurtherPlaces'
import { LineDesk } from './LineDesk'
import { NoSound } from './NoSound'
import type { OpenTranscript } from './OpenTranscript'
import { PassageTools } from './PassageTools'
import { Sheet } from './Sheet'
import { transcriptSaves } from './transcriptSaves'
import { useEditorPanels } from './useEditorPanels'
import { useNotices } from './useNotices'
import { useReadingTypography } from './useReadingTypography'
import { useRecording } from './useRecording'
import { useSettledDocument } from './useTurns'
import { useUndoInLines } from './useUndoInLines'

interface EditorProps {
  /** Null when the study couldn't be read. */
  project: ProjectDetailForScreens | null
  transcript: OpenTranscript
  isJustIdentified: boolean
  reload: () => void
}

/** The interview with everything that helps to put it right. */
export const Editor = memo(function Editor(props: EditorProps) {
  const { project, transcript, isJustIdentified, reload } = props
  const { projectId, transcriptId, saveKey } = transcript
  // Undefined when the study couldn't be read or doesn't list this interview. The title is then
  // empty and the speakers count as not identified, while the header falls back on the study title
  // in the document.
  const interview = project?.transcripts.find(({ id }) => id === transcriptId)
  const title = interview?.title ?? ''
  const isDiarized = interview?.diarized ?? false
  const pseudonymsPage = `/projects/${projectId}/pseudonyms?interview=${transcriptId}`

  // Kept for as long as the transcript is the same object: EditorAudio puts the player on the desk
  // and EditorSpeakers the strip, and the sheet, tools and undo must all work with that same desk.
  const desk = useMemo(() => new LineDesk(transcript), [transcript])
  // Notes go with their words when a turn is split: they are kept at hand for that, and not drawn.
  useEffect(() => stored.annotations.subscribe([projectId], () => undefined), [projectId])
  const document = useSettledDocument(transcript)
  const saveState = useSaveState(transcriptSaves, saveKey)
  // Without src there is no player and NoSound is drawn instead. The player calls loseRecording
  // when it fails.
  const { src, loseRecording } = useRecording(interview)
  const notices = useNotices()
  // setDone takes the words and, optionally, a way to undo, so it serves as onNotice for the parts
  // below.
  const { setError: onError, setDone } = notices
  const typography = useReadingTypography()
  const panels = useEditorPanels({
    pseudonyms: document.segments.some(({ anonymised_text }) => anonymised_text),
    recording: src !== undefined,
  })
  const step = useUndoInLines(desk, { onNotice: setDone, onError, reload })
  // Set by the speaker strip through onHearing and read by the sheet; it lives here because the
  // two are siblings.
  const [isMomentHeard, setMomentHeard] = useState(false)
  // Counts as not shown when the panels offer no pseudonyms.
  const showsPseudonyms = panels.pseudonyms?.isShown ?? false
  const names = useNamesShown(project, showsPseudonyms)
  /** What each part of the screen takes its own from. */
  const screen = {
    transcript,
    desk,
    document,
    interview,
    title,
    src,
    isDiarized,
    showsPseudonyms,
    onError,
  }

  // NoSound is told that the interview is text only when audio_file_id is exactly null. An
  // interview that wasn't found gives undefined there, which is not taken for text only.
  return (
    <Page reading>
      <EditorHeader
        {...screen}
        names={names}
        studyTitle={project?.title ?? document.project_title}
        saveState={saveState}
      />
      <EditorTop {...notices} saveKey={saveKey} saveState={saveState}>
        {project && src && (
          <EditorAudio {...screen} project={project} src={src} onLost={loseRecording} />
        )}
      </EditorTop>
      <div className={styles.around}>
        {!src && <NoSound projectId={projectId} isTextOnly={interview?.audio_file_id === null} />}
        <EditorTools
          {...screen}
          panels={panels}
          typography={typography}
          saveState={saveState}
          onNotice={setDone}
        >
          <EditorSpeakers
            {...screen}
            isJustIdentified={isJustIdentified}
            onUndo={() => step('undo')}
            onIdentifyAgain={panels.identification?.open}
            onHearing={setMomentHeard}
          />
        </EditorTools>
        <EditorPanels {...screen} {...panels} pseudonymsPage={pseudonymsPage} />
      </div>
      <Sheet
        {...typography}
        desk={desk}
        src={src}
        showsPseudonyms={showsPseudonyms}
        isMomentHeard={isMomentHeard}
      />
      <PassageTools
        desk={desk}
        source={{
          projectId,
          transcriptId,
          transcriptTitle: title,
          participant: document.participant_pseudonym,
          source: interview?.json_path ?? document.audio_file,
        }}
        showIpa={project !== null && methodShowsIpaTools(project.method_type)}
        onNotice={setDone}
        onError={onError}
      />
      <FurtherPlaces projectId={projectId} pseudonyms={pseudonymsPage} />
    </Page>
  )
})
