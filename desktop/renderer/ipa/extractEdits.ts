import type { Annotation, AnnotationPatch } from '../../shared/coding/annotations'
import type { Code } from '../../shared/coding/codes'
import {
  extractsByTurn,
  isOnWholeTurn,
  memoedExtract,
  plainExtractOf,
  themedExtract,
} from '../../shared/ipa/turnExtracts'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { extractOf } from '../annotator/passage'
import { uncodePassage } from '../coding/uncodePassage'
import { api } from '../frame/api'
import { stored } from '../study/stored'
import { passageOf } from './passageOf'
import type { StudioDesk } from './StudioDesk'
import type { OpenInterview } from './useInterview'

// Changes of the extracts on a turn. Each is one piece of work for `StudioDesk.change`, and finds what is stored by then.

type Turn = TranscriptSegment

/** What is saved on a turn by now. */
export async function latestExtracts(
  { interview, words }: OpenInterview,
  { id }: Pick<Turn, 'id'>,
) {
  const all = await stored.annotations.latest(interview.projectId)
  return extractsByTurn(all, interview.id, words.segments)[id] ?? []
}

/** Puts something on the extract that is chosen, or on a new one of all that was said in the turn. */
async function put(
  open: OpenInterview,
  turn: Turn,
  chosen: Annotation | undefined,
  patch: AnnotationPatch,
): Promise<Annotation> {
  const { projectId } = open.source
  if (chosen) return api.annotations.update(projectId, chosen.id, patch)
  const words = extractOf({ ...passageOf(open, turn), extracts: [] })
  return api.annotations.add(projectId, { ...words, ...patch })
}

/** Saves all that was said in a turn as a quotation. */
export async function saveTurn(open: OpenInterview, turn: Turn): Promise<void> {
  const extracts = await latestExtracts(open, turn)
  const whole = extracts.find((extract) => isOnWholeTurn(extract, turn))
  await put(open, turn, whole, { in_quote_bank: true })
}

/** Links a turn as a whole to a personal theme, or to none. */
export async function linkTurn(open: OpenInterview, turn: Turn, pet: string): Promise<void> {
  const extracts = await latestExtracts(open, turn)
  const linked = themedExtract(extracts)
  if (pet || linked) await put(open, turn, linked ?? plainExtractOf(extracts, turn), { pet })
}

export async function writeMemo(open: OpenInterview, turn: Turn, memo: string): Promise<void> {
  const extract = memoedExtract(await latestExtracts(open, turn))
  if (memo !== (extract?.memo ?? '')) await put(open, turn, extract, { memo })
}

/** Takes a passage out of a theme, or out of a personal one. */
export async function takeThemeOff(
  desk: StudioDesk,
  { id, ...themes }: Pick<Annotation, 'id' | 'theme' | 'pet'>,
  field: 'theme' | 'pet',
): Promise<void> {
  if (await desk.change(() => api.annotations.update(desk.project.id, id, { [field]: '' }))) {
    void desk.sayDone(`“${themes[field]}” taken off the passage.`)
  }
}

export async function takeCodeOff(
  desk: StudioDesk,
  extractId: string,
  { id, name }: Pick<Code, 'id' | 'name'>,
): Promise<void> {
  if (await desk.change(() => uncodePassage(desk.project.id, extractId, id))) {
    void desk.sayDone(`“${name}” taken off the passage.`)
  }
}
