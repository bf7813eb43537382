import type { Annotation } from '../../../shared/coding/annotations'
import { paragraphsOf } from '../../../shared/export/accountBlocks'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { themeName } from '../../../shared/reflexive/themes'
import { themePassages } from '../themePassages'

interface AccountQuestion {
  themeId: string
  text: string
}

/** What to ask of the account before it is shared. */
export const accountQuestions = (
  findings: readonly ReflexiveTheme[],
  annotations: readonly Annotation[],
): AccountQuestion[] =>
  findings.flatMap((theme) =>
    questionsOf(theme, annotations).map((text) => ({ themeId: theme.id, text })),
  )

function questionsOf(theme: ReflexiveTheme, annotations: readonly Annotation[]): string[] {
  const { concept, writing, evidenceIds, commentary } = theme
  const name = `“${themeName(theme)}”`
  const bare = evidenceIds.filter((id) => !commentary?.[id]?.trim()).length
  const strained = themePassages(theme, annotations).filter(({ flags }) => flags.negative_case)
  return [
    concept.trim()
      ? ''
      : `${name} has no central organising concept yet. What do its passages share?`,
    paragraphsOf(writing).length > 0 ? '' : `${name} has no interpretation yet.`,
    oneOrMore(
      bare,
      `One quotation in ${name} has no commentary. Is it analysed, not only illustrated?`,
      `${bare} quotations in ${name} have no commentary. Are they analysed, not only illustrated?`,
    ),
    oneOrMore(
      strained.length,
      `One passage complicates ${name}. Does the account answer it?`,
      `${strained.length} passages complicate ${name}. Does the account answer them?`,
    ),
  ].filter(Boolean)
}

function oneOrMore(count: number, one: string, more: string): string {
  if (count === 0) return ''
  return count === 1 ? one : more
}
