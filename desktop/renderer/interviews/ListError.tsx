import type { WayToMend } from '../../bridge/messages'
import { Failure } from '../frame/controls/Failure'
import { InSight } from '../frame/controls/InSight'
import { WaysTo } from '../studio/WaysTo'

interface ListErrorProps {
  text: string
  ways?: readonly WayToMend[] | undefined
}

/** What went wrong on a screen with a long list. A new one needs a new key to come into sight. */
export const ListError = ({ text, ways }: ListErrorProps) => (
  <InSight>
    <Failure error={text} action={ways && <WaysTo ways={ways} />} />
  </InSight>
)
