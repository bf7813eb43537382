/*
 * Puts the reflexive reader together: header, status lines, turns, dock, floating tools or picker,
 * tick rail and side panel. The state of a visit lives in `pane` and is read piece by piece with
 * `useReader`, while notes, look and code use are worked out here once and handed down as `parts`.
 * Marks, typography, text width and modes reach the stylesheet as data attributes and CSS
 * variables on the root element. Whatever can move the words is also gathered into one string, by
 * which floating panels know when to find their place again.
 */
import { type CSSProperties, useLayoutEffect, useMemo, useRef, useState } from 'react'
import { usePlayingSource } from '../../../audio/useSharedAudio'
import { Failure } from '../../../frame/controls/Failure'
import { announceReadingFocus } from '../../../frame/readingFocus'
import { READING_PRESETS, readingStyle } from '../../../transcript/readingTypography'
import { useReadingTypography } from '../../../transcript/useReadingTypography'
import { MARGIN_ROOM, readMeasure, saveMeasure } from '../../measure'
import { RtaMeasureHandle } from '../../RtaMeasureHandle'
import { useStateTones } from '../../useStateTones'
import { useCodeUse } from '../codeUse'
import { rangeKey } from '../picking'
import type { ReflexiveHost } from '../ReaderHost'
import type { ReaderProps } from '../ReaderProps'
import { isSideHidden } from '../sidePanel'
import { useReader } from '../useReader'
import { FindBar } from './FindBar'
import { ReaderHeader } from './ReaderHeader'
import { ReaderPicker } from './ReaderPicker'
import { ReaderTools } from './ReaderTools'
import styles from './ReflexiveReader.module.css'
import { RtaDock } from './RtaDock'
import { RtaSide } from './RtaSide'
import { RtaTurns } from './RtaTurns'
import { StatusLines } from './StatusLines'
import { TickRail } from './TickRail'
import { useEntry, useLook, useMarkPreferences } from './useLook'
import { useNarrow } from './useNarrow'
import { useNewNote } from './useNewNote'
import { useNotesNow } from './useNotesNow'
import { useReflexiveKeys } from './useReflexiveKeys'
import { useWideText } from './useWideText'

/** Pixels at the sides of the widest text, so that it can be made narrower again. */
const HANDLE_ROOM = 32

/** The reader of reflexive thematic analysis: codes and notes lie on the words and stand beside them. */
export function ReflexiveReader(props: ReaderProps & { rta: ReflexiveHost }) {
  const { rta: given, ...reader } = props
  const { pane, host, material } = reader
  const notes = useNotesNow(given.notes, material.turns)
  // Kept the same object until the host's part or the notes change, since `useLook` and the parts
  // below are given it and would otherwise get a new one at each drawing.
  const rta = useMemo(() => ({ ...given, notes }), [given, notes])
  const typography = useReadingTypography()
  const { size, font } = typography
  // The chosen text size against 16 pixels: a preset of 20 gives 1.25. The stylesheet and the
  // width handle both need this factor.
  const scale = READING_PRESETS[size].size / 16
  const [measure, setMeasure] = useState(readMeasure)
  const { marks, change } = useMarkPreferences()
  const entry = useEntry(host, material)
  const look = useLook(host, material, rta, { marks, entry })
  const used = useCodeUse(material, host.caseId)
  const root = useRef<HTMLDivElement>(null)
  const isWide = useWideText(pane, size)
  const isNarrow = useNarrow()
  // Away means that the panel does not stand beside the text. It can still be called over it, and
  // only both together make it a temporary panel.
  const isSideAway = useReader(pane, (state) => isSideHidden(state, rta.focus, isNarrow))
  const isSideCalled = useReader(pane, (state) => state.isSideCalled)
  const chosen = useReader(pane, (state) => state.chosen)
  const isPickerOpen = useReader(pane, (state) => state.isPickerOpen)
  const isFindOpen = useReader(pane, (state) => state.isFindOpen)
  // Shown above the text only while the picker is closed.
  const error = useReader(pane, (state) => state.error)
  const isPlaying = usePlayingSource() === material.src
  useReflexiveKeys(pane, rta)
  useNewNote(pane, rta)
  const lens = host.mode ?? 'code'
  // Runs before the page is painted, so the journal does not flash open or shut. It goes by the
  // mode alone: a change of mode sets it anew, whatever was chosen before.
  useLayoutEffect(() => pane.set({ isJournalOpen: lens === 'familiarise' }), [pane, lens])
  useLayoutEffect(() => {
    // The announcement is taken back by the cleanup, which also runs when the reader is removed
    // while in focus mode. Without it, the frame around would go on believing that somebody reads
    // in focus.
    if (!rta.focus) return
    announceReadingFocus(true)
    return () => announceReadingFocus(false)
  }, [rta.focus])

  const parts = { ...reader, rta, look, isWide }
  // Add here whatever else comes to shift the text. Only a changed string tells the panels and the
  // handle, so calling the side panel turns “true,false” at its end into “true,true”.
  const layout = [size, font, measure, rta.focus, isSideAway, isSideCalled].join()
  // Undefined while no words are chosen, which keeps both tools and picker away. Otherwise the key
  // changes with the words as well as with the layout.
  const beside = chosen && { root, watch: `${rangeKey(chosen)} ${layout}` }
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
      data-annotation-overlay={isSideAway || undefined}
      data-temporary-panel={(isSideAway && isSideCalled) || undefined}
      data-rta-mode={lens}
      style={
        {
          ...readingStyle(size, font),
          ...useStateTones(),
          '--kw-fs': scale,
          '--rta-measure': `${measure}rem`,
        } as CSSProperties
      }
    >
      {rta.focus && <div className={styles.tools}>{rta.focusTools}</div>}
      <section aria-label="Interview source" className={styles.source}>
        <ReaderHeader {...parts} typography={typography} changeMarks={change} />
        <div className={styles.text}>
          <div>
            <StatusLines {...parts} entry={entry} isPlaying={isPlaying} changeMarks={change} />
            {isFindOpen && <FindBar {...reader} />}
            <Failure error={isPickerOpen ? undefined : error} />
          </div>
          <RtaTurns {...parts} />
          <RtaDock {...parts} />
        </div>
      </section>
      <div className={styles.floating}>
        {beside && !rta.hidden && !isPickerOpen && <ReaderTools {...parts} {...beside} />}
        {beside && !rta.hidden && isPickerOpen && (
          <ReaderPicker {...parts} {...beside} used={used} />
        )}
        <TickRail pane={pane} tones={look.tones} />
      </div>
      {isWide && (
        <RtaMeasureHandle
          root={root}
          scroll={pane.areaRef}
          measure={measure}
          scale={scale}
          layout={layout}
          room={MARGIN_ROOM + HANDLE_ROOM}
          onChange={(rem) => {
            // The state redraws the text at the new width now, and the saved value is what
            // `readMeasure` starts from next time.
            setMeasure(rem)
            saveMeasure(rem)
          }}
        />
      )}
      <RtaSide {...parts} isHidden={isSideAway} used={used} />
    </div>
  )
}
