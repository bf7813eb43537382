import { useMemo } from 'react'
import { annotationTones } from '../../shared/coding/markTones'
import { CALM_TAG_COLORS } from '../../shared/interviews/tagColours'
import { whoseInterview } from '../../shared/speakers/whoseInterview'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { useRoomColours } from '../frame/appearance/useRoomColours'
import type { PlayerVoice } from './PlayerVoice'
import { participantColour } from './participantColour'
import { isQuiet } from './silences'
import { useInterviewer } from './useInterviewer'
import { useLevels } from './useLevels'
import { useSpokenTimes } from './useSpokenTimes'
import { useVoiceTurns } from './useVoiceTurns'

/** The interviewer's own: a participant of this colour speaks in ink, or nobody could tell them apart. */
const GREY = CALM_TAG_COLORS.at(-1)?.value

/** Levels a second, while a recording's loudness isn't known. */
const USUAL_RATE = 8

interface Interview {
  project: ProjectDetail | null | undefined
  transcriptId: string
  doc: TranscriptDocument | null | undefined
}

/** What a voiced player shows of an interview; nothing for one without a recording. */
export function usePlayerVoice(of: Interview): PlayerVoice | undefined {
  const { project, transcriptId, doc } = of
  const interview = project?.transcripts.find(({ id }) => id === transcriptId)
  const researcher = project?.researcher_name ?? ''
  const { raised, ink, faintInk } = useRoomColours()
  const { interviewer, names } = useInterviewer(project)
  const loudness = useLevels(project?.id, interview?.audio_file_id)
  const { turns, label } = useVoiceTurns(doc?.segments, names)
  const { sentences, silences } = useSpokenTimes(doc?.segments)

  const { levels, rate = USUAL_RATE } = loudness ?? {}
  const quiet = useMemo(
    () => silences.filter((silence) => isQuiet(levels, rate, silence)),
    [silences, levels, rate],
  )

  if (!project || !doc || !interview?.audio_file_id) return undefined
  const colour = participantColour(interview)
  return {
    name: whoseInterview(interview),
    avatarId: interview.avatar_id,
    tag: interview.color,
    turns,
    // Until every word has been looked at, "again" goes back to the start of a turn.
    sentences: sentences.length ? sentences : turns.map(({ start }) => start),
    silences: quiet,
    levels,
    rate,
    participant: colour === GREY ? ink : annotationTones(colour, raised, ink).marker,
    interviewer: faintInk,
    asker: { ...interviewer, projectId: project.id, label, researcher },
  }
}
