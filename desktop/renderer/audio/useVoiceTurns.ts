import { useMemo, useState } from 'react'
import { isInterviewerTurn } from '../../shared/speakers/interviewerLabel'
import { isStandInName } from '../../shared/speakers/isStandInName'
import { spokenWords } from '../../shared/speakers/spokenWords'
import { voiceRoles } from '../../shared/speakers/voiceRoles'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { turnsOf, type VoiceTurn } from './voiceTurns'

const isSame = (first: readonly VoiceTurn[], second: readonly VoiceTurn[]) =>
  first.length === second.length &&
  first.every(({ start, end, voice }, index) => {
    const other = second[index]
    return start === other?.start && end === other.end && voice === other.voice
  })

/** Who speaks when, and what the transcript calls the interviewer. Corrected words change neither. */
export function useVoiceTurns(
  segments: readonly TranscriptSegment[] | undefined,
  askers: readonly string[],
) {
  const names = askers.join('\n')
  const { turns, label } = useMemo(() => {
    const roles = voiceRoles(spokenWords(segments ?? []), names.split('\n'))
    const isName = (label: string) => !isStandInName(label) && !isInterviewerTurn(label)
    const interviewers = [...roles.keys()].filter((label) => roles.get(label) === 'interviewer')
    return { turns: turnsOf(segments ?? [], roles), label: interviewers.find(isName) ?? '' }
  }, [segments, names])
  const [steady, setSteady] = useState(turns)
  if (steady === turns || isSame(steady, turns)) return { turns: steady, label }
  setSteady(turns)
  return { turns, label }
}
