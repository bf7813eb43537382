import type { MethodType } from '../study/methodTypes'

/**
 * The workspace that each method keeps its analysis in, under the name of its requests. Without one, the analysis
 * stands in extracts, codes and personal themes. What every workspace needs elsewhere, from its studio to its part
 * of a made-up study, is a `Record<WorkspaceName, …>`: a new one doesn't compile until it has them all.
 */
const METHOD_WORKSPACES = {
  general: undefined,
  ipa: undefined,
  reflexive_ta: 'reflexive',
  framework: 'framework',
  grounded_theory: 'analytic',
  narrative: 'analytic',
  content_analysis: 'analytic',
  custom: undefined,
  other: undefined,
} as const satisfies Record<MethodType, string | undefined>

type MethodWorkspaces = typeof METHOD_WORKSPACES

export type WorkspaceName = NonNullable<MethodWorkspaces[MethodType]>

/** The methods that share a workspace. */
export type MethodsWith<Name extends WorkspaceName> = {
  [Method in MethodType]: MethodWorkspaces[Method] extends Name ? Method : never
}[MethodType]

export const workspaceOf = (method: MethodType): WorkspaceName | undefined =>
  METHOD_WORKSPACES[method]
