/*
 * Puts the reading page together and holds what its parts share: one Page with the state, the refs
 * to body, pane and header, and the measure of the text. `usePageLook` joins page, interview and
 * sound into `look`, which goes down to the head, the text and the dock. Root attributes such as
 * `data-mode` and `data-lens` publish the state to the styles. The floating parts get `layout`, a
 * string that changes whenever the text may have moved, to know when to find their place again.
 */
import { type CSSProperties, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { usePlayingSource } from '../../audio/useSharedAudio'
import { readMeasure, saveMeasure } from '../../coding/measure'
import { RtaMeasureHandle } from '../../coding/RtaMeasureHandle'
import { useSilence } from '../../coding/SourceAudio'
import { useStateTones } from '../../coding/useStateTones'
import text from '../../frame/controls/text.module.css'
import { announceReadingFocus } from '../../frame/readingFocus'
import type { ReadingTypography } from '../../transcript/ReadingTypographyRows'
import { READING_PRESETS, readingStyle } from '../../transcript/readingTypography'
import { useReadingTypography } from '../../transcript/useReadingTypography'
import type { FocusHeaderHandle } from '../FocusHeader'
import { type StudioDesk, useDesk } from '../StudioDesk'
import { familyOf } from '../StudioState'
import { InterviewOverlays } from '../table/InterviewOverlays'
import { TranscriptFind } from '../table/TranscriptFind'
import type { OpenInterview } from '../useInterview'
import { ChosenTools } from './ChosenTools'
import { Composer } from './Composer'
import { letGo } from './choosing'
import { FocusRow } from './FocusRow'
import { LitFamily } from './LitFamily'
import { Page, usePage } from './Page'
import { PageDock } from './PageDock'
import { PageHead } from './PageHead'
import { PageText } from './PageText'
import { KEY_HINT } from './PageTurn'
import { IPA_MARGIN_ROOM, SINGLE_ROOM } from './pageMode'
import styles from './ReadingPage.module.css'
import { useBegunAddress } from './useBegunAddress'
import { useFirstReading } from './useFirstReading'
import { usePageKeys } from './usePageKeys'
import { usePageLook } from './usePageLook'
import { usePageMode } from './usePageMode'
import { useWritingInView } from './useWritingInView'

/**
 * Reading and saving must use the same key, or a width that was set would be forgotten at the next
 * visit.
 */
const MEASURE_KEY = 'kw-ipa-measure'

interface ReadingPageProps {
  desk: StudioDesk
  open: OpenInterview
}

/** An interview to be read like a book, between what was made of it: statements in one margin, notes in the other. */
export function ReadingPage({ desk, open }: ReadingPageProps) {
  // Made once for each mount. Other `desk` or `open` props don't make a new Page, so another
  // interview needs a new mount to get its own.
  const [page] = useState(() => new Page(desk, open))
  const typography = useTypography(desk)
  const { size, font } = typography
  // The preset's size in relation to 16 pixels: a size of 20 gives 1.25. It goes to the styles,
  // the page mode and the measure handle.
  const scale = READING_PRESETS[size].size / 16
  const [measure, setMeasure] = useState(() => readMeasure(MEASURE_KEY))
  // Keeps the source that turned out silent and not just a flag. When `open.src` changes, the two
  // no longer match and the new source is used without any reset.
  const [silent, setSilent] = useState<string>()
  const look = usePageLook(page, open, open.src === silent ? undefined : open.src)
  const { mode, isFocused, lens, composer } = usePage(page, (state) => state)
  const isAnnotating = useDesk(desk, ({ target }) => target !== undefined)
  const { preferences } = look
  const body = useRef<HTMLDivElement>(null)
  const area = useRef<HTMLElement>(null)
  const header = useRef<FocusHeaderHandle>(null)
  const family = useDesk(desk, familyOf)
  const playing = usePlayingSource()
  // The first test matters when the interview has no sound: two undefined sources would be equal
  // and count as playing.
  const isPlaying = look.src !== undefined && playing === look.src
  useSilence(open.src === undefined)
  usePageKeys(page)
  useLetGo(page)
  // Set to false on mounting too, not only to true on leaving: in React's strict mode effects are
  // undone and run again on the same Page, which would otherwise stay marked as left.
  useEffect(() => {
    page.isLeft = false
    return () => {
      page.isLeft = true
    }
  }, [page])
  useFirstReading(page, open)
  useBegunAddress(page)
  usePageMode(page, area, scale)
  useWritingInView(page, area)
  // The cleanup takes the announcement back both when focus mode ends and when the page goes away
  // while still in it.
  useLayoutEffect(() => {
    if (!isFocused) return
    announceReadingFocus(true)
    return () => announceReadingFocus(false)
  }, [isFocused])

  // All that can move the words, joined into a string, so that equal settings compare as equal at
  // each render. A measure that goes from 34 to 35 gives another string, and so does a change of
  // mode or lens.
  const layout = [size, font, measure, isFocused, mode, preferences.style, lens].join()
  return (
    <div
      data-fills=""
      data-ipa-page=""
      data-mode={mode}
      data-code-marks={preferences.style}
      data-colours={preferences.colours}
      data-family-on={family !== '' || undefined}
      data-lens={lens}
      data-quiet={look.isFresh && ''}
      data-follow-voice={(preferences.followVoice && !look.isFresh) || undefined}
      data-listening={(preferences.quietListening && isPlaying) || undefined}
      data-writing={composer?.kind === 'statement' || undefined}
      data-focus={isFocused || undefined}
      className={styles.page}
      style={
        {
          ...readingStyle(size, font),
          ...useStateTones(),
          '--kw-fs': scale,
        } as CSSProperties
      }
    >
      {isFocused && <FocusRow desk={desk} />}
      <TranscriptFind desk={desk} open={open} />
      <PageHead {...{ open, look, typography, area, header }} />
      <div
        ref={body}
        data-ipa-body=""
        className={styles.body}
        style={{ '--ipa-measure': `${measure}rem` } as CSSProperties}
      >
        <p id={KEY_HINT} className={text.forSpeech}>
          Shift with the arrow keys chooses words. D, L and C begin a note on them, S a statement, P
          finds its personal theme, and Q saves a quotation.
        </p>
        <PageText {...{ open, look, area, header }} />
        {family && <LitFamily {...{ open, look, area, layout, family }} />}
        {mode !== 'narrow' && (
          <RtaMeasureHandle
            root={body}
            scroll={area}
            measure={measure}
            scale={scale}
            layout={`${layout},${open.interview.id}`}
            words="[data-ipa-words]"
            room={mode === 'two' ? IPA_MARGIN_ROOM : SINGLE_ROOM}
            variable="--ipa-measure"
            offset={8}
            reach={16}
            onChange={(rem) => {
              // The state moves the text now, and the stored value is what `readMeasure` finds at
              // the next mount. Both are in rem.
              setMeasure(rem)
              saveMeasure(rem, MEASURE_KEY)
            }}
          />
        )}
        {!isAnnotating && !composer && <ChosenTools page={page} root={body} layout={layout} />}
        <Composer page={page} who={open.meta.participant} root={body} layout={layout} />
        <PageDock look={look} open={open} onSilent={() => setSilent(open.src)} />
      </div>
      <InterviewOverlays desk={desk} open={open} />
    </div>
  )
}

/** Another size or face moves the text: for a while it doesn't follow the voice then. */
function useTypography({ ownWay }: StudioDesk): ReadingTypography {
  const typography = useReadingTypography()
  return {
    ...typography,
    // Has to come after the spread, which would otherwise put the plain handler back. `take` is
    // called before the size changes, so that following has already paused when the text moves.
    onSizeChange(size) {
      ownWay.take()
      typography.onSizeChange(size)
    },
    onFontChange(font) {
      ownWay.take()
      typography.onFontChange(font)
    },
  }
}

/** Once the annotator has done what it was asked for, the words are let go of. */
function useLetGo(page: Page): void {
  const isAnnotating = useDesk(page.desk, ({ target }) => target !== undefined)
  useEffect(() => {
    if (!isAnnotating) return
    // As a cleanup this runs when `isAnnotating` turns from true to false, and also when the page
    // unmounts during annotation. On a page where the annotator was never open nothing is let go
    // of.
    return () => letGo(page)
  }, [page, isAnnotating])
}
