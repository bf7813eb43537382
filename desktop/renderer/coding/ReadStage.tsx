/*
 * Joins the journal that useFamiliarisation provides with the interview that is open, and hands
 * both to ReflexiveCoding. The place belongs to the caller: another interview, reading tool or
 * journal scope is sent as a patch through change, and comes back in the props. Without an
 * interview, a way to begin with one is shown instead.
 */
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { Toggles } from '../frame/controls/Toggles'
import { InterviewSwitcher } from '../studio/InterviewSwitcher'
import type { StudioRoad } from '../studio/useWorkspace'
import { BeginWithInterview } from './BeginWithInterview'
import type { ReaderHost } from './reader/ReaderHost'
import { ReflexiveCoding } from './reader/reflexive/ReflexiveCoding'
import { useFamiliarisation } from './useFamiliarisation'
import type { Familiarised } from './useJournals'
import type { Reading } from './useStagePlace'

type ReaderParts = 'codePassage' | 'framework' | 'onFocusChange' | 'openSource' | 'purpose'

interface ReadStageProps<State extends Familiarised>
  extends Pick<ReaderHost, ReaderParts | 'voiceLayer'> {
  project: ProjectDetail
  road: StudioRoad<State>
  place: Reading & { change: (patch: Partial<Reading>) => void }
  /** What is done beside familiarising. */
  codes?: string
}

/** An interview being read, and coded or marked. */
export function ReadStage<State extends Familiarised>(props: ReadStageProps<State>) {
  const { project, road, place, codes = 'Code', ...reader } = props
  const { caseId, mode, jump, scope, change } = place
  // Called before the early return, although there may be no interview yet: React needs the same
  // hooks in the same order on every render.
  const familiarisation = useFamiliarisation(
    road,
    caseId,
    { scope, setScope: (scope) => change({ scope }) },
    project.transcripts,
    reader.framework ? 'return to' : 'find',
  )
  if (!caseId) {
    return <BeginWithInterview projectId={project.id} />
  }
  // The key makes React build a new reader for another interview, so none of its inner state is
  // carried over. What is written after the spreads wins over a prop of the same name in them.
  return (
    <ReflexiveCoding
      {...familiarisation}
      {...reader}
      key={caseId}
      project={project}
      caseId={caseId}
      mode={mode}
      lens={
        <Toggles
          label="Reading tools"
          names={{ familiarise: 'Familiarise', code: codes }}
          value={mode}
          onChoose={(mode) => change({ mode })}
        />
      }
      identity={
        <InterviewSwitcher
          transcripts={project.transcripts}
          value={caseId}
          onChange={(caseId) => change({ caseId })}
        />
      }
      jump={jump}
      onJumped={() => change({ jump: undefined })}
    />
  )
}
