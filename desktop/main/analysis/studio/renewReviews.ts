import {
  ANALYTIC_FILE,
  type AnalysisFileName,
  FRAMEWORK_FILE,
} from '../../../shared/study/analysisFileNames'
import type { MethodType } from '../../../shared/study/methodTypes'
import type { ProjectMeta } from '../../../shared/study/projectRecords'
import { logFailure } from '../../store/logFailure'
import { readProjectFile } from '../../store/projectFiles'
import { openAnalytic } from '../analytic/analyticWorkspace'
import { openFramework } from '../framework/frameworkWorkspace'

interface Reviewed {
  file: AnalysisFileName
  open: (projectId: string) => Promise<unknown>
}

const REVIEWED: Partial<Record<MethodType, Reviewed>> = {
  content_analysis: { file: ANALYTIC_FILE, open: openAnalytic },
  framework: { file: FRAMEWORK_FILE, open: openFramework },
}

/** Fingerprints of an earlier version, which took in who speaks. */
const OLDER = /"(?:signature|reviewedSource)": "(?!v3:)/

const seen = new Set<string>()

/**
 * Once for each study, when it is opened: what was reviewed in an earlier version would count as changed as soon as
 * somebody is named. Opening the analysis renews it, and nobody waits for that.
 */
export function renewReviews({ id, method_type }: Pick<ProjectMeta, 'id' | 'method_type'>): void {
  const reviewed = REVIEWED[method_type]
  if (!reviewed || seen.has(id)) return
  seen.add(id)
  if (!OLDER.test(readProjectFile(id, reviewed.file) ?? '')) return
  reviewed
    .open(id)
    .catch((error) => logFailure('What was reviewed keeps its earlier fingerprints', error))
}
