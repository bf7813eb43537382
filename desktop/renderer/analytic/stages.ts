import type { AnalyticMethod } from '../../shared/analytic/analyticState'

export type Phase = 'read' | 'organise' | 'explore' | 'memos' | 'write'
export type Stage = Phase | 'home' | 'orientation'

/** In the order of the work. */
export const PHASES: Record<AnalyticMethod, readonly { id: Phase; label: string }[]> = {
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
}

export const isPhase = (method: AnalyticMethod, stage: unknown): stage is Phase =>
  PHASES[method].some(({ id }) => id === stage)

export const isStage = (method: AnalyticMethod, stage: unknown): stage is Stage =>
  stage === 'home' || stage === 'orientation' || isPhase(method, stage)
