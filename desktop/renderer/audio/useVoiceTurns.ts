/*
 * Works out from the transcript who speaks when and under which label the interviewer appears.
 * Roles are found first, because both the turns and the label are read from them.
 */
import { useMemo } from 'react'
import { isInterviewerTurn } from '../../shared/speakers/interviewerLabel'
import { isStandInName } from '../../shared/speakers/isStandInName'
import { spokenWords } from '../../shared/speakers/spokenWords'
import { voiceRoles } from '../../shared/speakers/voiceRoles'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { useKeptEqual } from '../frame/useKeptEqual'
import { turnsOf } from './voiceTurns'

/** Who speaks when, and what the transcript calls the interviewer. Corrected words change neither. */
export function useVoiceTurns(
  segments: readonly TranscriptSegment[] | undefined,
  askers: readonly string[],
) {
  // One string compares by its text, so a new array with the same names doesn't set off the work
  // again.
  const names = askers.join('\n')
  const { turns, label } = useMemo(() => {
    const roles = voiceRoles(spokenWords(segments ?? []), names.split('\n'))
    const isName = (label: string) => !isStandInName(label) && !isInterviewerTurn(label)
    const interviewers = [...roles.keys()].filter((label) => roles.get(label) === 'interviewer')
    // The label stays empty when no interviewer has a real name.
    return { turns: turnsOf(segments ?? [], roles), label: interviewers.find(isName) ?? '' }
  }, [segments, names])
  return { turns: useKeptEqual(turns), label }
}
