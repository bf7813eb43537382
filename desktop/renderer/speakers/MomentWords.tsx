/*
 * Shows the words of a speaker's moment one caption page at a time, following the shared audio.
 * `captionPages` cuts the text, `LiveText` reports through `onLive` which page is being spoken,
 * and that page's slice is drawn with its offset in the whole text.
 */
import { useMemo, useState } from 'react'
import { clamp } from '../../shared/plain/clamp'
import { alignSegment } from '../../shared/transcript/alignSegment'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { useAudioSnapshot } from '../audio/useSharedAudio'
import { LiveText } from '../transcript/LiveText'
import { captionPages } from './captionPages'
import styles from './MomentWords.module.css'
import type { SpeakerMoment } from './momentStep'

interface MomentWordsProps {
  turn: TranscriptSegment
  moment: SpeakerMoment
}

/** The words of a moment, two lines at a time, in ink as far as they have been spoken. */
export function MomentWords({ turn, moment }: MomentWordsProps) {
  const { text } = turn
  const { state, start, end } = moment
  const { time, playing, rate } = useAudioSnapshot()
  // The id of the page on show. It stays as it is while `onLive` reports none, so the words don't
  // vanish in between.
  const [shown, setShown] = useState('0')
  const pages = useMemo(() => captionPages(text), [text])
  // Falls back to the first page when the id isn't among the pages, as after a change of text.
  const page = pages.find(({ id }) => id === shown) ?? pages[0]
  // Before and after playing, the audio's own time says nothing about this moment, so its edges
  // stand in. For a moment from 12 to 15, `ended` gives 15 wherever the audio is.
  const reached = { starting: start, ended: end, playing: time, paused: time }[state]
  return (
    <p className={styles.words}>
      <LiveText
        text={text}
        aligned={alignSegment(turn)}
        playhead={clamp(reached, start, end)}
        playing={playing && state === 'playing'}
        rate={rate}
        spans={pages}
        onLive={(id) => id !== undefined && setShown(id)}
        render={(decorate) => page && decorate(text.slice(page.start, page.end), page.start)}
      />
    </p>
  )
}
