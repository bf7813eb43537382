import { useRef, useState } from 'react'
import { useSilence } from '../../coding/SourceAudio'
import { EmptyState } from '../../frame/controls/EmptyState'
import { Waiting } from '../../frame/controls/Waiting'
import { readingStyle } from '../../transcript/readingTypography'
import { revealAudioPassage } from '../../transcript/revealAudioPassage'
import { useFollowVoice } from '../../transcript/useFollowVoice'
import { useHeardTurn } from '../../transcript/useHeardTurn'
import { useReadingTypography } from '../../transcript/useReadingTypography'
import { useStepOut } from '../../transcript/useStepOut'
import type { FocusHeaderHandle } from '../FocusHeader'
import { type StudioDesk, useDesk } from '../StudioDesk'
import type { StudioParts } from '../StudioParts'
import { turnElement } from '../showTurn'
import type { OpenInterview } from '../useInterview'
import { AnalysisTable } from './AnalysisTable'
import { FirstHint } from './FirstHint'
import { InterviewOverlays } from './InterviewOverlays'
import styles from './InterviewView.module.css'
import { ReadingList } from './ReadingList'
import { TranscriptFind } from './TranscriptFind'
import { TranscriptHeader } from './TranscriptHeader'
import { useChosenWords } from './useChosenWords'
import { useFamilyEscape } from './useFamilyEscape'
import { useFoldingHeader } from './useFoldingHeader'
import { useReadPlace } from './useReadPlace'
import { useTableLook } from './useTableLook'
import { useTurnKeys } from './useTurnKeys'

/** The interview that is shown: its table, or its words to be read. */
export function InterviewView({ desk, reading }: StudioParts) {
  if (desk.project.transcripts.length === 0) {
    return (
      <EmptyState title="Select a transcript, code, quotation, theme or memo from the library.">
        Choose an interview to read, write notes or develop themes.
      </EmptyState>
    )
  }
  if (!reading.open) return reading.error ? null : <Waiting>Opening interview…</Waiting>
  return <OpenView key={reading.open.interview.id} desk={desk} open={reading.open} />
}

interface OpenViewProps {
  desk: StudioDesk
  open: OpenInterview
}

function OpenView({ desk, open }: OpenViewProps) {
  const typography = useReadingTypography()
  const [silent, setSilent] = useState<string>()
  const src = open.src === silent ? undefined : open.src
  const look = useTableLook(desk, open, src)
  const isTable = useDesk(desk, (state) => state.viewMode === 'matrix')
  const getTurns = () => open.words.segments
  const heard = useHeardTurn(getTurns, src)
  const area = useRef<HTMLElement>(null)
  const header = useRef<FocusHeaderHandle>(null)
  const stepOut = useStepOut()
  const chosen = useChosenWords(desk, open.interview, area)
  const fold = useFoldingHeader(desk, header)
  useSilence(open.src === undefined)
  useReadPlace(desk, open, area)
  useTurnKeys(desk, open)
  useFamilyEscape(desk)
  useFollowVoice({
    ...{ getTurns, src, heard, area, ownWay: desk.ownWay },
    // Whoever listens reads on where they are, unless they look for a place in the recording.
    isStill: true,
    reveal: (turnId) => {
      const turn = open.interview.getTurn(turnId)
      if (turn) revealAudioPassage(turnElement(open.interview.id, turn.line_number), area.current)
    },
  })
  const parts = { desk, open, look, heard }
  return (
    <div
      data-fills=""
      className={styles.view}
      style={readingStyle(typography.size, typography.font)}
    >
      <TranscriptFind desk={desk} open={open} />
      <TranscriptHeader
        {...parts}
        typography={typography}
        area={area}
        header={header}
        onSilent={() => setSilent(open.src)}
      />
      <FirstHint open={open} />
      <section
        key={isTable ? 'table' : 'list'}
        ref={area}
        aria-label="Interview turns"
        // biome-ignore lint/a11y/noNoninteractiveTabindex: its own keys scroll it.
        tabIndex={0}
        className={styles.area}
        {...stepOut}
        {...chosen}
        {...fold}
      >
        {isTable ? <AnalysisTable {...parts} /> : <ReadingList {...parts} />}
      </section>
      <InterviewOverlays desk={desk} open={open} />
    </div>
  )
}
