import { isInterviewerTurn } from '../../shared/speakers/interviewerLabel'
import { NEEDS_REVIEW } from '../../shared/speakers/readableSpeaker'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { WORDS } from '../../shared/transcript/wordKeys'

export type Voice = 'participant' | 'interviewer'

/** One voice speaking without a pause to speak of. */
export interface VoiceTurn {
  /** Seconds. */
  start: number
  end: number
  voice: Voice
}

type Speaking = Pick<TranscriptSegment, 'speaker' | 'text'>
type Timed = Pick<TranscriptSegment, 'start' | 'end'>

/** Seconds of silence under which one voice goes on. */
const SAME_BREATH = 0.35
/** Seconds for which somebody speaks before the floor counts as theirs. */
const LEAST_HOLD = 1
/** Seconds into a turn before its speaker is looked at. */
const NOTICED_AFTER = 0.12

export const isTimed = ({ start, end }: Timed): boolean =>
  Number.isFinite(start) && Number.isFinite(end) && end > start

/** Counted once for each turn: a correction changes one of thousands. */
const wordCounts = new WeakMap<Speaking, number>()

function countWords(turn: Speaking): number {
  const known = wordCounts.get(turn)
  if (known !== undefined) return known
  const count = turn.text.match(WORDS)?.length ?? 0
  wordCounts.set(turn, count)
  return count
}

/** Who each speaker label stands for, given the names of whoever may have asked the questions. */
export function voiceRoles(turns: readonly Speaking[], askers: readonly string[]) {
  const names = askers.map((name) => name.trim().toLowerCase()).filter(Boolean)
  // One letter of a name is as likely to be somebody else.
  const parts = names.flatMap((name) => name.split(/\s+/)).filter((part) => part.length > 1)
  const known = new Set([...names, ...parts])
  const roles = new Map<string, Voice>()
  for (const { speaker } of turns) {
    const label = speaker.trim()
    if (!label || label === NEEDS_REVIEW || roles.has(label)) continue
    const asks = isInterviewerTurn(label) || known.has(label.toLowerCase())
    roles.set(label, asks ? 'interviewer' : 'participant')
  }
  const [first, second, third] = roles.keys()
  const isOpen = first && second && !third && ![...roles.values()].includes('interviewer')
  if (isOpen) {
    const spoken = (label: string) =>
      turns.reduce((sum, turn) => sum + (turn.speaker.trim() === label ? countWords(turn) : 0), 0)
    roles.set(spoken(second) < spoken(first) ? second : first, 'interviewer')
  }
  return roles
}

export function turnsOf(
  turns: readonly (Speaking & Timed)[],
  roles: ReadonlyMap<string, Voice>,
): VoiceTurn[] {
  const runs: VoiceTurn[] = []
  const inTime = turns.filter(isTimed).sort((first, second) => first.start - second.start)
  for (const { start, end, speaker } of inTime) {
    const voice = roles.get(speaker.trim()) ?? 'participant'
    const last = runs.at(-1)
    if (last?.voice === voice && start - last.end < SAME_BREATH) last.end = Math.max(last.end, end)
    else runs.push({ start, end, voice })
  }
  return runs
}

/** Who is heard; nobody in a pause. */
export const voiceAt = (turns: readonly VoiceTurn[], time: number): Voice | undefined =>
  turns.findLast(({ start, end }) => start <= time && time <= end)?.voice

/** Whose turn it is: a word thrown in by the other doesn't take it. */
export const holderAt = (turns: readonly VoiceTurn[], time: number): Voice =>
  turns.findLast(({ start, end }) => start + NOTICED_AFTER <= time && end - start >= LEAST_HOLD)
    ?.voice ?? 'participant'
