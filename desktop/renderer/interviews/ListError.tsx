import type { WayToMend } from '../../bridge/messages'
import { Failure } from '../frame/controls/Failure'
import { InSight } from '../frame/controls/InSight'
import { WayTo } from '../studio/WayTo'

/** What went wrong on a screen with a long list. A new one needs a new key to come into sight. */
export const ListError = ({ text, way }: { text: string; way?: WayToMend | undefined }) => (
  <InSight>
    <Failure error={text} action={way && <WayTo {...way} />} />
  </InSight>
)
