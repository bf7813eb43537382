/*
 * Puts an example study into a project's workspace, choosing the way by the study's method:
 * reflexive and framework studies are built here, the remaining ones go to loadAnalytic.
 * workspaceIsEmpty tells whether a load would replace existing work; loadWorkspace doesn't check
 * this itself, so its caller has to. Both builders read the current state, exchange the study's
 * keys for ids and save against the revision that they read.
 */
import { randomUUID } from 'node:crypto'
import { readAnalytic } from '../../analysis/analytic/analyticWorkspace'
import { readFramework, saveFramework } from '../../analysis/framework/frameworkWorkspace'
import { readReflexive, saveReflexive } from '../../analysis/reflexive/reflexiveWorkspace'
import type { ExampleStudy } from './ExampleStudy'
import { type ExampleMaterial, lookUp } from './exampleMaterial'
import { LABEL } from './examplePack'
import { loadAnalytic } from './loadAnalytic'

type Of<Method> = Extract<ExampleStudy, { method: Method }>

export function workspaceIsEmpty(projectId: string, { method }: ExampleStudy): boolean {
  // Here the themes alone decide. The other workspaces are judged by their revision instead.
  if (method === 'reflexive_ta') return readReflexive(projectId).themes.length === 0
  const { revision } = method === 'framework' ? readFramework(projectId) : readAnalytic(projectId)
  return revision === 'empty'
}

/** Fills a workspace in which nothing has been done. */
export function loadWorkspace(
  projectId: string,
  study: ExampleStudy,
  material: ExampleMaterial,
): void {
  if (study.method === 'reflexive_ta') loadReflexive(projectId, study, material)
  else if (study.method === 'framework') loadFramework(projectId, study, material)
  else loadAnalytic(projectId, study, material)
}

function loadReflexive(
  projectId: string,
  { introduction, themes, codes }: Of<'reflexive_ta'>,
  { code, passage }: ExampleMaterial,
): void {
  const state = readReflexive(projectId)
  const placed = themes.map(({ codes: codeKeys, evidence, ...theme }) => ({
    ...theme,
    id: randomUUID(),
    codeIds: codeKeys.map(code),
    evidenceIds: evidence.map(passage),
  }))
  // Themes stand 300 apart in one row, so three of them come out centred, at -300, 0 and 300. In
  // the layout a theme goes by its bare id, a code by its id with a prefix.
  const positions = [
    ...placed.map(({ id }, index) => [id, { x: (index - 1) * 300, y: -80 }]),
    ...Object.keys(codes).map((key, index) => [`code:${code(key)}`, belowThemes(index)]),
  ]
  const layout = { spacing: 40, positions: Object.fromEntries(positions) }
  saveReflexive(
    projectId,
    state.revision,
    { ...state, introduction, themes: placed, layout },
    LABEL,
  )
}

/** Eight codes go once round. */
function belowThemes(index: number) {
  // Index 0 lies at x 360 and y 160, index 2 at x 0 and y 380, index 4 at x -360 and y 160. Index
  // 8 would land on index 0 again.
  const angle = (2 * Math.PI * index) / 8
  return { x: 360 * Math.cos(angle), y: 160 + 220 * Math.sin(angle) }
}

function loadFramework(
  projectId: string,
  { categories, chart, findings }: Of<'framework'>,
  { interview, code, passage }: ExampleMaterial,
): void {
  const state = readFramework(projectId)
  const ids = new Map(Object.keys(categories).map((key) => [key, randomUUID() as string]))
  const category = lookUp('framework category', ids)
  // Rows are keyed by interview and their cells by category, so both levels of the chart exchange
  // their keys. A cell marked open gets no reviewed field at all; the others get true.
  const rows = Object.entries(chart).map(([person, cells]) => [
    interview(person),
    Object.fromEntries(
      Object.entries(cells).map(([key, { summary, evidence, open }]) => [
        category(key),
        { summary, evidenceIds: evidence.map(passage), ...(!open && { reviewed: true }) },
      ]),
    ),
  ])
  const draft = {
    ...state,
    categories: Object.entries(categories).map(([key, { code: codeKey, ...fields }]) => ({
      ...fields,
      id: category(key),
      codeIds: [code(codeKey)],
    })),
    cells: Object.fromEntries(rows),
    findings,
  }
  saveFramework(projectId, state.revision, draft, LABEL)
}
