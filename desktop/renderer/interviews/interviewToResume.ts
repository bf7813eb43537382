import type { TranscriptMeta } from '../../shared/study/projectRecords'
import { isDone } from './doneMarks'

/** The interview worked on last, while it is there; otherwise the newest that isn't done. */
export const interviewToResume = (
  lastId: string,
  interviews: readonly TranscriptMeta[],
): TranscriptMeta | undefined =>
  interviews.find(({ id }) => id === lastId) ??
  interviews.find((interview) => !isDone(interview)) ??
  interviews[0]
