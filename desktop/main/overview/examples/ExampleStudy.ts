import type { AnalyticMethod } from '../../../shared/analytic/analyticState'
import type { StudyContext } from '../../../shared/records/studyContext'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'

/** The three invented people who come to the same workshop in every study. */
export type Person = 'Len' | 'Odile' | 'Kezia'

/** A person's answer, counted from 1. */
export type Passage = `${Person}-${number}`

/**
 * A fictional study as it is written down: what belongs to an answer stands beside it, and everything
 * refers to codes and categories by their keys.
 */
export type ExampleStudy = StudyMaterial & (ReflexiveStudy | FrameworkStudy | AnalyticStudy)

interface StudyMaterial {
  /** The method's name in the study's title. */
  name: string
  context: Pick<
    StudyContext,
    'research_question' | 'study_aims' | 'target_outputs' | 'epistemology' | 'positionality'
  >
  interviews: readonly ExampleInterview[]
  codes: Readonly<Record<string, ExampleCode>>
  /** What the first note says about this study alone. */
  start: { explore: string; orientation: string }
  notes: readonly ExampleNote[]
  diary: readonly (ExampleNote & { person?: Person })[]
}

export interface ExampleInterview<CodeKey extends string = string> {
  person: Person
  answers: readonly ExampleAnswer<CodeKey>[]
}

export interface ExampleAnswer<CodeKey extends string = string> {
  question: string
  answer: string
  /** Without them, the answer was read and not marked. */
  codes?: readonly CodeKey[]
  memo?: string
  /** Among the saved quotations. */
  bank?: boolean
  uncertain?: boolean
  /** What a content analysis takes from it. */
  summary?: string
}

interface ExampleCode {
  name: string
  short_definition: string
  inclusion_criteria?: string
  exclusion_criteria?: string
}

export interface ExampleNote {
  title: string
  text: string
}

interface ReflexiveStudy {
  method: 'reflexive_ta'
  introduction: string
  themes: readonly ExampleTheme[]
}

export interface ExampleTheme
  extends Pick<ReflexiveTheme, 'name' | 'concept' | 'memo' | 'writing' | 'status'> {
  codes: readonly string[]
  evidence: readonly Passage[]
}

interface FrameworkStudy {
  method: 'framework'
  categories: Readonly<Record<string, ExampleFrameworkCategory>>
  /** The chart: each person's row, by category. */
  chart: Readonly<Partial<Record<Person, Readonly<Record<string, ExampleCell>>>>>
  findings: string
}

export interface ExampleFrameworkCategory {
  name: string
  definition: string
  comparison: string
  code: string
}

export interface ExampleCell {
  summary: string
  evidence: readonly Passage[]
  /** Left for the reader to review. */
  open?: boolean
}

interface AnalyticStudy {
  method: AnalyticMethod
  orientation: { approach: string; unit: string; context: string }
  categories?: Readonly<Record<string, ExampleCategory>>
  comparisons?: readonly ExampleComparison[]
  relations?: readonly { from: string; to: string; label: string; memo: string }[]
  /** How the categories stand on their map: an upper and a lower row. */
  map?: readonly [upper: readonly string[], lower: readonly string[]]
  accounts?: Readonly<Partial<Record<Person, ExampleAccount>>>
  accountComparison?: ExampleQuestioned & { between: readonly [Person, Person] }
  sampling?: string
  findings: string
}

export interface ExampleCategory {
  name: string
  definition: string
  inclusion?: string
  exclusion?: string
  properties?: string
  dimensions?: string
  memo: string
  writing: string
  codes: readonly string[]
  evidence: readonly Passage[]
}

interface ExampleQuestioned {
  title: string
  memo: string
  question: string
}

/** Of two answers that belong to one category, or of two categories. */
export type ExampleComparison = ExampleQuestioned &
  (
    | { between: readonly [Passage, Passage]; category: string }
    | { categories: readonly [string, string] }
  )

export interface ExampleAccount {
  name: string
  context: string
  voice: string
  interpretation: string
  episodes: readonly {
    name: string
    when: string
    interpretation: string
    evidence: readonly Passage[]
  }[]
}
