import { type ReactNode, useState } from 'react'
import { HoverPopover } from '../frame/menus/HoverPopover'
import { FieldEditor, type FieldEditorProps } from './FieldEditor'
import styles from './FieldEditor.module.css'

interface FieldPopoverProps extends Omit<FieldEditorProps, 'label' | 'onChange' | 'close'> {
  label: string
  trigger: ReactNode
  className?: string
}

/** A small editor that opens beside one text of the study, and stays while anything in it has changed. */
export function FieldPopover({ label, trigger, className, ...editor }: FieldPopoverProps) {
  const [isChanged, setChanged] = useState(false)
  return (
    <HoverPopover
      label={label}
      side="below"
      hoverOpens={false}
      holds={isChanged}
      className={className}
      panelClassName={styles.panel}
      trigger={trigger}
    >
      {(close) => <FieldEditor {...editor} label={label} onChange={setChanged} close={close} />}
    </HoverPopover>
  )
}
