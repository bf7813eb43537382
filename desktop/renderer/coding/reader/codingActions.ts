import type { PassageCodeInput } from '../../../shared/coding/annotations'
import { api } from '../../frame/api'
import { recordIn } from '../../study/recordIn'
import { stored } from '../../study/stored'
import type { ChosenPassage, ReaderPane } from './ReaderPane'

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

/** Codes the chosen words, with a code of the codebook or one of this name. */
export async function codeChosen(pane: ReaderPane, what: Applied): Promise<void> {
  const { chosen } = pane.get()
  if (chosen && (await pane.code(() => storeOnWords(pane, chosen, what)))) letGo(pane)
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
