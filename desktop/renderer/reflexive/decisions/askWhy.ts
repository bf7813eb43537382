/*
 * Raises, changes and settles the questions about why a theme changed. A question is tied to an
 * undo step, so that it can go when that step is undone. Answers about a theme are stored on the
 * theme first and in the diary second; answers about a move go to the diary alone. A question
 * leaves the desk only once all of its storing has worked.
 */
import { changeTheme } from '../../../shared/reflexive/themeChanges'
import { reflexiveDecisionPhrase } from '../../../shared/reflexive/themeDecisions'
import { api } from '../../frame/api'
import type { ThemeDesk } from '../themes/ThemeDesk'
import type { MoveQuestion, ThemeQuestion } from './ThemeQuestion'

/** The undo step of what was just changed; empty when that isn't known. */
export async function latestChange({ road }: ThemeDesk): Promise<string> {
  // A history that can't be read counts as empty here. The first entry that isn't undone is taken,
  // which relies on the list running from the newest to the oldest.
  const { entries } = await api.history.list(road.projectId).catch(() => ({ entries: [] }))
  return entries.find(({ undone }) => !undone)?.id ?? ''
}

/** Asks about the latest change alone, but takes away no answer that was begun. A theme has one question at a time. */
export async function askWhy(
  desk: ThemeDesk,
  question: Omit<ThemeQuestion, 'changeId' | 'answer'>,
): Promise<void> {
  const changeId = await latestChange(desk)
  // Read after the wait, so that words written meanwhile count. With an answer begun at theme A
  // and none at B, a question about C leaves A and C, and a new one about A is not asked.
  const begun = desk.get().questions.filter(({ answer }) => answer.trim())
  if (begun.some(({ themeId }) => themeId === question.themeId)) return
  desk.set({ questions: [...begun, { ...question, changeId, answer: '' }] })
}

export function changeQuestion(
  desk: ThemeDesk,
  themeId: string,
  patch: Partial<ThemeQuestion>,
): void {
  const questions = desk
    .get()
    .questions.map((question) =>
      question.themeId === themeId ? { ...question, ...patch } : question,
    )
  desk.set({ questions })
}

/**
 * Compares ids and not objects, since changeQuestion replaces the object with each change. The
 * undo step has to match too, so a newer question at the same theme stays.
 */
export const dropQuestion = (desk: ThemeDesk, { themeId, changeId }: ThemeQuestion): void =>
  desk.set({
    questions: desk
      .get()
      .questions.filter((asked) => asked.themeId !== themeId || asked.changeId !== changeId),
  })

/** There is nothing to explain about a change that was undone. */
export async function dropStaleQuestions(desk: ThemeDesk): Promise<void> {
  const { questions, moveQuestion } = desk.get()
  if (!moveQuestion && questions.length === 0) return
  const { entries } = await api.history.list(desk.road.projectId)
  const isUndone = (asked: { changeId: string }) =>
    entries.some(({ id, undone }) => undone && id === asked.changeId)
  for (const question of questions) if (isUndone(question)) dropQuestion(desk, question)
  // The desk is read again because the request took time: another move may have been asked about
  // since, and that question has to stay.
  if (moveQuestion && isUndone(moveQuestion) && desk.get().moveQuestion === moveQuestion) {
    desk.set({ moveQuestion: undefined })
  }
}

/** Keeps an answer on the theme and in the diary. What can't be stored is asked for again. */
export async function answerWhy(
  desk: ThemeDesk,
  asked: ThemeQuestion,
  text: string,
): Promise<void> {
  const { themeId, kind, subject } = asked
  // Finds a reason that an earlier try put on the theme before the diary failed. Then only the
  // diary is written, and the theme doesn't get the reason twice.
  const isKnown = desk.theme(themeId)?.decisions?.some(({ id }) => id === asked.decisionId)
  if (!isKnown) {
    const id = crypto.randomUUID()
    const decision = { id, at: new Date().toISOString(), kind, text, ...(subject && { subject }) }
    const isStored = await desk.road.act('Note an analytic decision', (state) =>
      changeTheme(state, themeId, ({ decisions = [] }) => ({
        decisions: [...decisions, decision],
      })),
    )
    if (!isStored) return
    // Remembered before the diary is tried, so that a failure there leaves the question knowing
    // its decision.
    changeQuestion(desk, themeId, { decisionId: id })
  }
  const name = desk.theme(themeId)?.name || 'Unnamed theme'
  const title = `${reflexiveDecisionPhrase(asked)} · ${name}`
  if (!(await writeDiary(desk, title, text, [name]))) return
  dropQuestion(desk, asked)
  desk.road.say('Noted on the theme and in your reflexive diary.')
}

export async function answerWhyMoved(
  desk: ThemeDesk,
  asked: MoveQuestion,
  text: string,
): Promise<void> {
  const [from, to] = [desk.nameOf(asked.fromId), desk.nameOf(asked.themeId)]
  const title = `Moved “${asked.codeName}” from “${from}” to “${to}”`
  if (!(await writeDiary(desk, title, text, [to, from]))) return
  if (desk.get().moveQuestion === asked) desk.set({ moveQuestion: undefined })
  desk.road.say('Noted in your reflexive diary.')
}

/**
 * Tells the road of a failure and returns false, on which both callers stop and leave their
 * question open. Themes are linked by name, which is how BesideDraft finds the entries again.
 */
async function writeDiary(
  { road }: ThemeDesk,
  title: string,
  text: string,
  themes: readonly string[],
): Promise<boolean> {
  try {
    // So that nothing is said any more of what failed before.
    await road.retry()
    const links = themes.map((ref) => ({ kind: 'theme' as const, ref }))
    const entry = { title, text, tags: ['analytic decision'], transcript_id: '', links }
    await api.diary.add(road.projectId, entry)
    return true
  } catch (failure) {
    road.fail(failure)
    return false
  }
}
