/*
 * A button that plays or pauses one passage through the shared audio context, so its label follows
 * whichever passage is playing there.
 */
import type { Annotation } from '../../../shared/coding/annotations'
import { useAudition, usePassageServices } from './PassageServices'

/** Plays a passage where it stands, if there is a recording. */
export function PlayPassage({ extract }: { extract: Annotation }) {
  const { personOf } = usePassageServices()
  const { playingId, loadingId, toggle } = useAudition()
  // An interview that is gone and one without a recording both end here, with no button at all.
  if (!personOf(extract.transcript_id).interview?.audio_file_id) return null
  const action = playingId === extract.id ? 'Pause' : 'Play'
  const isLoading = loadingId === extract.id
  return (
    <button
      type="button"
      aria-label={`${action} passage: ${extract.quote.trim()}`}
      disabled={isLoading}
      onClick={() => void toggle(extract)}
    >
      {isLoading ? 'Opening…' : action}
    </button>
  )
}
