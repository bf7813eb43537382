/*
 * Stacks the save failure, the last error, the player and the notice of what was done, and draws
 * each only when there is something to show.
 */
import type { ReactNode } from 'react'
import { Failure } from '../frame/controls/Failure'
import type { SaveState } from '../frame/saving/createSaveQueue'
import { DoneNotice } from './DoneNotice'
import styles from './Editor.module.css'
import { keepFocusBelow } from './keepFocusBelow'
import { SaveFailure } from './SaveFailure'
import type { Notices } from './useNotices'

interface EditorTopProps extends Notices {
  saveKey: string
  saveState: SaveState
  /** The player, when there is something to play. */
  children: ReactNode
}

/** What stays in view while the interview passes below it. */
export const EditorTop = (props: EditorTopProps) => {
  const { saveKey, saveState, children, error, setError, done, setDone } = props
  // The words are the key of the notice, so different words mount a new one with its own time to
  // stay. Empty words remove it, which is what onGone brings about.
  return (
    <div ref={keepFocusBelow} className={styles.top}>
      {saveState === 'error' && <SaveFailure saveKey={saveKey} onRetry={() => setError('')} />}
      <Failure error={error} />
      {children}
      {done.words && <DoneNotice key={done.words} {...done} onGone={() => setDone('')} />}
    </div>
  )
}
