import type { Annotation } from '../../shared/coding/annotations'
import { isStatement } from '../../shared/ipa/caseStatements'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { api } from '../frame/api'
import { askAndStore } from '../frame/dialogs/textPrompt'
import { latestExtracts, linkTurn } from './extractEdits'
import type { StudioDesk } from './StudioDesk'
import { addStatement } from './statements'
import type { OpenInterview } from './useInterview'

// How statements and turns become evidence of personal themes.

type Turn = TranscriptSegment

const QUESTION = 'New Personal Experiential Theme for this case: name:'

const addPet = ({ source }: OpenInterview, name: string) =>
  api.ipa.addPet(source.projectId, {
    name,
    transcript_id: source.transcriptId,
    participant_pseudonym: source.participant,
  })

/**
 * Asks for a name until a theme of that name is made, and answers it; nothing when none is. `isReady` can ask for more
 * before the first attempt.
 */
async function makeTheme(
  desk: StudioDesk,
  open: OpenInterview,
  isReady: () => Promise<boolean> = async () => true,
): Promise<string | undefined> {
  let made: string | undefined
  await askAndStore(QUESTION, '', async (typed) => {
    const name = typed.trim()
    if (!name || !(await isReady())) return
    await desk.inTurn(() => addPet(open, name))
    made = name
  })
  return made
}

/** Links a statement to a personal theme, or to none. */
export const linkStatement = (desk: StudioDesk, { id, pet }: Annotation, name: string) =>
  desk.change(async () => {
    await api.annotations.update(desk.project.id, id, { pet: name })
    const done = name ? `linked to “${name}”` : `unlinked from “${pet}”`
    void desk.sayDone(`Statement ${done}`)
  })

export async function newThemeFor(desk: StudioDesk, open: OpenInterview, { id }: Annotation) {
  const name = await makeTheme(desk, open)
  if (!name) return
  await desk.change(async () => {
    await api.annotations.update(desk.project.id, id, { pet: name })
    void desk.sayDone(`“${name}” created: this statement is its first evidence`)
  })
}

/** Themes are built from statements: a turn without one needs it first, and that is then linked. */
async function needsStatement(open: OpenInterview, turn: Turn): Promise<boolean> {
  const isSaid = open.interview.getTurn(turn.id)?.experiential_statement.trim() !== ''
  return !isSaid && !(await latestExtracts(open, turn)).some(isStatement)
}

/** Stores the statement that is given, for a personal theme if one is named; answers its record, if there is one. */
async function askForStatement(
  desk: StudioDesk,
  open: OpenInterview,
  turn: Turn,
  pet?: string,
): Promise<Annotation | undefined> {
  const question = `Experiential statement for turn ${turn.line_number}: required before linking a personal theme:`
  let made: Annotation | undefined
  const store = async (text: string) => {
    if (text.trim()) made = await desk.inTurn(() => addStatement(desk, open, turn, text, pet))
  }
  await askAndStore(question, '', store, { multiline: true })
  return made
}

/** Links a turn as a whole to a personal theme, or to none. Nothing is changed when a statement is needed and not given. */
export async function linkTurnTo(
  desk: StudioDesk,
  open: OpenInterview,
  turn: Turn,
  name: string,
): Promise<void> {
  if (name && (await needsStatement(open, turn))) await askForStatement(desk, open, turn, name)
  else await desk.change(() => linkTurn(open, turn, name))
}

/** The same with a new theme. A statement that was given stays, whatever becomes of that. */
export async function newThemeForTurn(desk: StudioDesk, open: OpenInterview, turn: Turn) {
  const isNeeded = await needsStatement(open, turn)
  let given: Annotation | undefined
  const name = await makeTheme(desk, open, async () => {
    if (isNeeded) given ??= await askForStatement(desk, open, turn)
    return !isNeeded || given !== undefined
  })
  if (!name) return
  const isLinked = await desk.change(() =>
    given
      ? api.annotations.update(desk.project.id, given.id, { pet: name })
      : linkTurn(open, turn, name),
  )
  if (isLinked) desk.say(`"${name}" created: this turn is its first evidence.`)
}

/** Takes everything on a turn out of the saved quotations. */
export const takeOutOfBank = (desk: StudioDesk, open: OpenInterview, turn: Turn) =>
  desk.change(async () => {
    const extracts = await latestExtracts(open, turn)
    const ids = extracts.flatMap(({ id, in_quote_bank }) => (in_quote_bank ? id : []))
    if (ids.length === 0) return
    await api.annotations.takeOutOfBank(desk.project.id, ids)
    void desk.sayDone(`Turn ${turn.line_number} removed from saved quotations`)
  })
