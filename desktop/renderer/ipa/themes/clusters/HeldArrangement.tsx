/*
 * Shows a failure with a retry button while saves of the project's arrangements stand in the error
 * state, and nothing otherwise. Showing and retrying both ask heldKeys, so they agree on what
 * counts as held.
 */
import { useSyncExternalStore } from 'react'
import buttons from '../../../frame/controls/buttons.module.css'
import { Failure } from '../../../frame/controls/Failure'
import type { StudioDesk } from '../../StudioDesk'
import { arrangementSaves } from '../linking/arrangementSaves'

/** An arrangement that can't be saved is said where one can do something about it. */
export function HeldArrangement({ desk }: { desk: StudioDesk }) {
  const { id } = desk.project
  // The snapshot is a boolean, as a fresh array of keys would look like a change at each check and
  // render without end.
  const isHeld = useSyncExternalStore(arrangementSaves.subscribe, () => heldKeys(id).length > 0)
  if (!isHeld) return null
  // Reads the keys again at the click, so that saves which failed or went through since the last
  // render are counted rightly.
  const retry = () => heldKeys(id).map((key) => arrangementSaves.flush(key))
  return (
    <Failure
      error="Your arrangement is still held here. Retry before closing."
      action={
        <button type="button" className={buttons.button} onClick={retry}>
          Retry
        </button>
      }
    />
  )
}

/**
 * The colon closes the project id: "p1" matches "p1:x" but not "p10:x".
 */
const heldKeys = (projectId: string): string[] =>
  arrangementSaves
    .keys()
    .filter((key) => key.startsWith(`${projectId}:`) && arrangementSaves.getState(key) === 'error')
