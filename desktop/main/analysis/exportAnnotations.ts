import { setImmediate } from 'node:timers/promises'
import type { Annotation } from '../../shared/annotations'
import type { DataFileOptions } from '../../shared/exportStyle'
import { anonymiseText } from '../../shared/pseudonymise'
import { listPseudonyms } from '../store/pseudonyms'
import { listAnnotations } from './annotations'
import { type SourceReader, sourceEvidenceReader } from './sourceEvidence'

export type TextFilter = (text: string | null | undefined) => string

/** What every text of an export passes through: with pseudonyms, no listed name gets out. */
export function exportTextFilter(
  projectId: string,
  options: DataFileOptions | null | undefined,
): TextFilter {
  if (options?.anonymised !== true) return (text) => text ?? ''
  const names = listPseudonyms(projectId)
  if (names.length === 0) {
    throw new Error(
      'No names to replace yet. Add them in Pseudonyms before exporting with pseudonyms, or switch pseudonyms off.',
    )
  }
  return (text) => anonymiseText(text ?? '', names)
}

/**
 * The extracts that an export works from; with a reader, each as its interview stands now. Codes and
 * themes keep their names, by which they are looked up: whoever writes them filters them.
 */
export async function exportAnnotations(
  projectId: string,
  filter: TextFilter,
  select: (annotation: Annotation) => boolean,
  readSource?: SourceReader,
): Promise<Annotation[]> {
  const find = readSource && sourceEvidenceReader(projectId, readSource)
  const exported: Annotation[] = []
  for (const annotation of listAnnotations(projectId).filter(select)) {
    const current = find?.(annotation) ?? annotation
    exported.push({
      ...current,
      participant_pseudonym: filter(current.participant_pseudonym),
      transcript_title: filter(current.transcript_title),
      quote: filter(current.quote),
      speaker: filter(current.speaker),
      note_text: filter(current.note_text),
      memo: filter(current.memo),
    })
    // A hundred interviews take seconds to read: others are answered in between.
    await setImmediate()
  }
  return exported
}

/** For exports about themes: what belongs to a personal or a group theme. */
export const isThemed = ({ pet, get }: Annotation): boolean => Boolean(pet || get)
