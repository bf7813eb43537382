/*
 * Shows failures, the save status and a history menu in the reader's focus mode. Status and error
 * come from the studio's messages context, undo and redo from the road; without that context
 * nothing is drawn.
 */
import { useContext } from 'react'
import type { ReflexiveState } from '../../../shared/reflexive/reflexiveState'
import { Failure } from '../../frame/controls/Failure'
import { SaveStatus } from '../../studio/SaveStatus'
import { StudioMessagesContext } from '../../studio/StudioMessages'
import type { StudioRoad } from '../../studio/useWorkspace'
import { MenuAction, ViewMenu } from '../../studio/ViewMenu'
import styles from './FocusTools.module.css'

/** What is needed of the studio's frame while the text has the window to itself. */
export function FocusTools({ road }: { road: StudioRoad<ReflexiveState> }) {
  const messages = useContext(StudioMessagesContext)
  if (!messages) return null
  // `road.retry` steps in only when the messages bring no `onRetry` of their own. Either is
  // offered just while the status is 'error'.
  const { status, error, onRetry = road.retry } = messages
  return (
    <>
      <Failure error={error} />
      <div className={styles.tools}>
        <SaveStatus status={status} />
        <ViewMenu label="History">
          <MenuAction label="Undo" onSelect={road.undo} />
          <MenuAction label="Redo" onSelect={road.redo} />
          {status === 'error' && <MenuAction label="Retry saving" onSelect={onRetry} />}
        </ViewMenu>
      </div>
    </>
  )
}
