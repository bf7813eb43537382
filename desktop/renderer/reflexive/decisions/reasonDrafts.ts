import { Drafts } from '../../frame/saving/Drafts'
import type { MoveQuestion, ThemeQuestion } from './ThemeQuestion'

/** Reasons that are being written, with what they are asked about. */
interface Reasons {
  questions: readonly ThemeQuestion[]
  moveQuestion?: MoveQuestion
  moveAnswer: string
}

/** Those that were begun and not noted yet outlive the studio. */
export const reasonDrafts = new Drafts<Reasons>('reasons')

export const reasonsKey = (projectId: string): string => `${projectId}:reasons`

/** Keeps what was begun, as long as the theme is there that it stands at. */
export function keepReasons(
  projectId: string,
  { questions, moveQuestion, moveAnswer }: Reasons,
  isThere: (themeId: string) => boolean,
): void {
  const isBegun = (themeId: string, answer: string) => answer.trim() !== '' && isThere(themeId)
  const begun = questions.filter(({ themeId, answer }) => isBegun(themeId, answer))
  const move = moveQuestion && isBegun(moveQuestion.themeId, moveAnswer) && { moveQuestion }
  const key = reasonsKey(projectId)
  if (begun.length > 0 || move) reasonDrafts.set(key, { questions: begun, moveAnswer, ...move })
  else reasonDrafts.remove(key)
}
