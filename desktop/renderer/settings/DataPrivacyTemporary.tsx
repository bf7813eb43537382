/*
 * Shows how much temporary data there is and offers to clear it. The props carry the whole state
 * of `useLocalData`: `summary` gives the size before clearing, `busy` locks the button and
 * `cleared` brings up the closing notice. Nothing is stored here, so a press runs `clearTemporary`
 * and the new figures come back as props.
 */
import { countOf } from '../../shared/plain/countOf'
import { formatBytes } from '../../shared/plain/formatBytes'
import type { ClearTemporaryResult } from '../../shared/settings/storage'
import buttons from '../frame/controls/buttons.module.css'
import { Notice } from '../frame/controls/Notice'
import { Section } from '../frame/controls/Section'
import styles from './DataPrivacy.module.css'
import type { LocalData } from './useLocalData'

interface DataPrivacyTemporaryProps extends LocalData {
  /** Whether a transcription or an export runs or waits. */
  isWorking: boolean
}

export function DataPrivacyTemporary(data: DataPrivacyTemporaryProps) {
  // The button goes by `busy` alone, so a running deletion locks it too, while `isWorking` just
  // adds a note beside it.
  const { summary, busy, cleared, isWorking, clearTemporary } = data
  const strayFiles = summary?.temporaryDetail.strayFiles ?? 0
  return (
    <Section
      title="Clear temporary data"
      hint="Removes the caches the interface builds up (page and graphics caches) and files an interrupted transcription or export may have left behind. Projects, transcripts, audio, analysis, notes, pseudonym maps and your model selection are not affected."
    >
      {summary && (
        <p className={styles.figure}>
          <strong>About {formatBytes(summary.temporaryBytes)}</strong>
          {strayFiles > 0 && ` including ${countOf(strayFiles, 'leftover file')}`}
        </p>
      )}
      <div className={styles.action}>
        <button
          type="button"
          className={buttons.button}
          disabled={busy !== undefined}
          onClick={clearTemporary}
        >
          {busy === 'clearing' ? 'Clearing…' : 'Clear temporary data'}
        </button>
        {isWorking && (
          <span className={styles.note}>
            Leftover files are skipped while a transcription or export is running.
          </span>
        )}
      </div>
      {cleared && <Notice tone="ok">{clearedWords(cleared)}</Notice>}
    </Section>
  )
}

function clearedWords(result: ClearTemporaryResult): string {
  const { bytesBefore, bytesAfter, strayFilesRemoved, deferredBytes } = result
  // Held at zero, as the caches can grow while they are cleared: 500 bytes before and 700 after
  // count as 0, not as -200.
  const size = formatBytes(Math.max(0, bytesBefore - bytesAfter))
  const files =
    strayFilesRemoved > 0 ? ` and removed ${countOf(strayFilesRemoved, 'leftover file')}` : ''
  // Both optional parts bring their own leading space, so the sentence reads properly with either,
  // both or neither of them.
  const later =
    deferredBytes > 0
      ? ` ${formatBytes(deferredBytes)} of caches still in use will be removed the next time Kelpwick starts.`
      : ''
  return `Cleared ${size}${files}.${later}`
}
