import { participantNameOf } from '../../shared/speakers/participantName'
import buttons from '../frame/controls/buttons.module.css'
import { InterviewSwitcher } from '../studio/InterviewSwitcher'
import { WorkspaceBarEnd } from '../studio/WorkspaceBar'
import { useAnnotations } from '../study/useStored'
import { CrossToggle } from './cases/CrossToggle'
import { useDesk } from './StudioDesk'
import type { StudioParts } from './StudioParts'

/** Under the phases: which interview it is, and what is looked for in it. */
export function StudioBar({ desk, phase, caseId, reading }: StudioParts) {
  const { id, transcripts } = desk.project
  const annotations = useAnnotations(id).value ?? []
  const isCrossCase = useDesk(desk, ({ selection }) => selection?.kind === 'matrix')
  if (phase === 'gets' && isCrossCase && transcripts.length > 0) return <CrossToggle desk={desk} />
  // The page and its table have a head of their own.
  if (phase === 'read' ? desk.hasPage : phase !== 'pets') return null
  if (transcripts.length === 0) return null
  return (
    <>
      <InterviewSwitcher
        transcripts={transcripts}
        annotations={annotations}
        value={caseId}
        onChange={(chosen) =>
          desk.select({ kind: phase === 'pets' ? 'petbuilder' : 'transcript', id: chosen })
        }
        pseudonym={reading.open?.participant ?? participantNameOf(caseId, transcripts, annotations)}
        named
      />
      {reading.open && (
        <WorkspaceBarEnd>
          <button
            type="button"
            aria-label="Find in this interview"
            title="Find in this interview (⌘F or Ctrl+F)"
            className={buttons.quiet}
            onClick={() => desk.find()}
          >
            Find in interview <kbd>⌘F</kbd>
          </button>
        </WorkspaceBarEnd>
      )}
    </>
  )
}
