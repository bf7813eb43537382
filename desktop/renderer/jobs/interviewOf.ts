import type { JobRecord } from '../../shared/study/jobRecords'

/** The interview that a job writes or labels, as far as its record names one. */
export function interviewOf({ params_json }: JobRecord): string | undefined {
  try {
    const { transcriptId } = JSON.parse(params_json ?? '') ?? {}
    return typeof transcriptId === 'string' ? transcriptId : undefined
  } catch {
    return undefined
  }
}
