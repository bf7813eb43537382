/*
 * Plays the recording of an open interview with its statements marked along it. The running player
 * is put on the shared desk, which lets other parts, such as the board's source view, pause it.
 */
import { useMemo, useState } from 'react'
import { AudioPlayer } from '../../audio/AudioPlayer'
import { buildAudioMarks } from '../../audio/audioMarks'
import type { StudioDesk } from '../StudioDesk'
import type { OpenInterview } from '../useInterview'
import styles from './CaseThemes.module.css'

interface CaseSoundProps {
  desk: StudioDesk
  open: OpenInterview
  src: string
}

/** The recording of an interview with its statements, in one row above its personal themes. */
export function CaseSound({ desk, open, src }: CaseSoundProps) {
  const { meta, words, annotations } = open
  const marks = useMemo(
    () => buildAudioMarks(annotations, meta.id, words),
    [annotations, meta.id, words],
  )
  // Nothing sets this back, so after one failure the notice stays until the component is mounted
  // anew.
  const [isSilent, setSilent] = useState(false)
  return (
    <div className={styles.sound}>
      {isSilent ? (
        <p role="status">
          The interview audio could not be opened. Check its audio file from the project overview.
        </p>
      ) : (
        <AudioPlayer
          ref={(player) => {
            // React calls this with null when the player goes away, so desk.player may be empty
            // and is read with ?. elsewhere.
            desk.player = player
          }}
          embedded
          src={src}
          marks={marks}
          onError={() => setSilent(true)}
        />
      )}
    </div>
  )
}
