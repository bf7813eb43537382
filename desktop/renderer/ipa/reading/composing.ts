import type { ExploratoryNoteKind } from '../../../shared/coding/annotations'
import { NOTE_KIND_BY_KEY } from '../../../shared/coding/noteKinds'
import type { StatementSpan } from '../../../shared/coding/statementSpan'
import { typedSince } from '../../../shared/plain/typedSince'
import { arriveAt } from './arriveAt'
import { focusWords, isWriting, letGo, turnWords } from './choosing'
import { composerDrafts, draftNoteKind, draftText } from './composerDrafts'
import { landOn } from './landOn'
import type { ChosenWords, Page, PageComposer } from './Page'
import { keepWork, quoteTurn } from './pageActions'
import { readNoteKind, saveNoteKind, saveNotesHintDone } from './pageChoices'

/** What is written belongs to its interview, to the kind of work, and to its words. */
export function draftKey(
  { desk, interviewId }: Page,
  { kind, turnId, whole, start, end }: Omit<PageComposer, 'noteKind'>,
): string {
  const words = whole ? 'whole' : `${start}-${end}`
  return [desk.project.id, interviewId, kind, turnId, words].join(':')
}

export interface Begun extends Pick<PageComposer, 'kind' | 'turnId'> {
  words: StatementSpan | undefined
}

/**
 * What was begun on the interview of a page and waits there, but for what is being written or kept just now. The latest
 * comes last.
 */
export function begunOn(page: Page): Begun[] {
  const { desk, interviewId } = page
  const { composer, keeping } = page.get()
  const start = `${desk.project.id}:${interviewId}:`
  return composerDrafts.keys(start).flatMap((key) => {
    if (composer && key === draftKey(page, composer)) return []
    if (draftText(key) === keeping[key]) return []
    const [, kind, turnId = '', from, to] =
      /^(\w+):(.*):(?:whole|(\d+)-(\d+))$/.exec(key.slice(start.length)) ?? []
    if (!desk.open?.interview.getTurn(turnId)) return []
    const words = from && to ? { start: Number(from), end: Number(to) } : undefined
    return [{ kind: kind as PageComposer['kind'], turnId, words }]
  })
}

/** Leads back to where something was begun, if its page is still there. */
export function goOnWriting(page: Page, { kind, turnId, words }: Begun): boolean {
  const line = turnWords(page, turnId)
  if (!line || !page.isShown) return false
  arriveAt(line, { span: words })
  page.set({ chosen: words && { turnId, ...words } })
  openComposer(page, kind, turnId, words)
  return true
}

interface ComposerOptions {
  noteKind?: ExploratoryNoteKind | undefined
  onKept?: PageComposer['onKept']
}

/** Begins something new on chosen words, or on a whole turn. What was begun there before is still there. */
export function openComposer(
  page: Page,
  kind: PageComposer['kind'],
  turnId: string,
  words: StatementSpan | undefined,
  { noteKind, onKept }: ComposerOptions = {},
): void {
  const { desk } = page
  const { pass } = page.get()
  const text = desk.open?.interview.getTurn(turnId)?.text ?? ''
  const { start, end } = words ?? { start: 0, end: text.length }
  const whole = words === undefined
  const composer = { kind, turnId, start, end, onKept, whole, opening: crypto.randomUUID() }
  const key = draftKey(page, composer)
  const begunAs = draftNoteKind(key)
  const usual = pass === 'all' ? readNoteKind(desk.project.id) : pass
  desk.set({ menu: undefined, turnId })
  page.set({ refused: '', composer: { ...composer, noteKind: noteKind ?? begunAs ?? usual } })
  // What was begun is of that kind now, also when it is left again without another letter.
  if (noteKind) writeComposer(page, draftText(key))
}

/** On the chosen words when they are in this turn. */
export const wordsIn = (
  chosen: ChosenWords | undefined,
  turnId: string,
): StatementSpan | undefined =>
  chosen?.turnId === turnId ? { start: chosen.start, end: chosen.end } : undefined

export function writeComposer(page: Page, text: string): void {
  const { composer } = page.get()
  if (!composer) return
  const key = draftKey(page, composer)
  if (text.trim()) composerDrafts.set(key, { text, noteKind: composer.noteKind })
  else composerDrafts.remove(key)
}

/** What is written stays, as a note of another kind. */
export function chooseNoteKind(page: Page, noteKind: ExploratoryNoteKind): void {
  const { composer } = page.get()
  if (!composer) return
  page.set({ composer: { ...composer, noteKind } })
  writeComposer(page, draftText(draftKey(page, composer)))
}

type Dismissal = 'cancel' | 'escape' | 'outside'

/** What was written stays for the next time, unless it was cancelled. */
export function closeComposer(page: Page, why: Dismissal): void {
  const { composer } = page.get()
  if (!composer) return
  const key = draftKey(page, composer)
  if (why === 'cancel') composerDrafts.remove(key)
  page.set({ composer: undefined, refused: '' })
  if (why !== 'outside') focusWords(page, composer.turnId)
  if (!composerDrafts.get(key) || key in page.get().keeping) return
  const { kind, turnId, whole, start, end } = composer
  const words = whole ? undefined : { start, end }
  page.desk.set({
    notice: {
      text: `Your ${kind} is not saved yet.`,
      begun: {
        interviewId: page.interviewId,
        goOn: () => goOnWriting(page, { kind, turnId, words }),
      },
    },
  })
}

/**
 * Stores what was written. Whatever is typed meanwhile stays, and so does what was opened; kept in its turn, it becomes
 * something of its own.
 */
export async function keepComposer(page: Page, again = false): Promise<void> {
  const { composer } = page.get()
  const { desk } = page
  const { open } = desk
  const turn = composer && open?.interview.getTurn(composer.turnId)
  if (!composer || !open || !turn) return
  const key = draftKey(page, composer)
  const all = draftText(key)
  const sent = page.get().keeping[key] ?? ''
  const written = all.startsWith(sent) ? typedSince(sent, all) : ''
  if (!written.trim()) return

  page.set({ keeping: { ...page.get().keeping, [key]: all }, refused: '' })
  const made = await keepWork(desk, open, turn, composer.kind, {
    words: composer.whole ? undefined : { start: composer.start, end: composer.end },
    noteKind: composer.noteKind,
    text: written.trim(),
  })
  const { [key]: onItsWay = '', ...keeping } = page.get().keeping
  const next = leftOf(onItsWay, written)
  page.set({ keeping: next ? { ...keeping, [key]: next } : keeping })
  const now = draftText(key)
  const noteKind = draftNoteKind(key) ?? composer.noteKind
  if (!made) {
    if (next && now.startsWith(onItsWay)) {
      // Behind the next one, which is still on its way, and before what was typed since.
      const text = [next, written, typedSince(onItsWay, now)].filter(Boolean).join('\n')
      composerDrafts.set(key, { text, noteKind })
    }
    comeBack(page, composer)
    page.set({ refused: key })
    return
  }
  const rest = leftOf(now, written)
  if (rest) composerDrafts.set(key, { text: rest, noteKind })
  else composerDrafts.remove(key)
  if (composer.kind === 'note') {
    saveNoteKind(desk.project.id, composer.noteKind)
    saveNotesHintDone(desk.project.id)
  }
  if (!page.isShown) return
  if (composer.kind !== 'reflection') landOn(page, made, composer.kind)

  if (again || rest || page.get().composer?.opening !== composer.opening) return
  focusWords(page, composer.turnId)
  page.set({ composer: undefined })
  letGo(page)
  composer.onKept?.(made)
}

/** What is left of a text whose beginning was sent, without the blanks around that. */
const leftOf = (text: string, sent: string): string => typedSince(sent, text.trimStart())

/** What could not be kept is open again, unless one writes elsewhere by now: then the head of the page leads back to it. */
function comeBack(page: Page, composer: PageComposer): void {
  if (isWriting(page)) return
  const { kind, turnId, whole, start, end } = composer
  goOnWriting(page, { kind, turnId, words: whole ? undefined : { start, end } })
}

/** Closes the field while all that was written in it is being kept. Answers the words that it was written on. */
function leaveKept(page: Page): HTMLElement | undefined {
  const { composer, keeping } = page.get()
  const key = composer && draftKey(page, composer)
  const kept = key && keeping[key]
  const words = composer && turnWords(page, composer.turnId)
  if (!kept || !words || composer.onKept || draftText(key) !== kept) return undefined
  words.focus({ preventScroll: true })
  page.set({ composer: undefined })
  return words
}

/**
 * An arrow that comes while all that was written is being kept goes to the words, as it does right after: it leads to
 * another turn, or chooses words. Answers whether it did.
 */
export function passFromKept(page: Page, arrow: KeyboardEvent): boolean {
  const words = leaveKept(page)
  if (!words) return false
  letGo(page)
  words.dispatchEvent(new KeyboardEvent(arrow.type, arrow))
  return true
}

/** The same for a key that begins the next statement or note, or quotes the turn. */
export function goOnFromKept(page: Page, key: string): boolean {
  const { desk } = page
  const turn = desk.open?.interview.getTurn(page.get().composer?.turnId ?? '')
  const noteKind = NOTE_KIND_BY_KEY[key]
  const kind = key === 's' ? 'statement' : (key === 'n' || noteKind) && 'note'
  if (!turn || !(kind || key === 'q') || !leaveKept(page)) return false
  letGo(page)
  if (kind) openComposer(page, kind, turn.id, undefined, { noteKind })
  else void quoteTurn(desk, turn)
  return true
}
