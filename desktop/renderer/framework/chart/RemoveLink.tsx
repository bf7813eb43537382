import type { CellPlace } from '../../../shared/framework/frameworkState'
import buttons from '../../frame/controls/buttons.module.css'
import { firstClick } from '../../frame/firstClick'
import type { FrameworkHost } from '../FrameworkHost'
import { cellChanges } from './cellChanges'

interface RemoveLinkProps {
  host: FrameworkHost
  place: CellPlace
  /** Of the passage. */
  id: string
}

/** Lets go of a quotation that would stand in the way of every export. */
export const RemoveLink = ({ host, place, id }: RemoveLinkProps) => (
  <button
    type="button"
    className={buttons.quiet}
    onClick={firstClick(() => cellChanges(host).removeLink(place, id))}
  >
    Remove link
  </button>
)
