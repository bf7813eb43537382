import type { TranscriptMeta } from '../../shared/study/projectRecords'

type Interview = Pick<TranscriptMeta, 'id' | 'pseudonymised'>

/**
 * The first of the wanted interviews that the study has, else the first that still needs pseudonyms, else
 * the first.
 */
export function interviewToCheck<Listed extends Interview>(
  interviews: readonly Listed[],
  ...wanted: (string | null | undefined)[]
): Listed | undefined {
  const ids = wanted.filter((id) => interviews.some((interview) => interview.id === id))
  return interviews.find(({ id }) => id === ids[0]) ?? nextToCheck(interviews) ?? interviews[0]
}

export const nextToCheck = <Listed extends Interview>(
  interviews: readonly Listed[],
  current?: Listed,
): Listed | undefined =>
  interviews.find((interview) => interview !== current && !interview.pseudonymised)
