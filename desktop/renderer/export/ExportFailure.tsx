import { Failure } from '../frame/controls/Failure'
import type { Outcome } from './ExportRuns'
import { WaysOut } from './WaysOut'

interface ExportFailureProps extends Pick<Outcome, 'failure' | 'extractId' | 'ways'> {
  /** Nothing that is known of is in the way any more. */
  onMended: () => void
}

/** Why nothing was exported, with the way to what has to be mended first. */
export const ExportFailure = ({ failure, extractId, ways, onMended }: ExportFailureProps) => (
  <Failure
    error={failure}
    action={(extractId || ways) && <WaysOut {...{ extractId, ways, onMended }} />}
  />
)
