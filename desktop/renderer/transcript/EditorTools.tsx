import type { ReactNode } from 'react'
import { useNavigate } from 'react-router'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import { OptionsMenu } from '../frame/menus/OptionsMenu'
import type { SaveState } from '../frame/saving/createSaveQueue'
import { requestStudioOpen } from '../studio/studioRequest'
import styles from './EditorTools.module.css'
import type { OpenTranscript } from './OpenTranscript'

interface EditorToolsProps {
  transcript: OpenTranscript
  /** None while no turn has been pseudonymised. */
  pseudonyms?: { isShown: boolean; toggle: () => void }
  saveState: SaveState
  /** Rows of the menu. */
  more: ReactNode
  /** How the text is set. */
  children: ReactNode
}

export function EditorTools(props: EditorToolsProps) {
  const { transcript, pseudonyms, saveState, more, children } = props
  const { projectId, transcriptId } = transcript
  const navigate = useNavigate()
  const isSaved = saveState === 'saved'

  function analyse() {
    requestStudioOpen(projectId, { caseId: transcriptId, destination: 'annotate' })
    navigate(`/projects/${projectId}/studio`)
  }

  return (
    <div role="toolbar" aria-label="Transcript tools" className={styles.tools}>
      {pseudonyms && (
        <button
          type="button"
          className={buttons.quiet}
          aria-pressed={pseudonyms.isShown}
          onClick={pseudonyms.toggle}
        >
          <Icon name="shield" />
          {pseudonyms.isShown ? 'Show original' : 'Show pseudonyms'}
        </button>
      )}
      {children}
      <OptionsMenu label="More transcript tools" align="start">
        {more}
      </OptionsMenu>
      <button
        type="button"
        className={`${buttons.button} ${styles.analyse}`}
        title={
          isSaved ? 'Open this interview in Analysis' : 'Waiting for transcript changes to save'
        }
        disabled={!isSaved}
        onClick={analyse}
      >
        Analyse interview
        <Icon name="chevronRight" />
      </button>
    </div>
  )
}
