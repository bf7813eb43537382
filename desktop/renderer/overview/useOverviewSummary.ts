import { useEffect, useMemo, useState } from 'react'
import { frameworkCases, frameworkCellState } from '../../shared/framework/frameworkCases'
import { isStatement } from '../../shared/ipa/caseStatements'
import { countStatements, type StatementTurn } from '../../shared/ipa/countStatements'
import { type WorkspaceName, workspaceOf } from '../../shared/studio/workspaceOf'
import { methodShowsIpaTools } from '../../shared/study/methodTypes'
import type { ProjectDetail, TranscriptMeta } from '../../shared/study/projectRecords'
import { api } from '../frame/api'
import { flushProject } from '../frame/saving/unsavedWork'
import { readStatementTurns } from '../study/statementTurns'
import { useAnnotations, useCodes, useIpaThemes, useThemes } from '../study/useStored'
import type { LedgerCounts } from './ledger'

/** What the work on a study holds. A method leaves out what it doesn't have. */
export interface OverviewSummary extends Omit<LedgerCounts, 'reflections'> {
  /** By id, those that were put aside too. */
  themeNames?: ReadonlyMap<string, string>
}

/** None until it has been read. The page never waits for it: in a large study it takes seconds. */
export function useOverviewSummary(project: ProjectDetail): OverviewSummary | undefined {
  const hasWorkspace = workspaceOf(project.method_type) !== undefined
  const hasStatements = methodShowsIpaTools(project.method_type)
  const inWorkspace = useWorkspaceSummary(project, hasWorkspace)
  const inNotes = useNotesSummary(project, hasStatements)
  const inCodes = useCodingSummary(project, !hasWorkspace && !hasStatements)
  return inWorkspace ?? inNotes ?? inCodes
}

type ReadWorkspace = (project: ProjectDetail) => Promise<OverviewSummary>

const inUse = (records: readonly { archived?: boolean }[]): number =>
  records.filter(({ archived }) => !archived).length

const readAnalytic: ReadWorkspace = async ({ id }) => {
  const { categories, accounts } = await api.analytic.read(id)
  return { categories: inUse(categories), accounts: inUse(accounts) }
}

const readFramework: ReadWorkspace = async ({ id, transcripts }) => {
  const state = await api.framework.read(id)
  const isCharted = (caseId: string) =>
    Object.values(state.cells[caseId] ?? {}).some(
      (cell) => frameworkCellState(cell) !== 'Not charted',
    )
  const charted = frameworkCases(state, transcripts).filter((row) => isCharted(row.id))
  return { categories: inUse(state.categories), chartedCases: charted.length }
}

const readReflexive: ReadWorkspace = async ({ id }) => {
  const { themes } = await api.reflexive.read(id)
  return {
    themes: inUse(themes),
    themeNames: new Map(themes.map((theme) => [theme.id, theme.name])),
  }
}

const READERS: Record<WorkspaceName, ReadWorkspace> = {
  analytic: readAnalytic,
  framework: readFramework,
  reflexive: readReflexive,
}

/** For the methods that keep their analysis in a workspace of their own. */
function useWorkspaceSummary(project: ProjectDetail, isWanted: boolean) {
  const { id, method_type, transcripts } = project
  const codes = useCodes(isWanted ? id : undefined).value
  const [summary, setSummary] = useState<OverviewSummary>()

  // biome-ignore lint/correctness/useExhaustiveDependencies: what else is known of the study has no part in it.
  useEffect(() => {
    let isHere = true
    const workspace = workspaceOf(method_type)
    // The last words of the studio may still be on their way. What can't be written stays with the studio.
    void flushProject(id)
      .catch(() => undefined)
      .then(() => workspace && READERS[workspace](project))
      .then(
        (read) => isHere && setSummary(read),
        () => undefined,
      )
    return () => {
      isHere = false
    }
  }, [id, method_type, transcripts])

  return useMemo(
    () => (summary && codes ? { ...summary, codes: codes.length } : undefined),
    [summary, codes],
  )
}

const NO_INTERVIEWS: readonly TranscriptMeta[] = []

/** For general coding, which has no statements. */
function useCodingSummary({ id }: ProjectDetail, isWanted: boolean) {
  const codes = useCodes(isWanted ? id : undefined).value
  const themes = useThemes(isWanted ? id : undefined).value
  return useMemo(
    (): OverviewSummary | undefined =>
      codes && themes && { codes: codes.length, themes: themes.length },
    [codes, themes],
  )
}

/** For the methods whose analysis stands in the extracts and in the turns. */
function useNotesSummary({ id, transcripts }: ProjectDetail, isWanted: boolean) {
  const annotations = useAnnotations(isWanted ? id : undefined).value
  const themes = useIpaThemes(isWanted ? id : undefined).value
  const turns = useStatementTurns(isWanted ? transcripts : NO_INTERVIEWS)

  return useMemo((): OverviewSummary | undefined => {
    if (!annotations || !themes) return
    const statements = turns
      ? [...turns].reduce(
          (sum, [interviewId, segments]) =>
            sum + countStatements(annotations, interviewId, { segments }),
          0,
        )
      : annotations.filter(isStatement).length
    // There may be some that stand in the turns alone.
    if (!turns && !statements) return
    return { statements, personalThemes: themes.pets.length, groupThemes: themes.gets.length }
  }, [annotations, themes, turns])
}

/** Few enough that whatever is asked for meanwhile is answered soon. */
const AT_A_TIME = 4

/** By interview, those that could be read; none before all are through. */
function useStatementTurns(interviews: readonly TranscriptMeta[]) {
  const [turns, setTurns] = useState<ReadonlyMap<string, StatementTurn[]>>()
  useEffect(() => {
    let isHere = true
    const waiting = [...interviews]
    const read = new Map<string, StatementTurn[]>()

    async function readOneByOne() {
      for (let next = waiting.shift(); next && isHere; next = waiting.shift()) {
        const found = await readStatementTurns(next).catch(() => undefined)
        if (found) read.set(next.id, found)
      }
    }

    void Promise.all(Array.from({ length: AT_A_TIME }, readOneByOne)).then(
      () => isHere && setTurns(read),
    )
    return () => {
      isHere = false
    }
  }, [interviews])
  return turns
}
