/*
 * Wraps the cover choices in a popover with a pencil as its trigger. Title, class and ref are kept
 * for the popover, and the rest goes on to the choices. Hovering doesn't open it; a press does, or
 * a host through the ref.
 */
import type { Ref } from 'react'
import { Icon } from '../../frame/controls/Icon'
import { HoverPopover, type HoverPopoverHandle } from '../../frame/menus/HoverPopover'
import { CoverChoices, type CoverChoicesProps } from './CoverChoices'
import styles from './CoverPopover.module.css'

interface CoverPopoverProps extends CoverChoicesProps {
  /**
   * Only names the trigger; an empty one reads “this project”.
   */
  title: string
  className?: string
  ref?: Ref<HoverPopoverHandle>
}

/** The pencil on a cover, which opens its choices. Hosts show it while their row is pointed at. */
export const CoverPopover = ({ title, className = '', ref, ...choices }: CoverPopoverProps) => (
  <HoverPopover
    ref={ref}
    label="Project cover"
    triggerLabel={`Change cover for ${title || 'this project'}`}
    triggerDataAttrs={{ 'data-kw-cover-edit': '' }}
    trigger={
      <span className={styles.badge}>
        <Icon name="pencil" size={8} />
      </span>
    }
    className={`${styles.trigger} ${className}`}
    panelClassName={styles.panel}
    side="below"
    hoverOpens={false}
  >
    <CoverChoices {...choices} />
  </HoverPopover>
)
