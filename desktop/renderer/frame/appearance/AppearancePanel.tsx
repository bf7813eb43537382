/*
 * Puts the appearance controls into a popover and passes the look and its change handler straight
 * through.
 */
import type { ReactNode } from 'react'
import { HoverPopover } from '../menus/HoverPopover'
import type { PopoverSide } from '../menus/useHoverPopover'
import { AppearanceChoices } from './AppearanceChoices'
import styles from './AppearancePanel.module.css'
import type { Appearance, AppearanceChoice } from './appearance'

interface AppearancePanelProps {
  value: Appearance
  change: (choice: AppearanceChoice) => void
  trigger: ReactNode
  className?: string
  side?: PopoverSide
}

/**
 * `place` holds the trigger, class name and side. It is spread first, so the props set after it
 * cannot be overridden.
 */
export const AppearancePanel = ({ value, change, ...place }: AppearancePanelProps) => (
  <HoverPopover
    {...place}
    label="Appearance"
    triggerDataAttrs={{ 'data-kw-appearance': '' }}
    hoverOpens={false}
    panelClassName={styles.panel}
  >
    <AppearanceChoices value={value} change={change} />
  </HoverPopover>
)
