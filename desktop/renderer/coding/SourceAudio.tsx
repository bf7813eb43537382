/*
 * Plays an interview's recording from the passage of a quotation, with marks made from the
 * annotations and a button to play or pause it. Where to start comes from `context`; whether this
 * recording is the one playing comes from the shared audio state. Without a recording, just the
 * caller's children and a short message are drawn. The hook at the end works on the same shared
 * audio: it pauses the session and registers an empty source for as long as silence is asked for.
 */
import { type ReactNode, useEffect, useId, useMemo, useRef, useState } from 'react'
import type { Annotation } from '../../shared/coding/annotations'
import type { Code } from '../../shared/coding/codes'
import { AudioPlayer, type AudioPlayerHandle } from '../audio/AudioPlayer'
import { buildAudioMarks } from '../audio/audioMarks'
import { usePlayingSource, useSharedAudio } from '../audio/useSharedAudio'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import { Notice } from '../frame/controls/Notice'
import text from '../frame/controls/text.module.css'
import styles from './SourceAudio.module.css'
import type { SourceContext, SourceContextRequest } from './sourceContext'

interface SourceAudioProps {
  source: SourceContextRequest
  /** Of the recording; empty without one. */
  src: string
  context: SourceContext
  annotations: readonly Annotation[]
  codes: readonly Code[] | undefined
  /** What else can be done with the source. */
  children: ReactNode
}

/** The interview's recording, from the quotation on. */
export function SourceAudio(props: SourceAudioProps) {
  const { source, src, context, annotations, codes, children } = props
  // `playback` may be undefined, and its times count only with `isTimed`: without either there is
  // no initial time, no automatic start and no play button.
  const { playback, isTimed } = context
  // Lets the button below reach the player. It seeks to `playback.start` whenever this recording
  // is not playing, so pressing it after a pause goes back to the start of the passage.
  const player = useRef<AudioPlayerHandle>(null)
  const isPlaying = usePlayingSource() === src
  // Set by an error of the player and cleared as soon as playing begins, which takes the message
  // away again.
  const [hasFailed, setFailed] = useState(false)
  // Somebody who listens on while the link is repaired stays where they are.
  const [opening] = useState({
    initialTime: isTimed ? playback?.start : undefined,
    autoPlay: isTimed && source.autoPlay === true && playback?.span !== undefined,
  })
  // While `codes` is undefined the map of names is simply empty; the marks are built anew once the
  // codes are there.
  const marks = useMemo(
    () =>
      buildAudioMarks(
        annotations,
        source.transcriptId,
        source.doc,
        new Map(codes?.map(({ id, name }) => [id, name])),
      ),
    [annotations, source, codes],
  )
  // Comes after all the hooks, so their order holds when `src` changes between empty and filled.
  if (!src) {
    return (
      <div className={styles.buttons}>
        {children}
        <p className={text.small}>This interview has no linked audio.</p>
      </div>
    )
  }

  // Decides the button's words only: with any other timing it offers the passage, not the
  // highlighted quotation.
  const isPlaced = playback?.timing === 'word' || playback?.timing === 'approximate'
  return (
    <div className={styles.audio}>
      <AudioPlayer
        ref={player}
        embedded
        src={src}
        {...opening}
        marks={marks}
        onError={() => setFailed(true)}
        onPlayingChange={(playing) => playing && setFailed(false)}
      />
      <div className={styles.buttons}>
        {isTimed && playback && (
          <button
            type="button"
            className={buttons.button}
            onClick={() =>
              isPlaying ? player.current?.pause() : player.current?.seekTo(playback.start)
            }
          >
            <Icon name={isPlaying ? 'pause' : 'play'} size={14} />
            {isPlaying
              ? 'Pause source'
              : isPlaced
                ? 'Play highlighted quotation'
                : 'Play this passage'}
          </button>
        )}
        {children}
      </div>
      {hasFailed && (
        <Notice tone="danger">
          The audio could not be opened. Check the interview’s audio file.
        </Notice>
      )}
    </div>
  )
}

/** While there is nothing to hear here, nothing else is heard either. */
export function useSilence(isSilent: boolean): void {
  const { session, register } = useSharedAudio()
  const id = useId()
  // What `register` returns is handed to React as the cleanup, so the registration ends when
  // `isSilent` turns false or the component goes.
  useEffect(() => {
    if (!isSilent) return
    session.pause()
    return register({ id, src: '', passive: false })
  }, [isSilent, session, register, id])
}
