/*
 * Draws the row of tools around the interview: the pseudonym switch, reading size, a menu of rarer
 * tools, the speakers and the way to the analysis. The switches only call into the panels' state,
 * which decides what is open. Grouping turns is the one tool that changes the transcript itself:
 * it asks first, changes the turns, then tells the result with a way to take it back. Analysis
 * opens only once the changes are saved.
 */
import type { ReactNode } from 'react'
import { groupIntoTurns } from '../../shared/transcript/groupIntoTurns'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import { confirmDialog } from '../frame/dialogs/confirmDialog'
import { OptionsMenu } from '../frame/menus/OptionsMenu'
import type { SaveState } from '../frame/saving/createSaveQueue'
import { useOpenAnalysis } from '../studio/useOpenAnalysis'
import styles from './EditorTools.module.css'
import type { LineDesk } from './LineDesk'
import type { OpenTranscript } from './OpenTranscript'
import { ReadingSize } from './ReadingSize'
import type { ReadingTypography } from './ReadingTypographyRows'
import type { OpenPanels } from './useEditorPanels'

interface EditorToolsProps {
  desk: LineDesk
  document: TranscriptDocument
  saveState: SaveState
  panels: OpenPanels
  /** The speakers were identified before. */
  isDiarized: boolean
  typography: ReadingTypography
  onNotice: (words: string, undo?: () => void) => void
  /** Who speaks: beside the tools while that is one line, else below them. */
  children: ReactNode
}

/** Quiet tools around the interview, and the way on. */
export function EditorTools(props: EditorToolsProps) {
  const { desk, document, saveState, isDiarized, onNotice, children } = props
  const { transcript } = desk
  const { pseudonyms, tips, identification } = props.panels

  // Nothing is touched unless the question is answered with yes. The new turns are worked out from
  // what changeTurns hands over, and not from the document drawn when the button was pressed,
  // which may have changed while the question was open.
  async function groupTurns() {
    if (!(await mayGroupTurns())) return
    transcript.changeTurns((before) => {
      const after = groupIntoTurns(before)
      const [were, are] = [before.length, after.length]
      // Joining can only lower the count, so 40 turns that become 25 give "40 turns are now 25."
      // with an undo, and an equal count means nothing was joined. takeBack is handed over before
      // grouped has its value, which works because it runs only later, when Undo is pressed.
      if (are < were) onNotice(`${were} turns are now ${are}.`, takeBack)
      else onNotice('There was nothing to join.')
      return after
    })
    // The document right after grouping, kept to recognise whether anything has happened since.
    const grouped = transcript.getDocument()
    function takeBack() {
      // Compared as an object, not by content. Undo takes back the latest step, so after a later
      // edit it would undo that edit and leave the grouping; the turns are then left alone and the
      // user is told.
      if (transcript.getDocument() === grouped) desk.step('undo')
      else onNotice('The interview was changed since. Its turns stay as they are.')
    }
  }

  // Grouping is disabled below three segments. The identification item opens or closes its panel,
  // and is left out when identification isn't offered.
  return (
    <div role="toolbar" aria-label="Transcript tools" className={styles.tools}>
      {pseudonyms && (
        <button
          type="button"
          className={`${buttons.quiet} ${styles.pseudonyms}`}
          onClick={pseudonyms.toggle}
        >
          <Icon name="shield" />
          {pseudonyms.isShown ? 'Show original' : 'Show pseudonyms'}
        </button>
      )}
      <ReadingSize {...props.typography} />
      <OptionsMenu label="More transcript tools" align="start">
        <button type="button" disabled={document.segments.length < 3} onClick={groupTurns}>
          <Icon name="group" />
          Group same-speaker turns
        </button>
        {identification && (
          <button
            type="button"
            onClick={identification.isShown ? identification.close : identification.open}
          >
            <Icon name="speakers" />
            {isDiarized ? 'Identify speakers again' : 'Identify speakers'}
          </button>
        )}
        <button type="button" onClick={tips.toggle}>
          <Icon name="help" />
          {tips.isShown ? 'Hide editing tips' : 'Editing tips'}
        </button>
      </OptionsMenu>
      {children}
      <AnalyseInterview transcript={transcript} isSaved={saveState === 'saved'} />
    </div>
  )
}

/**
 * The 1.75 seconds are only told here and not passed to groupIntoTurns, so a change of the limit
 * there has to be repeated in this sentence.
 */
const mayGroupTurns = () =>
  confirmDialog({
    title: 'Group consecutive segments from the same speaker into readable turns?',
    body: 'Segments are joined when the pause between them is under 1.75 seconds. Line numbers are renumbered; existing passages keep their original line references.',
    confirmLabel: 'Group turns',
  })

interface AnalyseInterviewProps {
  transcript: OpenTranscript
  isSaved: boolean
}

/**
 * Both 'saving' and 'error' count as not saved and keep the button disabled, so that the analysis
 * isn't opened while edits are still waiting.
 */
function AnalyseInterview({ transcript, isSaved }: AnalyseInterviewProps) {
  const { projectId, transcriptId } = transcript
  const openAnalysis = useOpenAnalysis(projectId)
  return (
    <button
      type="button"
      className={`${buttons.button} ${styles.analyse}`}
      title={isSaved ? 'Open this interview in Analysis' : 'Waiting for transcript changes to save'}
      disabled={!isSaved}
      onClick={() => openAnalysis(transcriptId)}
    >
      Analyse interview
      <Icon name="chevronRight" />
    </button>
  )
}
