/*
 * Draws whichever of the editing tips, the note about pseudonyms and the speaker identification
 * are open, one below the other. Each is governed by its own entry in the panels' state, so
 * several can be open together, and closing one calls back into that state.
 */
import { Link } from 'react-router'
import { Notice } from '../frame/controls/Notice'
import { EDITING_TIPS } from './editingTips'
import { IdentifyPanel } from './IdentifyPanel'
import type { OpenTranscript } from './OpenTranscript'
import { TipStrip } from './TipStrip'
import type { OpenPanels } from './useEditorPanels'

interface EditorPanelsProps extends OpenPanels {
  transcript: OpenTranscript
  isDiarized: boolean
  /** The address of the screen on which this interview is pseudonymised. */
  pseudonymsPage: string
  onError: (sentence: string) => void
}

/** What was opened above the lines. */
export function EditorPanels(props: EditorPanelsProps) {
  const { transcript, isDiarized, pseudonymsPage, onError } = props
  // Pseudonyms and identification can be undefined, when the interview has nothing to offer for
  // them; tips are always there. Hence the optional chaining for two of the three.
  const { tips, pseudonyms, identification } = props
  return (
    <>
      {tips.isShown && <TipStrip tips={EDITING_TIPS} onDismiss={tips.toggle} />}
      {pseudonyms?.isShown && (
        <Notice tone="ok">
          The pseudonymised text, read only. Edits are made to the original words; a line edited
          since the pseudonyms were applied shows here once they are applied again.{' '}
          <Link to={pseudonymsPage}>Pseudonyms for this interview</Link>
        </Notice>
      )}
      {identification?.isShown && (
        <IdentifyPanel
          transcript={transcript}
          isRepeated={isDiarized}
          countRef={identification.speakerCount}
          onCancel={identification.close}
          onError={onError}
        />
      )}
    </>
  )
}
