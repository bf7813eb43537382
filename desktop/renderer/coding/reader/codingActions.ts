import type { Annotation, PassageCodeInput } from '../../../shared/coding/annotations'
import { nextCodeColour } from '../../../shared/coding/codeColours'
import { reasonLine } from '../../../shared/coding/codeReasons'
import type { Code } from '../../../shared/coding/codes'
import { exactCode } from '../../../shared/coding/rankCodes'
import { clipWords } from '../../../shared/plain/clipWords'
import { typedSince } from '../../../shared/plain/typedSince'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { api } from '../../frame/api'
import { sayAloud } from '../../frame/sayAloud'
import { takesTyping } from '../../frame/takesTyping'
import { recordIn } from '../../study/recordIn'
import { codeKey, queueCodeEdit, reflexiveCodeSaves } from '../reflexiveCodeSaves'
import { uncodePassage } from '../uncodePassage'
import { wordsOf } from './drawnTurns'
import { showCard } from './goTo'
import { typedFor } from './picking'
import { allOf, type ChosenPassage, type ReaderPane } from './ReaderPane'
import type { Picked } from './useCodePicking'

type Applied = Pick<PassageCodeInput, 'codeId' | 'name' | 'color' | 'noteKind'>

/** Has a code, or a note on the voice, stored on words of a turn. */
function storeOnWords(pane: ReaderPane, { turn, start, end }: ChosenPassage, what: Applied) {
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

// Whoever has chosen other words while some were being coded goes on with those.

/**
 * Codes the chosen words, with a code of the codebook or one of this name, and shows what they are listed with now,
 * unless whoever names them has something left to say.
 */
export async function codeChosen(
  pane: ReaderPane,
  what: Applied,
  isDone = () => true,
): Promise<void> {
  const { chosen } = pane.get()
  if (!chosen) return
  const isCoded = await pane.code(async () => {
    const { id } = await storeOnWords(pane, chosen, what)
    sayApplied(chosen, what.name ?? recordIn(pane.material.codes, what.codeId)?.name ?? 'the code')
    if (pane.get().chosen !== chosen || !isDone()) return
    letGo(pane)
    showCard(id)
  })
  if (!isCoded) comeBack(pane, chosen, what.name ?? '')
}

/** What can't be coded is chosen again, with what was typed, unless one has begun something else since. */
function comeBack(pane: ReaderPane, chosen: ChosenPassage, pickerQuery: string): void {
  if (pane.get().chosen || takesTyping(document.activeElement)) return
  pane.set({ chosen, isPickerOpen: true, pickerQuery })
}

/** The same from the codes beside the text. The words stay chosen, for another one. */
export async function applyCode(pane: ReaderPane, { id: codeId, name }: Code): Promise<void> {
  const { chosen } = pane.get()
  if (!chosen) return
  await pane.code(async () => {
    const extract = await storeOnWords(pane, chosen, { codeId })
    tellApplied(pane, chosen, { codeId, name, extractId: extract.id })
    if (pane.get().chosen === chosen) keepChoosing(pane, chosen, extract)
  })
}

function tellApplied(
  pane: ReaderPane,
  chosen: ChosenPassage,
  { name, ...applied }: { codeId: string; name: string; extractId: string },
): void {
  pane.flash('applied', applied)
  sayApplied(chosen, name)
}

const sayApplied = ({ turn, start, end }: ChosenPassage, name: string): void =>
  sayAloud(`Applied “${name}” to “${clipWords(turn.text.slice(start, end), 60)}”`)

/** The same from the picker, with the reason as a line of the passage's memo. It can stay open for the next code. */
export async function codePicked(
  pane: ReaderPane,
  picked: Picked,
  because: string,
  keepOpen: boolean,
): Promise<void> {
  const { chosen } = pane.get()
  if (!chosen) return
  const { codes } = pane.material
  const typed = () => typedFor(pane, chosen)?.query ?? pane.get().pickerQuery
  const query = typed()
  const isCoded = await pane.code(async () => {
    const color = nextCodeColour(codes.map(({ color }) => color))
    const extract = await storeOnWords(
      pane,
      chosen,
      'name' in picked ? { ...picked, color } : picked,
    )
    const codeId = 'codeId' in picked ? picked.codeId : newCodeOn(extract, codes, picked.name)
    const name = recordIn(codes, codeId)?.name ?? ('name' in picked ? picked.name : 'the code')
    pane.set({ unfinished: because && codeId })
    await addReason(pane, extract, because && reasonLine({ name }, because))
    pane.set({ unfinished: '' })
    tellApplied(pane, chosen, { codeId, name, extractId: extract.id })
    const rest = typedSince(query, typed())
    if (typedFor(pane, chosen)) pane.typed = undefined
    if (pane.get().chosen !== chosen) return
    if (keepOpen || rest) keepChoosing(pane, chosen, extract, rest)
    else if (pane.get().isPickerOpen) leaveWords(pane, chosen)
    // One is elsewhere by now, perhaps in a menu.
    else unchoose(pane)
  })
  if (!isCoded) comeBack(pane, chosen, query)
}

const newCodeOn = ({ code_ids }: Annotation, known: readonly Code[], name: string): string =>
  code_ids.find((id) => !recordIn(known, id)) ?? exactCode(known, name)?.id ?? ''

/** Tried again after a failure, the same reason is there once. */
async function addReason(pane: ReaderPane, { id, memo }: Annotation, line: string): Promise<void> {
  const lines = memo.trim() ? memo.trim().split('\n') : []
  if (!line || lines.includes(line)) return
  await api.annotations.update(pane.host.project.id, id, { memo: [...lines, line].join('\n') })
}

/** On the same words as they are stored, without the blanks around them. */
function keepChoosing(
  pane: ReaderPane,
  { turn }: ChosenPassage,
  extract: Annotation,
  pickerQuery = '',
): void {
  const { quote_start: start, quote_end: end } = extract
  if (start === undefined || end === undefined) return
  const pickerRound = pane.get().pickerRound + 1
  pane.set({ chosen: { turn, start, end }, pickerQuery, pickerRound })
}

/** With the focus on them before the next key. */
function leaveWords(pane: ReaderPane, { turn }: ChosenPassage): void {
  wordsOf(pane, turn.id)?.focus({ preventScroll: true })
  letGo(pane)
}

/** Nothing is chosen any more, here and in the page. */
export function letGo(pane: ReaderPane): void {
  pane.set({ chosen: undefined, isMarkingVoice: false, isPickerOpen: false })
  getSelection()?.removeAllRanges()
}

/** By Escape or the cross. From the tools, which go with the choice, the focus returns to the words. */
export function unchoose(pane: ReaderPane): void {
  const { chosen } = pane.get()
  const isAtTools = document.activeElement?.closest('[data-reader-tools]')
  if (chosen && isAtTools) leaveWords(pane, chosen)
  else letGo(pane)
}

/** The passage or note that was opened last stands out until then. Answers whether one did. */
export function leavePicked(pane: ReaderPane): boolean {
  const { picked, inspectedNote } = pane.get()
  pane.set({ picked: '', inspectedNote: '', overlapping: [] })
  return picked !== '' || inspectedNote !== ''
}

export const takeCodeOff = (pane: ReaderPane, extractId: string, codeId: string) =>
  pane.write(async () => {
    const name = recordIn(pane.material.codes, codeId)?.name ?? 'Unavailable code'
    await uncodePassage(pane.host.project.id, extractId, codeId)
    sayAloud(`“${name}” taken off the passage.`)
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

/** The other edits of the code that still wait to be saved are kept. */
export const renameCode = (pane: ReaderPane, codeId: string, name: string) =>
  pane.write(async () => {
    const { id: projectId } = pane.host.project
    const key = codeKey(projectId, codeId)
    queueCodeEdit({ projectId, codeId, patch: { name } })
    if (!(await reflexiveCodeSaves.flush(key))) throw reflexiveCodeSaves.getError(key)
  })

export const recolourCode = (pane: ReaderPane, codeId: string, color: string) =>
  pane.write(() => api.codebook.update(pane.host.project.id, codeId, { color }))
