import type { NarrativeEpisode } from '../../../../shared/analytic/analyticState'
import { quotePlayback } from '../../../../shared/audio/quotePlayback'
import type { Annotation } from '../../../../shared/coding/annotations'
import { type PassageLink, turnFinder } from '../../../../shared/coding/turnFinder'
import { clamp } from '../../../../shared/plain/clamp'
import { formatTimestamp } from '../../../../shared/plain/formatTimestamp'
import type { TranscriptSegment } from '../../../../shared/transcript/transcriptDocument'
import { recordIn } from '../../../study/recordIn'

type Turn = Pick<TranscriptSegment, 'id' | 'line_number' | 'start' | 'end' | 'text' | 'words'>

/** What the order of an interview's passages follows from. */
export interface InterviewCourse {
  turnOf: (passage: PassageLink) => Turn | undefined
  turns: number
  /** Seconds; 0 for an interview without times. */
  length: number
}

interface InterviewMark {
  /** From 0, where the interview begins, to 1. */
  at: number
  label: string
}

export function courseOf(turns: readonly Turn[]): InterviewCourse {
  const last = turns.at(-1)
  const length = last ? Math.max(last.start, last.end) : 0
  return { turnOf: turnFinder(turns), turns: turns.length, length }
}

/** Where the passages of an account's episodes were said, of each interview that has been read. */
export function interviewOrder(
  episodes: readonly Pick<NarrativeEpisode, 'name' | 'evidenceIds'>[],
  annotations: readonly Annotation[],
  courses: Readonly<Record<string, InterviewCourse>>,
): { marks: InterviewMark[]; span: string } {
  const marks: InterviewMark[] = []
  let longest = 0
  for (const { name, evidenceIds } of episodes) {
    for (const passage of evidenceIds.flatMap((id) => recordIn(annotations, id) ?? [])) {
      const course = courses[passage.transcript_id]
      const turn = course?.turnOf(passage)
      if (!course || !turn) continue
      const { heard } = quotePlayback(turn, passage)
      marks.push(markOf(name, { ...turn, start: heard }, course))
      longest = Math.max(longest, course.length)
    }
  }
  const span = `${formatTimestamp(0)} to ${formatTimestamp(longest)}`
  return {
    marks: marks.sort((one, other) => one.at - other.at),
    span: longest > 0 ? span : 'in the order the interview runs',
  }
}

function markOf(episode: string, turn: Turn, { turns, length }: InterviewCourse): InterviewMark {
  const [at, place] =
    length > 0
      ? [turn.start / length, formatTimestamp(turn.start)]
      : [(turn.line_number - 1) / Math.max(1, turns - 1), `passage ${turn.line_number}`]
  return { at: clamp(at, 0, 1), label: `${episode} · ${place}` }
}
