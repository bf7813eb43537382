import { useMemo } from 'react'
import { AudioPlayer } from '../../audio/AudioPlayer'
import { buildAudioMarks } from '../../audio/audioMarks'
import { usePlayerVoice } from '../../audio/usePlayerVoice'
import text from '../../frame/controls/text.module.css'
import { useSilence } from '../SourceAudio'
import type { ReaderProps } from './ReaderProps'

/** Plays the interview that is read. */
export function ReaderAudio({ pane, host, material }: ReaderProps) {
  const { project, caseId } = host
  const { transcript, src, extracts, codes } = material
  const doc = transcript.value
  const voice = usePlayerVoice({ project, transcriptId: caseId, doc, annotations: extracts })
  const marks = useMemo(
    () => buildAudioMarks(extracts, caseId, doc, new Map(codes.map(({ id, name }) => [id, name]))),
    [extracts, caseId, doc, codes],
  )
  useSilence(!src)
  if (!src) {
    return (
      <p className={text.small}>
        Text-only interview. No audio recording is linked to this source.
      </p>
    )
  }
  return (
    <AudioPlayer
      ref={(player) => {
        pane.player = player
      }}
      embedded
      src={src}
      marks={marks}
      voice={voice && { ...voice, letterKeys: true }}
      onError={() => pane.set({ error: 'The linked audio could not be opened.' })}
    />
  )
}
