import type { AnalyticMethod } from '../../shared/analytic/analyticState'

/** In the order of the work. */
export const PHASES = {
  grounded_theory: [
    { id: 'read', label: 'Read and code' },
    { id: 'organise', label: 'Develop categories' },
    { id: 'explore', label: 'Compare' },
    { id: 'memos', label: 'Memos' },
    { id: 'write', label: 'Write and export' },
  ],
  narrative: [
    { id: 'read', label: 'Read the account' },
    { id: 'organise', label: 'Accounts and episodes' },
    { id: 'explore', label: 'Interpret accounts' },
    { id: 'write', label: 'Write and export' },
  ],
  content_analysis: [
    { id: 'read', label: 'Read and code' },
    { id: 'organise', label: 'Develop categories' },
    { id: 'explore', label: 'Review units' },
    { id: 'write', label: 'Write and export' },
  ],
} as const satisfies Record<AnalyticMethod, readonly { id: string; label: string }[]>

export type PhaseOf<Method extends AnalyticMethod> = (typeof PHASES)[Method][number]['id']
export type Phase = PhaseOf<AnalyticMethod>
export type Stage = Phase | 'home' | 'orientation'

export const isPhase = (method: AnalyticMethod, stage: unknown): stage is Phase =>
  PHASES[method].some(({ id }) => id === stage)

export const isStage = (method: AnalyticMethod, stage: unknown): stage is Stage =>
  stage === 'home' || stage === 'orientation' || isPhase(method, stage)
