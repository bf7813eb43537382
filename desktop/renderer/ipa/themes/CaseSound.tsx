import { useState } from 'react'
import { AudioPlayer } from '../../audio/AudioPlayer'
import type { StudioDesk } from '../StudioDesk'
import { useInterviewSound } from '../table/useInterviewSound'
import type { OpenInterview } from '../useInterview'
import styles from './CaseThemes.module.css'

interface CaseSoundProps {
  desk: StudioDesk
  open: OpenInterview
  src: string
}

/** The recording of an interview, in one row above its personal themes. */
export function CaseSound({ desk, open, src }: CaseSoundProps) {
  const { marks } = useInterviewSound(desk, open)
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
