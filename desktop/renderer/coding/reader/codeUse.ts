import { useState } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import { clipWords } from '../../../shared/plain/clipWords'
import type { NamedInterview } from '../../../shared/study/projectRecords'
import { whoSaysIn } from '../../study/whoSaysIn'
import type { Material } from './useMaterial'

/** Which codes were used, and when. */
export interface Used {
  /** Milliseconds of the latest time, by code. */
  recency: ReadonlyMap<string, number>
  /** Codes that are anywhere in this interview. */
  inSource: ReadonlySet<string>
}

function usedIn(extracts: readonly Annotation[], interviewId: string): Used {
  const recency = new Map<string, number>()
  const inSource = new Set<string>()
  for (const { code_ids, updated_at, transcript_id } of extracts) {
    const time = Date.parse(updated_at) || 0
    for (const id of code_ids) {
      recency.set(id, Math.max(time, recency.get(id) ?? 0))
      if (transcript_id === interviewId) inSource.add(id)
    }
  }
  return { recency, inSource }
}

/** As it was when the interview was opened: codes keep their order while they are being applied. */
export function useCodeUse({ extracts }: Material, interviewId: string): Used {
  const [used, setUsed] = useState(() => usedIn(extracts, interviewId))
  if (used.recency.size > 0 || !extracts.some(({ code_ids }) => code_ids.length > 0)) return used
  const now = usedIn(extracts, interviewId)
  setUsed(now)
  return now
}

const EXAMPLE = 110

/** What somebody said that carries a code, best in another interview and as late as there is. */
export function exampleOf(
  extracts: readonly Annotation[],
  interviews: readonly NamedInterview[],
  interviewId: string,
  codeId: string,
): string | undefined {
  const coded = extracts.filter(
    ({ code_ids, quote }) => code_ids.includes(codeId) && quote.trim() !== '',
  )
  const elsewhere = coded.filter(({ transcript_id }) => transcript_id !== interviewId)
  const [latest] = (elsewhere.length > 0 ? elsewhere : coded).sort((first, second) =>
    second.updated_at.localeCompare(first.updated_at),
  )
  if (!latest) return undefined
  return `“${clipWords(latest.quote.trim(), EXAMPLE)}” · ${whoSaysIn(interviews, latest)}`
}
