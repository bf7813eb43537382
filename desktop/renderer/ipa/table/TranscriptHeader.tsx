import { type ReactNode, type RefObject, useState } from 'react'
import { createPortal } from 'react-dom'
import { AudioPlayer } from '../../audio/AudioPlayer'
import { useMedia } from '../../frame/useMedia'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { InterviewSwitcher } from '../../studio/InterviewSwitcher'
import type { ReadingTypography } from '../../transcript/ReadingTypographyRows'
import { FindButton } from '../FindButton'
import { FocusHeader, type FocusHeaderHandle } from '../FocusHeader'
import { InterviewTitle } from '../InterviewTitle'
import { type StudioDesk, useDesk } from '../StudioDesk'
import { isFolded } from '../StudioState'
import type { OpenInterview } from '../useInterview'
import { FoldedSummary } from './FoldedSummary'
import { InterviewSummary } from './InterviewSummary'
import type { TableLook } from './TableLook'
import styles from './TranscriptHeader.module.css'
import { useInterviewSound } from './useInterviewSound'
import { FamilyPill, InterviewViewMenu, ThemeBrowser, ViewToggles, WritingHint } from './ViewTools'

interface TranscriptHeaderProps {
  desk: StudioDesk
  open: OpenInterview
  look: TableLook
  typography: ReadingTypography
  /** What scrolls under it. */
  area: RefObject<HTMLElement | null>
  header: RefObject<FocusHeaderHandle | null>
  /** The recording can't be played. */
  onSilent: () => void
}

/** Above the table and the text: whose interview it is, its recording, and how it is shown. */
export function TranscriptHeader(props: TranscriptHeaderProps) {
  const { desk, open, look, area, header, onSilent } = props
  const isTable = useDesk(desk, (state) => state.viewMode === 'matrix')
  const folded = useDesk(desk, isFolded)
  const [isMenuOpen, setMenuOpen] = useState(false)
  const [isComposing, setComposing] = useState(false)
  const sound = useInterviewSound(desk, open)
  const tools = { ...props, onMenu: setMenuOpen }
  const summary = <InterviewSummary desk={desk} open={open} />
  const hasHead = desk.hasPage && isTable
  const steady = useSteadyFocus<HTMLDivElement>()
  const phaseTools = useDesk(desk, (state) => state.phaseTools)
  const isLow = useMedia('(height < 760px)')
  /** Without a player, there is a row for the tools and what else stands above the text. */
  const place = isLow && look.src && phaseTools
  const beside = !look.src && summary
  const row = !hasHead && (
    <div {...steady} className={styles.tools}>
      {!desk.showIpa && <Switcher desk={desk} open={open} />}
      {!desk.hasPage && <ViewToggles desk={desk} />}
      {!place && <WritingHint desk={desk} />}
      <ThemeBrowser {...tools} />
      <FamilyPill desk={desk} look={look} />
      <span className={styles.end}>
        {beside}
        <InterviewViewMenu {...tools} />
      </span>
    </div>
  )
  return (
    <FocusHeader
      ref={header}
      collapsed={folded}
      keepRevealed={isMenuOpen || isComposing}
      scroller={area}
      summary={<FoldedSummary desk={desk} open={open} sound={sound} src={look.src} />}
    >
      {hasHead && <TableHead {...tools}>{beside}</TableHead>}
      {look.src && (
        <AudioPlayer
          ref={(player) => {
            desk.player = player
          }}
          embedded
          wrapNarrow
          src={look.src}
          marks={sound.marks}
          voice={sound.voice && { ...sound.voice, onComposing: setComposing }}
          onPlayingChange={(playing) => playing && desk.set({ target: undefined })}
          onError={onSilent}
        >
          {summary}
        </AudioPlayer>
      )}
      {place ? createPortal(row, place) : row}
    </FocusHeader>
  )
}

/** Where no bar under the phases has it. */
const Switcher = ({ desk, open }: Pick<TranscriptHeaderProps, 'desk' | 'open'>) => (
  <InterviewSwitcher
    transcripts={desk.project.transcripts}
    value={open.meta.id}
    onChange={(id) => desk.select({ kind: 'transcript', id })}
  />
)

interface TableHeadProps extends TranscriptHeaderProps {
  onMenu: (isOpen: boolean) => void
  children: ReactNode
}

/** The same head as above the reading page. */
function TableHead(props: TableHeadProps) {
  const { desk, open, look, children } = props
  const family = useDesk(desk, (state) => state.family)
  const steady = useSteadyFocus<HTMLDivElement>()
  return (
    <div {...steady} className={styles.tableHead}>
      <InterviewTitle desk={desk} open={open} />
      <span className={styles.end}>
        {children}
        {family ? <FamilyPill desk={desk} look={look} /> : <WritingHint desk={desk} />}
        <FindButton desk={desk} />
        <ThemeBrowser {...props} />
        <InterviewViewMenu {...props} />
      </span>
    </div>
  )
}
