import { useDeferredValue, useMemo } from 'react'
import { AudioPlayer } from '../../audio/AudioPlayer'
import { type AudioMark, buildAudioMarks } from '../../audio/audioMarks'
import type { PlayerVoice } from '../../audio/PlayerVoice'
import { TEXT_ONLY } from '../../audio/textOnlyWords'
import { usePlayerVoice } from '../../audio/usePlayerVoice'
import text from '../../frame/controls/text.module.css'
import { useSilence } from '../SourceAudio'
import styles from './ReaderAudio.module.css'
import type { ReaderProps } from './ReaderProps'

interface ReaderAudioProps extends ReaderProps {
  /** Gives the mark of a passage its colours. */
  paint?: (mark: AudioMark) => AudioMark
  notes?: Pick<PlayerVoice, 'moments' | 'onMoment'>
}

const asIs = (mark: AudioMark) => mark

/** Plays the interview at the foot of its text, which so comes first. */
export function ReaderAudio(props: ReaderAudioProps) {
  const { pane, host, material, paint = asIs, notes } = props
  const { project, caseId } = host
  const { transcript, src, codes } = material
  // A passage that is coded shows in the text first.
  const extracts = useDeferredValue(material.extracts)
  const doc = transcript.value
  const voice = usePlayerVoice({ project, transcriptId: caseId, doc })
  const marks = useMemo(() => {
    const names = new Map(codes.map(({ id, name }) => [id, name]))
    return buildAudioMarks(extracts, caseId, doc, names).map(paint)
  }, [extracts, caseId, doc, codes, paint])
  useSilence(!src)
  if (!src) {
    return <p className={`${styles.dock} ${text.small}`}>{TEXT_ONLY}</p>
  }
  return (
    <div className={styles.dock}>
      <AudioPlayer
        ref={(player) => {
          pane.player = player
        }}
        embedded
        docked
        src={src}
        marks={marks}
        voice={voice && { ...voice, ...notes, letterKeys: true }}
        onError={() => pane.set({ error: 'The linked audio could not be opened.' })}
      />
    </div>
  )
}
