import { inProject } from '../main/store/analysisFolder'
import { ANALYTIC_FILE, FRAMEWORK_FILE, REFLEXIVE_FILE } from '../shared/study/analysisFileNames'

/** Where the workspaces lie, for tests that look at their files or damage them. */
export const analyticPath = inProject(ANALYTIC_FILE)
export const frameworkPath = inProject(FRAMEWORK_FILE)
export const reflexivePath = inProject(REFLEXIVE_FILE)
