import { type ReactNode, useEffect, useRef, useState } from 'react'
import { HoverPopover, type HoverPopoverHandle } from '../frame/menus/HoverPopover'
import { FieldEditor, type FieldEditorProps, fieldDrafts } from './FieldEditor'
import styles from './FieldEditor.module.css'

interface FieldPopoverProps extends Omit<FieldEditorProps, 'label' | 'onChange' | 'close'> {
  label: string
  trigger: ReactNode
  className?: string
}

/** A small editor that opens beside one text of the study, and stays while anything in it has changed. */
export function FieldPopover({ label, trigger, className, ...editor }: FieldPopoverProps) {
  const [isChanged, setChanged] = useState(false)
  const popover = useRef<HoverPopoverHandle>(null)
  const { projectId, field } = editor
  useEffect(() => {
    // Closed by a power cut.
    if (fieldDrafts.get(`${projectId}:${field}`) !== undefined) popover.current?.open()
  }, [projectId, field])
  return (
    <HoverPopover
      ref={popover}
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
