import { memo, useMemo, useRef, useState } from 'react'
import { Link, useNavigate } from 'react-router'
import { groupIntoTurns } from '../../shared/groupIntoTurns'
import { methodShowsIpaTools } from '../../shared/methodTypes'
import type { ProjectDetailForScreens } from '../../shared/projectRecords'
import { api } from '../frame/api'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import { Notice } from '../frame/controls/Notice'
import { confirmDialog } from '../frame/dialogs/confirmDialog'
import { friendlyError } from '../frame/errorWords'
import { Page } from '../frame/Page'
import { transcriptSaves } from '../frame/saving/transcriptSaves'
import { useSaveState } from '../frame/saving/useSaveState'
import { DoneNotice } from './DoneNotice'
import styles from './Editor.module.css'
import { EditorAudio } from './EditorAudio'
import { EditorHeader } from './EditorHeader'
import { EditorSpeakers } from './EditorSpeakers'
import { EditorTools } from './EditorTools'
import { IdentifyPanel } from './IdentifyPanel'
import { LineDesk } from './LineDesk'
import type { OpenTranscript } from './OpenTranscript'
import { PassageTools } from './PassageTools'
import { ReadingSize } from './ReadingSize'
import { loadReadingFont, loadReadingPreset } from './readingTypography'
import { SaveFailure } from './SaveFailure'
import { Sheet } from './Sheet'
import { SPLIT_SHORTCUT } from './splitShortcut'
import { TipStrip } from './TipStrip'
import { useRecording } from './useRecording'
import { useSettledDocument } from './useTurns'

const TIPS = [
  'Click a timestamp to play from there',
  'Click text to edit',
  'Highlight words to annotate or quote',
  `Hover a line to split (${SPLIT_SHORTCUT}) or merge`,
]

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
  const navigate = useNavigate()
  const desk = useMemo(() => new LineDesk(transcript), [transcript])
  const document = useSettledDocument(transcript)
  const saveState = useSaveState(transcriptSaves, saveKey)
  const interview = project?.transcripts.find(({ id }) => id === transcriptId)
  const { src, loseRecording } = useRecording(interview)

  const [error, tell] = useState('')
  const [done, setDone] = useState('')
  const [size, setSize] = useState(loadReadingPreset)
  const [font, setFont] = useState(loadReadingFont)
  const [showsPseudonyms, setShowsPseudonyms] = useState(false)
  const [showsTips, setShowsTips] = useState(false)
  const [isIdentifying, setIdentifying] = useState(false)
  const [isMomentHeard, setMomentHeard] = useState(false)
  const speakerCount = useRef<HTMLSelectElement>(null)

  const hasPseudonyms = document.segments.some(({ anonymised_text }) => anonymised_text)
  const pseudonymsPage = `/projects/${projectId}/pseudonyms?interview=${transcriptId}`
  const isDiarized = interview?.diarized ?? false

  async function group() {
    const isAgreed = await confirmDialog({
      title: 'Group consecutive segments from the same speaker into readable turns?',
      body: 'Segments are joined when the pause between them is under 1.75 seconds. Line numbers are renumbered; existing passages keep their original line references.',
      confirmLabel: 'Group turns',
    })
    if (isAgreed) transcript.mutateSegments(groupIntoTurns)
  }

  async function identify(speakers: number) {
    tell('')
    try {
      const { jobId } = await api.diarization.start(projectId, transcriptId, {
        num_speakers: speakers,
        min_speakers: null,
        max_speakers: null,
      })
      navigate(`/projects/${projectId}/processing/${jobId}`)
    } catch (failure) {
      tell(friendlyError(failure))
    }
  }

  function identifyAgain() {
    setIdentifying(true)
    requestAnimationFrame(() => speakerCount.current?.focus())
  }

  return (
    <Page>
      <EditorHeader
        projectId={projectId}
        interview={interview}
        document={document}
        saveState={saveState}
        tell={tell}
      />
      <div className={styles.top}>
        {saveState === 'error' && <SaveFailure saveKey={saveKey} />}
        {error && <Notice tone="danger">{error}</Notice>}
        {project && src && (
          <EditorAudio
            project={project}
            document={document}
            src={src}
            desk={desk}
            onError={loseRecording}
          />
        )}
        {done && <DoneNotice key={done} words={done} onGone={() => setDone('')} />}
      </div>
      <div className={styles.around}>
        {!src && (
          <Notice tone="warn">
            Audio playback is unavailable for this transcript (the audio file could not be found or
            read).
          </Notice>
        )}
        <EditorTools
          transcript={transcript}
          saveState={saveState}
          pseudonyms={
            hasPseudonyms
              ? { isShown: showsPseudonyms, toggle: () => setShowsPseudonyms(!showsPseudonyms) }
              : undefined
          }
          more={
            <>
              <button type="button" disabled={document.segments.length < 3} onClick={group}>
                <Icon name="group" />
                Group same-speaker turns
              </button>
              {src && (
                <button type="button" onClick={() => setIdentifying(!isIdentifying)}>
                  <Icon name="speakers" />
                  {isDiarized ? 'Identify speakers again' : 'Identify speakers'}
                </button>
              )}
              <button type="button" onClick={() => setShowsTips(!showsTips)}>
                <Icon name="help" />
                {showsTips ? 'Hide editing tips' : 'Editing tips'}
              </button>
            </>
          }
        >
          <ReadingSize size={size} font={font} onSizeChange={setSize} onFontChange={setFont} />
        </EditorTools>
        <EditorSpeakers
          desk={desk}
          document={document}
          title={interview?.title ?? ''}
          src={src}
          isDiarized={isDiarized}
          isJustIdentified={isJustIdentified}
          onIdentifyAgain={src ? identifyAgain : undefined}
          onHearing={setMomentHeard}
          tell={tell}
          reload={reload}
        />
        {showsTips && <TipStrip tips={TIPS} onDismiss={() => setShowsTips(false)} />}
        {showsPseudonyms && hasPseudonyms && (
          <Notice tone="ok">
            The pseudonymised text, read only. Edits are made to the original words; a line edited
            since the pseudonyms were applied shows here once they are applied again.{' '}
            <Link to={pseudonymsPage}>Pseudonyms for this interview</Link>
          </Notice>
        )}
        {isIdentifying && (
          <IdentifyPanel
            isRepeated={isDiarized}
            countRef={speakerCount}
            onStart={identify}
            onCancel={() => setIdentifying(false)}
          />
        )}
      </div>
      <Sheet
        desk={desk}
        src={src}
        size={size}
        font={font}
        showsPseudonyms={showsPseudonyms && hasPseudonyms}
        isMomentHeard={isMomentHeard}
      />
      <PassageTools
        desk={desk}
        source={{
          projectId,
          transcriptId,
          transcriptTitle: interview?.title ?? '',
          participant: document.participant_pseudonym,
          source: interview?.json_path ?? document.audio_file,
        }}
        showIpa={project !== null && methodShowsIpaTools(project.method_type)}
        onNotice={setDone}
        tell={tell}
      />
      <footer className={styles.further}>
        <button
          type="button"
          className={buttons.quiet}
          onClick={() => navigate(`/projects/${projectId}`)}
        >
          Back to project
        </button>
        <button type="button" className={buttons.quiet} onClick={() => navigate(pseudonymsPage)}>
          Pseudonyms
        </button>
        <button
          type="button"
          className={buttons.quiet}
          onClick={() => navigate(`/projects/${projectId}/export`)}
        >
          Export centre
        </button>
      </footer>
    </Page>
  )
})
