import { NOTE_FIELDS } from '../../../shared/coding/noteFields'
import { NOTE_KIND_LABEL } from '../../../shared/coding/noteKinds'
import type { StatementSpan } from '../../../shared/coding/statementSpan'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { api } from '../../frame/api'
import { transcriptSaves } from '../../transcript/transcriptSaves'
import { saveTurn } from '../extractEdits'
import type { StudioDesk } from '../StudioDesk'
import { createStatement } from '../statements'
import type { OpenInterview } from '../useInterview'
import type { PageComposer } from './Page'
import { noteRecord, reflectionEntry } from './records'

type Turn = TranscriptSegment

/** What a composer holds, and where it goes. */
interface NewWork extends Pick<PageComposer, 'noteKind'> {
  /** None for all that was said. */
  words: StatementSpan | undefined
  text: string
}

type Write = (desk: StudioDesk, open: OpenInterview, turn: Turn, work: NewWork) => Promise<string>

/** How each kind is stored. Each answers the key that it has on the page from now on. */
const WRITES: Record<PageComposer['kind'], Write> = {
  async note(desk, open, turn, { words, text, noteKind }) {
    await open.interview.storeTyped()
    const record = noteRecord(open, turn, words, noteKind, text)
    const { id } = await api.annotations.add(desk.project.id, record)
    // It is written: if its line can't be yet, it isn't to be written again.
    await open.interview.append(turn.id, NOTE_FIELDS[noteKind], text).catch(desk.fail)
    const isStored = await transcriptSaves.flush(open.interview.key)
    if (isStored) void desk.sayDone(`${NOTE_KIND_LABEL[noteKind]} note saved.`)
    return `ann:${id}`
  },
  async statement(desk, open, turn, { words, text }) {
    const { id } = await createStatement(open, turn, { text, words })
    void desk.sayDone('Statement saved.')
    return id
  },
  async reflection(desk, open, turn, { words, text }) {
    const quote = words ? turn.text.slice(words.start, words.end) : turn.text.trim()
    await api.diary.add(desk.project.id, reflectionEntry(open, turn, quote, text))
    void desk.sayDone('Reflection kept in your diary.')
    return 'reflection'
  },
}

/** Stores what was written on a turn; nothing when it can't be, and then the studio says why. */
export async function keepWork(
  desk: StudioDesk,
  open: OpenInterview,
  turn: Turn,
  kind: PageComposer['kind'],
  work: NewWork,
): Promise<string | undefined> {
  let key: string | undefined
  await desk.change(async () => {
    key = await WRITES[kind](desk, open, turn, work)
  })
  return key
}

/** Saves all that was said in a turn as a quotation, also when the interview is left at once. */
export async function quoteTurn(desk: StudioDesk, turn: Turn): Promise<void> {
  const { open } = desk
  if (!open) return
  await desk.change(async () => {
    await saveTurn(open, turn)
    void desk.sayDone('Saved as a quotation.')
  })
}
