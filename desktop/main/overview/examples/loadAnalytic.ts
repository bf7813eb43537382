/*
 * Turns an example study into a saved analytic workspace. The study refers to things by readable
 * keys and the state needs ids, so ids are drawn first and then used both for the records and for
 * whatever points at them. loadAnalytic builds either narrative accounts or categories with all
 * that hangs on them, saves the result in one go and then marks the units as reviewed. Each write
 * returns a state whose revision the next write has to pass on.
 */
import { randomUUID } from 'node:crypto'
import { newAnalyticCategory } from '../../../shared/analytic/analyticCategories'
import type {
  AnalyticMethod,
  AnalyticState,
  ComparisonKind,
} from '../../../shared/analytic/analyticState'
import type { StudioMapLayout } from '../../../shared/studio/methodWorkspace'
import {
  readAnalytic,
  reviewContentUnit,
  saveAnalytic,
} from '../../analysis/analytic/analyticWorkspace'
import type { ExampleStudy } from './ExampleStudy'
import { type ExampleMaterial, lookUp } from './exampleMaterial'
import { LABEL } from './examplePack'

type AnalyticStudy = Extract<ExampleStudy, { method: AnalyticMethod }>

export function loadAnalytic(
  projectId: string,
  study: AnalyticStudy,
  material: ExampleMaterial,
): void {
  const empty = readAnalytic(projectId)
  const { orientation, sampling = '', findings } = study
  // Fields that the study doesn't supply keep the values that were read. The parts are spread
  // after this draft, so they win.
  const draft = { ...empty, orientation, sampling, findings }
  const parts =
    study.method === 'narrative' ? accountsOf(study, material) : categoriesOf(study, material)
  let state = saveAnalytic(projectId, empty.revision, { ...draft, ...parts }, LABEL)
  // One at a time, as a reviewer does: each mark keeps what was reviewed.
  for (const [id, unit] of Object.entries(state.units)) {
    // The unit comes from the list taken before the loop, the other units from the latest state,
    // so marks already made are carried along. Spreading the first state here would undo them at
    // each step.
    const units = { ...state.units, [id]: { ...unit, reviewed: true } }
    state = reviewContentUnit(projectId, state.revision, { ...state, units }, id)
  }
}

const newIds = (keys: readonly string[]) =>
  new Map(keys.map((key) => [key, randomUUID() as string]))

function categoriesOf(
  study: AnalyticStudy,
  material: ExampleMaterial,
): Pick<AnalyticState, 'categories' | 'comparisons' | 'relations' | 'units' | 'layout'> {
  const { categories = {}, comparisons = [], relations = [] } = study
  const { code, passage } = material
  const category = lookUp('category', newIds(Object.keys(categories)))
  // The study's own fields overwrite the defaults of a new category. Codes and evidence are taken
  // out beforehand, so that no keys end up in the state beside the ids.
  return {
    categories: Object.entries(categories).map(([key, { codes, evidence, ...fields }]) => ({
      ...newAnalyticCategory(category(key), fields.name),
      ...fields,
      codeIds: codes.map(code),
      evidenceIds: evidence.map(passage),
    })),
    comparisons: comparisons.map((comparison) => {
      const { title, memo, question } = comparison
      // Which property is present tells the two kinds apart: either two categories are compared,
      // or two passages within one category that has to be looked up as well.
      const compared =
        'categories' in comparison
          ? { ...sides('category', comparison.categories, category), categoryId: '' }
          : {
              ...sides('incident', comparison.between, passage),
              categoryId: category(comparison.category),
            }
      return { id: randomUUID(), ...compared, title, memo, question }
    }),
    relations: relations.map(({ from, to, label, memo }) => ({
      id: randomUUID(),
      fromId: category(from),
      toId: category(to),
      label,
      memo,
    })),
    units: study.method === 'content_analysis' ? unitsOf(study, category, passage) : {},
    ...(study.map && { layout: layoutOf(study, category, code) }),
  }
}

/** Room for what relates the categories is between them; their codes stand above the upper row and below the lower one. */
function layoutOf(
  { map = [[], []], categories = {} }: AnalyticStudy,
  category: (key: string) => string,
  code: (key: string) => string,
): StudioMapLayout {
  const places = map.flatMap((row, at) =>
    row.flatMap((key, column) => {
      // Columns are centred on zero: a row of three stands at -400, 0 and 400, a row of two at
      // -200 and 200. The first row goes above the middle, whatever follows it below.
      const [x, side] = [400 * (column - (row.length - 1) / 2), at === 0 ? -1 : 1]
      const codes = categories[key]?.codes ?? []
      return [
        [category(key), { x, y: 130 * side }] as const,
        ...codes.map((codeKey, index) => {
          // Two codes stand 85 to either side of their category, three at -170, 0 and 170 from it.
          const beside = 170 * (index - (codes.length - 1) / 2)
          return [`code:${code(codeKey)}`, { x: x + beside, y: 335 * side }] as const
        }),
      ]
    }),
  )
  // A code listed under two categories gets one place, the later one, because the last entry for a
  // key wins.
  return { spacing: 40, positions: Object.fromEntries(places) }
}

const sides = (
  kind: ComparisonKind,
  [left, right]: readonly [string, string],
  idOf: (key: string) => string,
) => ({ leftKind: kind, leftId: idOf(left), rightKind: kind, rightId: idOf(right) })

/** An answer goes where its codes go; one without any is outside the scope. */
function unitsOf(
  { interviews, categories = {} }: AnalyticStudy,
  category: (key: string) => string,
  passage: (key: string) => string,
): AnalyticState['units'] {
  const units = interviews.flatMap(({ person, answers }) =>
    answers.map(({ codes = [], summary = '' }, index) => {
      // One shared code is enough, so an answer can land in several categories. They come in the
      // order of the study's categories, not in that of the answer's codes.
      const placed = Object.keys(categories).filter((key) =>
        categories[key]?.codes.some((code) => codes.includes(code)),
      )
      const decision = { summary, excluded: placed.length === 0, reviewed: false }
      return [passage(`${person}-${index + 1}`), { ...decision, categoryIds: placed.map(category) }]
    }),
  )
  return Object.fromEntries(units)
}

function accountsOf(
  { accounts = {}, accountComparison }: AnalyticStudy,
  { interview, passage }: ExampleMaterial,
): Pick<AnalyticState, 'accounts' | 'narrativeComparisons'> {
  // The keys of the accounts have to be names of interviewed persons, since the same key finds the
  // transcript. Ids are drawn before the accounts are built, so that the comparison can point at
  // them.
  const account = lookUp('narrative account', newIds(Object.keys(accounts)))
  const compared = accountComparison ? [accountComparison] : []
  return {
    accounts: Object.entries(accounts).map(([person, { episodes, ...fields }]) => ({
      ...fields,
      id: account(person),
      transcriptIds: [interview(person)],
      episodes: episodes.map(({ evidence, ...episode }) => ({
        ...episode,
        id: randomUUID(),
        evidenceIds: evidence.map(passage),
      })),
    })),
    narrativeComparisons: compared.map(({ between: [left, right], ...written }) => ({
      ...written,
      id: randomUUID(),
      leftAccountId: account(left),
      rightAccountId: account(right),
    })),
  }
}
