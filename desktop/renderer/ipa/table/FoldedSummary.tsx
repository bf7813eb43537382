import { AudioBar } from '../../audio/AudioBar'
import { clockTime } from '../../audio/clockTime'
import { useAudioSnapshot, useSharedAudio } from '../../audio/useSharedAudio'
import buttons from '../../frame/controls/buttons.module.css'
import { Icon } from '../../frame/controls/Icon'
import { FoldedInterview } from '../InterviewTitle'
import type { StudioDesk } from '../StudioDesk'
import type { OpenInterview } from '../useInterview'
import styles from './TranscriptHeader.module.css'
import type { InterviewSound } from './useInterviewSound'

interface FoldedSummaryProps {
  desk: StudioDesk
  open: OpenInterview
  sound: InterviewSound
  src: string | undefined
}

/** Which interview it is and where its recording is, while the header is folded. */
export const FoldedSummary = ({ desk, open, sound, src }: FoldedSummaryProps) => (
  <>
    <FoldedInterview desk={desk} open={open} />
    {src && <FoldedSound desk={desk} sound={sound} src={src} />}
  </>
)

function FoldedSound({ desk, sound, src }: Omit<FoldedSummaryProps, 'open'> & { src: string }) {
  const { session } = useSharedAudio()
  const snapshot = useAudioSnapshot()
  const isHere = snapshot.src === src
  const playing = isHere && snapshot.playing
  const current = session.position(src)
  return (
    <>
      <button
        type="button"
        aria-label={playing ? 'Pause interview audio' : 'Play interview audio'}
        className={buttons.icon}
        onClick={() => desk.player?.toggle()}
      >
        <Icon name={playing ? 'pause' : 'play'} size={14} />
      </button>
      <span className={styles.time}>{clockTime(current)}</span>
      <span className={styles.slimBar}>
        <AudioBar
          slim
          current={current}
          duration={isHere ? snapshot.duration : 0}
          playing={playing}
          rate={snapshot.rate}
          marks={sound.marks}
          voice={sound.voice}
          onScrub={(seconds) => desk.player?.scrubTo(seconds)}
          onPlayFrom={(seconds) => desk.player?.seekTo(seconds)}
        />
      </span>
    </>
  )
}
