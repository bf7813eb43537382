import { setImmediate } from 'node:timers/promises'
import type { Annotation } from '../../../shared/coding/annotations'
import type { DataFileOptions } from '../../../shared/export/exportStyle'
import {
  anonymisePart,
  anonymiseText,
  type ListedName,
} from '../../../shared/pseudonyms/pseudonymise'
import { interviewTitle } from '../../../shared/study/interviewTitle'
import type { PseudonymEntry } from '../../../shared/study/projectRecords'
import { writingCheck } from '../../export/writingCheck'
import { refuseWithWay, toPseudonyms } from '../../requests/refuseWithWay'
import { listTranscripts } from '../../store/interviews'
import { listPseudonyms } from '../../store/pseudonyms'
import { listAnnotations } from './annotations'
import {
  byInterview,
  latestSourceReader,
  type ResolvedQuotation,
  type SourceReader,
  sourceEvidenceReader,
} from './sourceEvidence'

export interface TextFilter {
  (text: string | null | undefined): string
  /** Whether names are to stay out: then titles of interviews do so too (`withShownTitles`). */
  readonly pseudonymises: boolean
  /** What it looks for. */
  readonly names: readonly ListedName[]
}

/** Puts the pseudonyms of a list in place of its names; without a list, texts stay as they are. A check can refuse them. */
export function textFilter(
  names?: readonly ListedName[],
  check?: (text: string) => void,
): TextFilter {
  const replace = (text: string | null | undefined) => {
    check?.(text ?? '')
    return names?.length ? anonymiseText(text ?? '', names) : (text ?? '')
  }
  return Object.assign(replace, {
    pseudonymises: names !== undefined,
    names: names ?? [],
  })
}

/** What every text of an export passes through: with pseudonyms, no listed name gets out, nor one that nobody listed. */
export function exportTextFilter(
  projectId: string,
  options: DataFileOptions | null | undefined,
): TextFilter {
  if (options?.anonymised !== true) return textFilter()
  return textFilter(namesToReplace(projectId), writingCheck(projectId))
}

/** The list for an export with pseudonyms, which is refused while names are known to be missing from it. */
export function namesToReplace(projectId: string): PseudonymEntry[] {
  const names = listPseudonyms(projectId)
  if (names.length === 0) {
    refuseWithWay(
      'No names to replace yet. Add them in Pseudonyms before exporting with pseudonyms, or switch pseudonyms off.',
      { label: 'Open Pseudonyms', address: 'pseudonyms' },
    )
  }
  const lacking = listTranscripts(projectId).find(({ lost_names }) => lost_names)
  if (lacking) {
    refuseWithWay(
      `The list no longer has all the names with which “${interviewTitle(lacking.title)}” was pseudonymised. Add them in Pseudonyms and check that interview again before exporting with pseudonyms, or switch pseudonyms off.`,
      toPseudonyms(lacking.id),
    )
  }
  return names
}

/** The words of a turn from `start` to `end`, as an export shows them. One that ends within a name takes in the whole of it. */
export const quotedWords = (
  turn: string,
  start: number,
  end: number,
  { names }: TextFilter,
): string => anonymisePart(turn, names, start, end)

/**
 * Gives an extract as its interview stands now, in the words of the export. Codes and themes keep their names,
 * by which they are looked up: whoever writes them filters them.
 */
export function annotationExporter(
  projectId: string,
  filter: TextFilter,
  readSource: SourceReader,
): (annotation: Annotation) => ResolvedQuotation {
  const find = sourceEvidenceReader(projectId, readSource, filter.pseudonymises)
  return (annotation) => {
    const { turn_text, ...current } = find(annotation)
    return {
      ...current,
      who: filter(current.who),
      where: filter(current.where),
      quote: quotedWords(turn_text, current.quote_start, current.quote_end, filter),
      speaker: filter(current.speaker),
      note_text: filter(current.note_text),
      memo: filter(current.memo),
    }
  }
}

/** The extracts that an export works from. */
export async function exportAnnotations(
  projectId: string,
  filter: TextFilter,
  select: (annotation: Annotation) => boolean,
): Promise<ResolvedQuotation[]> {
  const exportOne = annotationExporter(projectId, filter, latestSourceReader(projectId))
  const annotations = listAnnotations(projectId).filter(select)
  const exported = new Map<Annotation, ResolvedQuotation>()
  for (const annotation of byInterview(annotations)) {
    exported.set(annotation, exportOne(annotation))
    // A hundred interviews take seconds to read: others are answered in between.
    await setImmediate()
  }
  return annotations.flatMap((annotation) => exported.get(annotation) ?? [])
}

/** For exports about themes: what belongs to a personal or a group theme. */
export const isThemed = ({ pet, get }: Annotation): boolean => Boolean(pet || get)
