import { memo, useMemo, useRef, useState } from 'react'
import { Link } from 'react-router'
import { methodShowsIpaTools } from '../../shared/study/methodTypes'
import type { ProjectDetailForScreens } from '../../shared/study/projectRecords'
import { Notice } from '../frame/controls/Notice'
import { Page } from '../frame/Page'
import { useSaveState } from '../frame/saving/useSaveState'
import { DoneNotice } from './DoneNotice'
import styles from './Editor.module.css'
import { EditorAudio } from './EditorAudio'
import { EditorHeader } from './EditorHeader'
import { EditorSpeakers } from './EditorSpeakers'
import { EditorTools } from './EditorTools'
import { EDITING_TIPS } from './editingTips'
import { FurtherPlaces } from './FurtherPlaces'
import { IdentifyPanel } from './IdentifyPanel'
import { keepFocusBelow } from './keepFocusBelow'
import { LineDesk } from './LineDesk'
import type { OpenTranscript } from './OpenTranscript'
import { PassageTools } from './PassageTools'
import { ReadingSize } from './ReadingSize'
import { loadReadingFont, loadReadingPreset } from './readingTypography'
import { SaveFailure } from './SaveFailure'
import { Sheet } from './Sheet'
import { TipStrip } from './TipStrip'
import { transcriptSaves } from './transcriptSaves'
import { useRecording } from './useRecording'
import { useSettledDocument } from './useTurns'

interface EditorProps {
  /** Null when the study couldn't be read. */
  project: ProjectDetailForScreens | null
  transcript: OpenTranscript
  isJustIdentified: boolean
  reload: () => void
  reloadStudy: () => void
}

/** The interview with everything that helps to put it right. */
export const Editor = memo(function Editor(props: EditorProps) {
  const { project, transcript, isJustIdentified, reload, reloadStudy } = props
  const { projectId, transcriptId, saveKey } = transcript
  const interview = project?.transcripts.find(({ id }) => id === transcriptId)
  const title = interview?.title ?? ''
  const isDiarized = interview?.diarized ?? false
  const { src, loseRecording } = useRecording(interview)
  const desk = useMemo(() => new LineDesk(transcript), [transcript])
  const document = useSettledDocument(transcript)
  const saveState = useSaveState(transcriptSaves, saveKey)

  const [error, tell] = useState('')
  const [done, setDone] = useState('')
  const [size, setSize] = useState(loadReadingPreset)
  const [font, setFont] = useState(loadReadingFont)
  const [wantsPseudonyms, setWantsPseudonyms] = useState(false)
  const [showsTips, setShowsTips] = useState(false)
  const [isIdentifying, setIdentifying] = useState(false)
  const [isMomentHeard, setMomentHeard] = useState(false)
  const speakerCount = useRef<HTMLSelectElement>(null)

  const hasPseudonyms = document.segments.some(({ anonymised_text }) => anonymised_text)
  const showsPseudonyms = wantsPseudonyms && hasPseudonyms
  const pseudonymsPage = `/projects/${projectId}/pseudonyms?interview=${transcriptId}`

  /** The panel can be further down than the window reaches: the focus brings it into view. */
  function identifyAgain() {
    setIdentifying(true)
    requestAnimationFrame(() => speakerCount.current?.focus())
  }

  return (
    <Page>
      <EditorHeader
        transcript={transcript}
        interview={interview}
        document={document}
        saveState={saveState}
        tell={tell}
      />
      <div ref={keepFocusBelow} className={styles.top}>
        {saveState === 'error' && <SaveFailure saveKey={saveKey} onRetry={() => tell('')} />}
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
          turns={document.segments.length}
          saveState={saveState}
          pseudonyms={
            hasPseudonyms
              ? { isShown: showsPseudonyms, toggle: () => setWantsPseudonyms(!showsPseudonyms) }
              : undefined
          }
          tips={{ isShown: showsTips, toggle: () => setShowsTips(!showsTips) }}
          identify={
            src
              ? {
                  isRepeated: isDiarized,
                  toggle: isIdentifying ? () => setIdentifying(false) : identifyAgain,
                }
              : undefined
          }
          onNotice={setDone}
        >
          <ReadingSize size={size} font={font} onSizeChange={setSize} onFontChange={setFont} />
        </EditorTools>
        <EditorSpeakers
          desk={desk}
          document={document}
          title={title}
          src={src}
          isDiarized={isDiarized}
          isJustIdentified={isJustIdentified}
          onIdentifyAgain={src ? identifyAgain : undefined}
          onHearing={setMomentHeard}
          tell={tell}
          reload={reload}
          reloadStudy={reloadStudy}
        />
        {showsTips && <TipStrip tips={EDITING_TIPS} onDismiss={() => setShowsTips(false)} />}
        {showsPseudonyms && (
          <Notice tone="ok">
            The pseudonymised text, read only. Edits are made to the original words; a line edited
            since the pseudonyms were applied shows here once they are applied again.{' '}
            <Link to={pseudonymsPage}>Pseudonyms for this interview</Link>
          </Notice>
        )}
        {isIdentifying && src && (
          <IdentifyPanel
            transcript={transcript}
            isRepeated={isDiarized}
            countRef={speakerCount}
            onCancel={() => setIdentifying(false)}
            tell={tell}
          />
        )}
      </div>
      <Sheet
        desk={desk}
        src={src}
        size={size}
        font={font}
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
        tell={tell}
      />
      <FurtherPlaces projectId={projectId} pseudonyms={pseudonymsPage} />
    </Page>
  )
})
