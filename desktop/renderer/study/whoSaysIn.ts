import type { Annotation } from '../../shared/coding/annotations'
import { personSaying, type Said, saidBy } from '../../shared/speakers/whoSays'
import type { NamedInterview } from '../../shared/study/projectRecords'
import { recordIn } from './recordIn'

export type SaidPassage = Pick<Annotation, 'speaker' | 'transcript_id'> &
  Partial<Pick<Annotation, 'transcript_title'>>

/** Who says a passage of one of these interviews. One that is gone is remembered by its title. */
export const saidIn = (
  interviews: readonly NamedInterview[] | undefined,
  passage: SaidPassage,
): Said =>
  saidBy(
    passage,
    recordIn(interviews, passage.transcript_id) ?? {
      participant: '',
      title: passage.transcript_title ?? '',
    },
  )

export const whoSaysIn = (...passage: Parameters<typeof saidIn>): string =>
  personSaying(saidIn(...passage))
