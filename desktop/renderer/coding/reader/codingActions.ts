import type { PassageCodeInput } from '../../../shared/coding/annotations'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { api } from '../../frame/api'
import { recordIn } from '../../study/recordIn'
import { stored } from '../../study/stored'
import { showCard } from './goTo'
import { allOf, type ChosenPassage, type ReaderPane } from './ReaderPane'

type Applied = Pick<PassageCodeInput, 'codeId' | 'name' | 'color' | 'noteKind'>

/** Has a code, or a note on the voice, stored on words of a turn. */
export function storeOnWords(pane: ReaderPane, { turn, start, end }: ChosenPassage, what: Applied) {
  const { project, caseId, codePassage } = pane.host
  const input: PassageCodeInput = {
    transcriptId: caseId,
    segmentId: turn.id,
    start,
    end,
    words: turn.text.slice(start, end),
    ...what,
  }
  return codePassage ? codePassage(input) : api.reflexive.code(project.id, input)
}

/** Codes the chosen words, with a code of the codebook or one of this name, and shows what they are listed with now. */
export async function codeChosen(pane: ReaderPane, what: Applied): Promise<void> {
  const { chosen } = pane.get()
  if (!chosen) return
  await pane.code(async () => {
    const { id } = await storeOnWords(pane, chosen, what)
    letGo(pane)
    showCard(id)
  })
}

/** Nothing is chosen any more, here and in the page. */
export function letGo(pane: ReaderPane): void {
  pane.set({ chosen: undefined, isMarkingVoice: false })
  getSelection()?.removeAllRanges()
}

export const takeCodeOff = (pane: ReaderPane, extractId: string, codeId: string) =>
  pane.write(async () => {
    const { id: projectId } = pane.host.project
    // As it is by now: another code may just have been taken off.
    const extract = recordIn(await stored.annotations.latest(projectId), extractId)
    if (!extract) return
    const code_ids = extract.code_ids.filter((id) => id !== codeId)
    await api.annotations.update(projectId, extractId, { code_ids })
  })

export const removeVoiceMark = (pane: ReaderPane, extractId: string) =>
  pane.code(() => api.annotations.remove(pane.host.project.id, extractId))

/** What is dragged when codes are: a JSON list of their ids. */
export const CODES_DRAG = 'application/x-kw-reflexive-code'

/** Codes all of a turn with what was dropped on it, one code after the other. */
export function codeDropped(pane: ReaderPane, turn: TranscriptSegment, dropped: string): void {
  const ids: unknown = JSON.parse(dropped)
  const known = Array.isArray(ids) ? ids.filter((id) => recordIn(pane.material.codes, id)) : []
  void pane.write(async () => {
    for (const codeId of known) await storeOnWords(pane, allOf(turn), { codeId })
  })
}
