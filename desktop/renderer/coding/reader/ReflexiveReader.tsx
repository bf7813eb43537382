/*
 * Draws the coding reader for one interview and joins the state its parts share. The pane holds
 * what is open, chosen or being spoken, `rta` brings the focus state and the notes, and the hooks
 * add typography, mark preferences and width. The results go down in one bundle to the header,
 * status lines, turns, dock and side panel, and out to the stylesheet as data attributes and
 * custom properties on the root. Changes to marks go back up through `change`, while other parts
 * write to the pane, from where the new state is read here.
 */
import { type CSSProperties, useLayoutEffect, useRef } from 'react'
import { annotationTones, STATE_COLOURS } from '../../../shared/coding/markTones'
import { usePlayingSource } from '../../audio/useSharedAudio'
import { useRoomColours } from '../../frame/appearance/useRoomColours'
import { Failure } from '../../frame/controls/Failure'
import text from '../../frame/controls/text.module.css'
import { announceReadingFocus } from '../../frame/readingFocus'
import { READING_PRESETS, readingStyle } from '../../transcript/readingTypography'
import { useReadingTypography } from '../../transcript/useReadingTypography'
import { FindBar } from './FindBar'
import { ReaderHeader } from './ReaderHeader'
import type { ReflexiveHost } from './ReaderHost'
import type { ReaderProps } from './ReaderProps'
import styles from './ReflexiveReader.module.css'
import { RtaDock } from './RtaDock'
import { RtaSide } from './RtaSide'
import { KEY_HINT } from './RtaTurn'
import { RtaTurns } from './RtaTurns'
import { ListeningStatus, MarksStatus } from './StatusLines'
import { isSideHidden } from './sidePanel'
import { useEntry, useLook, useMarkPreferences } from './useLook'
import { useNarrow } from './useNarrow'
import { useReader } from './useReader'
import { useReaderKeys } from './useReaderKeys'
import { useWideText } from './useWideText'

/** The reader of reflexive thematic analysis: codes and notes lie on the words and stand beside them. */
export function ReflexiveReader({ rta, ...reader }: ReaderProps & { rta: ReflexiveHost }) {
  const { pane, host, material } = reader
  // The size counts in three places: it goes to `useWideText`, it sets the reading style, and
  // divided by 16 it becomes `--kw-fs`, so a preset of 20 would give 1.25.
  const typography = useReadingTypography()
  const { marks, change } = useMarkPreferences()
  const entry = useEntry(host, material)
  const look = useLook(host, material, rta, { marks, entry })
  const root = useRef<HTMLDivElement>(null)
  const isWide = useWideText(pane, typography.size)
  const isNarrow = useNarrow()
  const isHidden = useReader(pane, (state) => isSideHidden(state, rta.focus, isNarrow))
  const isCalled = useReader(pane, (state) => state.isSideCalled)
  // Another recording may be playing elsewhere in the app, so the playing source has to be this
  // interview's own.
  const isPlaying = usePlayingSource() === material.src
  const { error, isFindOpen, said } = useReader(pane, (state) => state)
  useReaderKeys(pane, rta)
  // The cleanup runs when focus ends and also when the reader unmounts in focus, so a `true` is
  // followed by `false` either way. As a layout effect it announces before the browser paints.
  useLayoutEffect(() => {
    if (!rta.focus) return
    announceReadingFocus(true)
    return () => announceReadingFocus(false)
  }, [rta.focus])

  // `rta` was split off in the signature and has to be put back here. On the element below, `||
  // undefined` makes React drop an attribute: a plain `false` would be written as "false" and
  // still match a selector that asks only for its presence.
  const parts = { ...reader, rta, look, isWide }
  return (
    <div
      ref={root}
      data-fills=""
      hidden={rta.hidden}
      className={styles.reader}
      data-code-marks={marks.style}
      data-follow-voice={marks.followVoice || undefined}
      data-listening={(marks.quietListening && isPlaying) || undefined}
      data-quiet={look.isFresh && ''}
      data-margin={isWide || undefined}
      data-transcript-focus={rta.focus || undefined}
      data-annotation-overlay={isHidden || undefined}
      data-temporary-panel={(isHidden && isCalled) || undefined}
      data-rta-mode={host.mode ?? 'code'}
      style={
        {
          ...readingStyle(typography.size, typography.font),
          '--kw-fs': READING_PRESETS[typography.size].size / 16,
          ...useStateTones(),
        } as CSSProperties
      }
    >
      {rta.focus && rta.focusTools}
      <section aria-label="Interview source" className={styles.source}>
        <ReaderHeader {...parts} typography={typography} changeMarks={change} />
        <ListeningStatus {...parts} entry={entry} isPlaying={isPlaying} changeMarks={change} />
        {isFindOpen && <FindBar {...reader} />}
        <MarksStatus {...parts} changeMarks={change} />
        <Failure error={error} />
        <p aria-live="polite" className={text.forSpeech}>
          {said}
        </p>
        <p id={KEY_HINT} className={text.forSpeech}>
          Shift with the arrow keys chooses words, Option with them moves the start, Enter codes or
          notes them, and Escape lets go.
        </p>
        <RtaTurns {...parts} />
        <RtaDock {...parts} />
      </section>
      <RtaSide {...parts} isHidden={isHidden} />
    </div>
  )
}

/** The colours of what is chosen, found and noted, in the room as it is lit now. */
function useStateTones(): Record<`--${string}`, string> {
  // A hook, so its call inside the style object must stay unconditional.
  const { paper, ink, accent } = useRoomColours()
  // Each pair is given once for a light room and once for a dark one. Found words get higher
  // values than chosen ones throughout, 0.34 and 0.5 against 0.2 and 0.3 in the light. Notes pass
  // no pairs, as only their marker is used.
  const pending = annotationTones(accent, paper, ink, { light: [0.2, 0.3], dark: [0.3, 0.4] })
  const found = annotationTones(STATE_COLOURS.search, paper, ink, {
    light: [0.34, 0.5],
    dark: [0.4, 0.55],
  })
  return {
    '--annotation-pending': pending.active,
    '--annotation-pending-marker': pending.marker,
    '--annotation-search-fill': found.fill,
    '--annotation-search-current': found.active,
    '--annotation-search-marker': found.marker,
    '--annotation-note-marker': annotationTones(STATE_COLOURS.note, paper, ink).marker,
  }
}
