import type { Annotation } from '../../shared/coding/annotations'
import { isStatement } from '../../shared/ipa/caseStatements'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { api } from '../frame/api'
import { askAndStore, textPrompt } from '../frame/dialogs/textPrompt'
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

/** Asks for a name until a theme of that name is made, and answers it; nothing when none is. */
async function makeTheme(desk: StudioDesk, open: OpenInterview): Promise<string | undefined> {
  let made: string | undefined
  await askAndStore(QUESTION, '', async (typed) => {
    const name = typed.trim()
    if (name) await desk.inTurn(() => addPet(open, name))
    made = name || undefined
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

/**
 * Themes are built from statements: a turn without one needs it first, and that is then linked. Nothing is changed
 * when none is given.
 */
async function askForStatement(open: OpenInterview, turn: Turn): Promise<string | undefined> {
  const latest = open.interview.getTurn(turn.id)
  const isSaid = latest?.experiential_statement.trim() !== ''
  if (isSaid || (await latestExtracts(open, turn)).some(isStatement)) return ''
  const question = `Experiential statement for turn ${turn.line_number}: required before linking a personal theme:`
  return (await textPrompt(question, '', { multiline: true }))?.trim() || undefined
}

/** Links a turn as a whole to a personal theme, or to none. */
export async function linkTurnTo(
  desk: StudioDesk,
  open: OpenInterview,
  turn: Turn,
  name: string,
): Promise<void> {
  const statement = name ? await askForStatement(open, turn) : ''
  if (statement === undefined) return
  await desk.change(() =>
    statement ? addStatement(desk, open, turn, statement, name) : linkTurn(open, turn, name),
  )
}

export async function newThemeForTurn(desk: StudioDesk, open: OpenInterview, turn: Turn) {
  const name = (await textPrompt(QUESTION))?.trim()
  const statement = name && (await askForStatement(open, turn))
  if (!name || statement === undefined) return
  if (!(await desk.change(() => addPet(open, name)))) return
  const isLinked = await desk.change(() =>
    statement ? addStatement(desk, open, turn, statement, name) : linkTurn(open, turn, name),
  )
  if (isLinked) desk.say(`"${name}" created: this turn is its first evidence.`)
}

/** Takes everything on a turn out of the saved quotations. */
export const takeOutOfBank = (desk: StudioDesk, open: OpenInterview, turn: Turn) =>
  desk.change(async () => {
    const saved = (await latestExtracts(open, turn)).filter(({ in_quote_bank }) => in_quote_bank)
    for (const { id } of saved) {
      await api.annotations.update(desk.project.id, id, { in_quote_bank: false })
    }
    void desk.sayDone(`Turn ${turn.line_number} removed from saved quotations`)
  })
