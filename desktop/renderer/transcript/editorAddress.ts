import { clamp } from '../../shared/plain/clamp'
import { alignSegment } from '../../shared/transcript/alignSegment'
import { loadStudioSession } from '../studio/studioSession'
import { segmentAtAudioTime } from './segmentAtAudioTime'
import type { Turns } from './turnEdits'

/** Where in an interview: at a letter of a line, at a second of the recording, or where it is read in the analysis. */
export type EditorPlace = { line: number; letter?: number | undefined } | { at: number } | 'read'

/** Leads to where the words of an interview are corrected. */
export function editorAddress(
  projectId: string,
  transcriptId: string,
  place?: EditorPlace,
): string {
  const address = `/projects/${projectId}/transcript/${transcriptId}`
  if (!place) return address
  if (place === 'read') return `${address}?place=read`
  if ('at' in place) return `${address}?at=${place.at}`
  return `${address}?line=${place.line}${place.letter ? `&letter=${place.letter}` : ''}`
}

/**
 * The turn that an address leads to, and how much of it comes before the place in it. One that names no place leads to
 * where the interview was last corrected.
 */
export function placeAsked(
  query: URLSearchParams,
  projectId: string,
  transcriptId: string,
  turns: Turns,
): { segmentId: string; share: number } | undefined {
  const { line, letter, at, place: asked } = Object.fromEntries(query)
  const left = loadStudioSession(projectId).positions[transcriptId]
  const place = line
    ? { line: Number(line), letter: Number(letter ?? 0) }
    : (asked === 'read' && left?.top) || left?.corrected
  const turn = at
    ? segmentAtAudioTime(turns, Number(at))
    : turns.find(({ line_number }) => line_number === place?.line)
  if (!turn) return undefined
  const heard = at && alignSegment(turn).findLast(({ start }) => start <= Number(at))
  const before = heard ? heard.charStart : (place?.letter ?? 0)
  return { segmentId: turn.id, share: clamp(before / Math.max(1, turn.text.length), 0, 1) }
}
