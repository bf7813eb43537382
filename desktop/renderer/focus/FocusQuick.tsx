/*
 * Hangs the compact timer on a trigger whose look the caller decides, hands the popover's close
 * function to the timer, and marks the trigger as current while the focus page itself is open.
 */
import type { ComponentProps } from 'react'
import { useLocation } from 'react-router'
import { HoverPopover } from '../frame/menus/HoverPopover'
import { Quick } from './Quick'
import styles from './Quick.module.css'

type FocusQuickProps = Pick<
  ComponentProps<typeof HoverPopover>,
  'trigger' | 'className' | 'side' | 'hoverOpens'
>

/** The timer, at hand from every screen. */
export const FocusQuick = (props: FocusQuickProps) => (
  <HoverPopover
    {...props}
    label="Focus Harvest"
    triggerDataAttrs={{ 'data-kw-focus-quick-trigger': '' }}
    panelClassName={styles.panel}
    focusOpens={false}
    isCurrent={useLocation().pathname === '/focus'}
  >
    {(close) => <Quick close={close} />}
  </HoverPopover>
)
