import { AudioPlayer } from '../../audio/AudioPlayer'
import { useInterviewSound } from '../table/useInterviewSound'
import type { OpenInterview } from '../useInterview'
import type { PageLook } from './PageLook'
import styles from './ReadingPage.module.css'

interface PageDockProps {
  look: PageLook
  open: OpenInterview
  /** The recording can't be played. */
  onSilent: () => void
}

/** The recording, at the foot of the text. */
export function PageDock({ look, open, onSilent }: PageDockProps) {
  const { desk } = look.page
  const { marks, voice } = useInterviewSound(desk, open)
  if (!look.src) return null
  return (
    <div className={styles.dock}>
      <AudioPlayer
        ref={(player) => {
          desk.player = player
        }}
        embedded
        docked
        wrapNarrow
        src={look.src}
        marks={marks}
        voice={voice}
        onPlayingChange={(playing) => playing && desk.set({ target: undefined })}
        onError={onSilent}
      />
    </div>
  )
}
