/*
 * Builds the analysis file for the workspace that a method uses, out of interviews, codes and
 * extracts that exist already. `makeWorkspace` looks up the builder, and most builders start from
 * `categoriesOf`, which turns each topic into a category with its codes and some evidence. Records
 * refer to each other by id. Since `categoriesOf` draws new ids each time, a builder calls it once
 * and uses that result throughout.
 */
import type {
  AnalyticCategory,
  AnalyticMethod,
  AnalyticState,
} from '../../desktop/shared/analytic/analyticState'
import type { Annotation } from '../../desktop/shared/coding/annotations'
import type { Code } from '../../desktop/shared/coding/codes'
import type { FrameworkState } from '../../desktop/shared/framework/frameworkState'
import type { ReflexiveState } from '../../desktop/shared/reflexive/reflexiveState'
import { type WorkspaceName, workspaceOf } from '../../desktop/shared/studio/workspaceOf'
import {
  ANALYTIC_FILE,
  FRAMEWORK_FILE,
  REFLEXIVE_FILE,
} from '../../desktop/shared/study/analysisFileNames'
import type { MethodType } from '../../desktop/shared/study/methodTypes'
import { makeAnalyticState } from '../../desktop/testing/makeAnalyticState'
import { makeFrameworkCategory, makeFrameworkState } from '../../desktop/testing/makeFrameworkState'
import { makeReflexiveState, makeReflexiveTheme } from '../../desktop/testing/makeReflexiveState'
import type { Chance } from './chance'
import { TOPICS, type Topic } from './topics'

/** What the analysis is made from. In a workspace, every topic becomes a category or theme. */
export interface Material {
  chance: Chance
  interviewIds: readonly string[]
  codes: ReadonlyMap<Topic, readonly Code[]>
  /**
   * From `makeStudy` these are only the extracts that have a code.
   */
  extracts: readonly Annotation[]
}

/** The workspace of the study's method, under the name of its file; some methods have none. */
export function makeWorkspace(method: MethodType, material: Material): Record<string, object> {
  const workspace = workspaceOf(method)
  return workspace ? WORKSPACES[workspace](material, method) : {}
}

/**
 * Has a key for each workspace name, so a new workspace doesn't compile until it has a builder
 * here.
 */
const WORKSPACES: Record<
  WorkspaceName,
  (material: Material, method: MethodType) => Record<string, object>
> = {
  framework: (material) => ({ [FRAMEWORK_FILE]: frameworkState(material) }),
  reflexive: (material) => ({ [REFLEXIVE_FILE]: reflexiveState(material) }),
  // Several methods share this workspace, so its builder also needs the method. The cast relies on
  // `workspaceOf` answering `analytic` for those methods alone.
  analytic: (material, method) => ({
    [ANALYTIC_FILE]: analyticState(method as AnalyticMethod, material),
  }),
}

const ACCOUNT =
  'People do not tell the change as a decision. They tell a day, a room and what was on the table.'

/**
 * An extract belongs to a topic through the wording of its theme, so the two texts have to be
 * exactly the same.
 */
const on = (extracts: readonly Annotation[], topic: Topic) =>
  extracts.filter((extract) => extract.theme === topic.theme)

const ids = (records: readonly { id: string }[]) => records.map(({ id }) => id)

/**
 * Evidence is limited to the first six extracts on the topic. A topic without codes gets an empty
 * list, and one without extracts is still a category.
 */
function categoriesOf({ chance, codes, extracts }: Material) {
  return TOPICS.map((topic) => ({
    topic,
    id: chance.uuid(),
    name: topic.theme,
    definition: topic.description,
    codeIds: ids(codes.get(topic) ?? []),
    evidenceIds: ids(on(extracts, topic).slice(0, 6)),
  }))
}

/**
 * The cells form a table, by interview and then by category. They draw on all of an interview's
 * extracts on a topic, not just on the six that `categoriesOf` picks as evidence.
 */
function frameworkState(material: Material): FrameworkState {
  const categories = categoriesOf(material)
  const cellsOf = (interviewId: string) => {
    const own = material.extracts.filter((extract) => extract.transcript_id === interviewId)
    return Object.fromEntries(
      categories.flatMap(({ id, topic }) => {
        const evidenceIds = ids(on(own, topic))
        const summary = `Speaks of it ${evidenceIds.length > 1 ? 'more than once' : 'in passing'}.`
        // An empty array disappears in `flatMap`, so a topic that the interview doesn't touch has
        // no cell. One extract gives a cell that says `in passing`, and two or more give `more
        // than once`.
        return evidenceIds.length > 0 ? [[id, { summary, evidenceIds }]] : []
      }),
    )
  }
  return makeFrameworkState({
    revision: material.chance.uuid(),
    categories: categories.map(({ id, name, definition, codeIds }) =>
      makeFrameworkCategory({ id, name, definition, codeIds }),
    ),
    cells: Object.fromEntries(material.interviewIds.map((id) => [id, cellsOf(id)])),
    findings: ACCOUNT,
  })
}

/**
 * Only the first four themes are written up, included and given evidence. The rest leave those
 * fields to the defaults of `makeReflexiveTheme`, so a study has themes at different stages.
 */
const reflexiveState = (material: Material): ReflexiveState =>
  makeReflexiveState({
    revision: material.chance.uuid(),
    introduction: ACCOUNT,
    themes: categoriesOf(material).map(({ id, name, definition, codeIds, evidenceIds }, index) =>
      makeReflexiveTheme({
        id,
        name,
        concept: definition,
        codeIds,
        ...(index < 4 && { writing: ACCOUNT, status: 'included', evidenceIds }),
      }),
    ),
  })

/**
 * What a method doesn't fill in its part is left to `makeAnalyticState`.
 */
const analyticState = (method: AnalyticMethod, material: Material): AnalyticState =>
  makeAnalyticState({
    revision: material.chance.uuid(),
    method,
    orientation: { approach: '', unit: 'A passage with one meaning', context: '' },
    findings: ACCOUNT,
    ...ANALYTIC_PARTS[method](material),
  })

/** Each method fills other parts of the shared workspace, and the rest has to stay empty. */
const ANALYTIC_PARTS: Record<AnalyticMethod, (material: Material) => Partial<AnalyticState>> = {
  grounded_theory(material) {
    const categories = analyticCategories(material)
    // Links the categories in a chain. As the list is shifted by one, `categories[index]` is the
    // category before the current one: three categories give two relations, from the first to the
    // second and from the second to the third.
    const relations = categories.slice(1).map(({ id }, index) => ({
      id: material.chance.uuid(),
      fromId: categories[index]?.id ?? '',
      toId: id,
      label: 'comes before',
      memo: '',
    }))
    return { categories, relations }
  },
  content_analysis(material) {
    const categories = analyticCategories(material)
    const decided = { summary: '', excluded: false, reviewed: false }
    // Each extract becomes a unit under its own id, none of them reviewed or excluded yet.
    const units = material.extracts.map(({ id, theme }) => {
      // The names of the categories are the themes of the topics, so this finds the category of
      // the extract's topic. A theme that no topic has leaves the list empty.
      const categoryIds = ids(categories.filter(({ name }) => name === theme))
      return [id, { ...decided, categoryIds }]
    })
    return { categories, units: Object.fromEntries(units) }
  },
  // Needs no categories: each interview is one account, and its first five extracts at most become
  // the episodes, with one extract as evidence for each. An interview without extracts keeps an
  // account without episodes.
  narrative: ({ chance, interviewIds, extracts }) => ({
    accounts: interviewIds.map((interviewId, index) => ({
      id: chance.uuid(),
      name: `Account ${index + 1}`,
      context: '',
      voice: 'Told to a stranger, and a little to the family.',
      interpretation: '',
      transcriptIds: [interviewId],
      episodes: extracts
        .filter((extract) => extract.transcript_id === interviewId)
        .slice(0, 5)
        .map(({ id, theme }) => ({
          id: chance.uuid(),
          name: theme,
          when: '',
          interpretation: '',
          evidenceIds: [id],
        })),
    })),
  }),
}

/**
 * Takes out `topic`, which only helps the builders in this module and isn't stored, and gives
 * every category the same rules for what belongs in it.
 */
const analyticCategories = (material: Material): AnalyticCategory[] =>
  categoriesOf(material).map(({ topic, ...category }) => ({
    ...category,
    inclusion: 'Told about oneself, in any tense.',
    exclusion: 'Told about somebody else.',
    properties: '',
    dimensions: '',
    memo: '',
    writing: '',
  }))
