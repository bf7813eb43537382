import { useRef, useState } from 'react'
import { BeginWithInterview } from '../../coding/BeginWithInterview'
import { useSilence } from '../../coding/SourceAudio'
import buttons from '../../frame/controls/buttons.module.css'
import { Waiting } from '../../frame/controls/Waiting'
import { useAnnotations } from '../../study/useStored'
import { readingStyle } from '../../transcript/readingTypography'
import { useReadingTypography } from '../../transcript/useReadingTypography'
import type { FocusHeaderHandle } from '../FocusHeader'
import { NothingChosen } from '../NothingChosen'
import { ReadingPage } from '../reading/ReadingPage'
import { type StudioDesk, useDesk } from '../StudioDesk'
import type { StudioParts } from '../StudioParts'
import type { OpenInterview } from '../useInterview'
import { FirstHint } from './FirstHint'
import { InterviewOverlays } from './InterviewOverlays'
import styles from './InterviewView.module.css'
import { TranscriptFind } from './TranscriptFind'
import { TranscriptHeader } from './TranscriptHeader'
import { TurnArea } from './TurnArea'
import { useFamilyEscape } from './useFamilyEscape'
import { useTableLook } from './useTableLook'
import { useTurnKeys } from './useTurnKeys'

/** The interview that is shown: its table, or its words to be read. */
export function InterviewView({ desk, reading }: StudioParts) {
  const viewMode = useDesk(desk, (state) => state.viewMode)
  const extracts = useAnnotations(desk.project.id)
  const areRead = extracts.value !== undefined || extracts.error !== undefined
  if (desk.project.transcripts.length === 0) {
    return (
      <BeginWithInterview projectId={desk.project.id}>
        {desk.showIpa ? 'What is said in it is read and annotated here.' : undefined}
      </BeginWithInterview>
    )
  }
  const { open } = reading
  if (!open && reading.error) {
    const again = (
      <button type="button" className={buttons.button} onClick={reading.reload}>
        Try again
      </button>
    )
    return <NothingChosen action={again} />
  }
  if (!open) return <Waiting>Opening interview…</Waiting>
  const isPage = desk.hasPage && viewMode === 'read'
  const View = isPage ? ReadingPage : OpenView
  // What rests on the page is told from what has been read by then.
  if (isPage && !areRead) return <Waiting>Opening interview…</Waiting>
  return <View key={open.interview.id} desk={desk} open={open} />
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
  const viewMode = useDesk(desk, (state) => state.viewMode)
  const area = useRef<HTMLElement>(null)
  const header = useRef<FocusHeaderHandle>(null)
  useSilence(open.src === undefined)
  useTurnKeys(desk, open)
  useFamilyEscape(desk)
  return (
    <div
      data-fills=""
      className={styles.view}
      style={readingStyle(typography.size, typography.font)}
    >
      <TranscriptFind desk={desk} open={open} />
      <TranscriptHeader
        desk={desk}
        open={open}
        look={look}
        typography={typography}
        area={area}
        header={header}
        onSilent={() => setSilent(open.src)}
      />
      <FirstHint open={open} />
      <TurnArea key={viewMode} desk={desk} open={open} look={look} area={area} header={header} />
      <InterviewOverlays desk={desk} open={open} />
    </div>
  )
}
