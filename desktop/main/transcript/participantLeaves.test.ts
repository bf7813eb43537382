import { expect, test } from 'vitest'
import { makeStudy } from '../../../tools/study/makeStudy'
import { hasAnalyticWorkspace } from '../../shared/analytic/hasAnalyticWorkspace'
import type { FamiliarisationJournal } from '../../shared/studio/methodWorkspace'
import type { MethodType } from '../../shared/study/methodTypes'
import { filesWith } from '../../testing/filesWith'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { openAnalytic, saveAnalytic } from '../analysis/analytic/analyticWorkspace'
import { exportAnalyticText } from '../analysis/analytic/exportAnalyticText'
import { listAnnotations } from '../analysis/coding/annotations'
import { annotationsRequests } from '../analysis/coding/annotationsRequests'
import { exportFrameworkText } from '../analysis/framework/exportFrameworkText'
import { openFramework, saveFramework } from '../analysis/framework/frameworkWorkspace'
import { ipaRequests } from '../analysis/ipa/ipaRequests'
import { exportIpaSummary } from '../analysis/ipa/ipaSummary'
import { exportStatementsCsv } from '../analysis/ipa/statementsTable'
import { codebookRequests } from '../analysis/records/codebookRequests'
import { diaryRequests } from '../analysis/records/diaryRequests'
import { exportQuoteBankCsv } from '../analysis/records/exportSavedQuotations'
import { exportReflexiveText } from '../analysis/reflexive/exportReflexiveText'
import { readReflexive, saveReflexive } from '../analysis/reflexive/reflexiveWorkspace'
import { duplicateProject } from '../projects/duplicateProject'
import { historyRequests } from '../projects/historyRequests'
import type { RequestContext } from '../requests/handlers'
import { recordExport } from '../store/exports'
import { listHistory } from '../store/history'
import { listSpeakers } from '../store/speakers'
import { loadTranscript } from '../store/transcriptDocuments'
import { transcriptRequests } from './transcriptRequests'

temporaryDataFolder()

const page = {} as RequestContext
const NAME = 'Wilhelmina'
/** As she is called in her interview. */
const SPEAKER = 'Mina Okonkwo'

/** What the workspaces of all methods have. */
interface State {
  revision: string
  familiarisation?: Record<string, FamiliarisationJournal>
}

interface Studio {
  open(projectId: string): unknown
  save?(projectId: string, expected: string, draft: never, label: string): unknown
  export(projectId: string, format: 'md' | 'csv', options: null): Promise<unknown>
}

const ipa: Studio = {
  open: (projectId) => ipaRequests.list(page, projectId),
  export: (projectId, format) =>
    format === 'md' ? exportIpaSummary(projectId, null) : exportStatementsCsv(projectId, null),
}

function studioOf(method: MethodType): Studio {
  if (hasAnalyticWorkspace(method)) {
    return { open: openAnalytic, save: saveAnalytic, export: exportAnalyticText }
  }
  if (method === 'framework') {
    return { open: openFramework, save: saveFramework, export: exportFrameworkText }
  }
  if (method === 'reflexive_ta') {
    return { open: readReflexive, save: saveReflexive, export: exportReflexiveText }
  }
  return ipa
}

async function change(
  projectId: string,
  { open, save }: Studio,
  label: string,
  edit: (state: State) => State,
): Promise<void> {
  const state = (await open(projectId)) as State
  save?.(projectId, state.revision, edit(state) as never, label)
}

/** Takes an interview out of everything that a researcher can see, as long as it may not be deleted. */
async function takeOut(projectId: string, interview: string, studio: Studio): Promise<void> {
  const extracts = listAnnotations(projectId).filter((one) => one.transcript_id === interview)
  const own = new Set<unknown>([interview, ...extracts.map(({ id }) => id)])
  const isOwn = (value: unknown): boolean =>
    own.has(value) || (value as { transcriptIds?: unknown[] })?.transcriptIds?.every(isOwn) === true
  await change(projectId, studio, `Take ${NAME} out`, (state) =>
    JSON.parse(JSON.stringify(state), (key, value) => {
      if (own.has(key)) return undefined
      return Array.isArray(value) ? value.filter((item) => !isOwn(item)) : value
    }),
  )
  const { pets } = await ipaRequests.list(page, projectId)
  for (const { id, transcript_id } of pets) {
    if (transcript_id === interview) ipaRequests.removePet(page, projectId, id)
  }
  for (const { id } of extracts) annotationsRequests.remove(page, projectId, id)
  for (const { id, transcript_id } of await diaryRequests.list(page, projectId)) {
    if (transcript_id === interview) diaryRequests.remove(page, projectId, id)
  }
}

const METHODS: readonly MethodType[] = [
  'ipa',
  'framework',
  'reflexive_ta',
  'grounded_theory',
  'content_analysis',
  'narrative',
]
for (const method of METHODS) {
  test(`a participant leaves a study (${method}), and the others stay as they were`, async () => {
    const size = { interviews: 3, turns: 40, extracts: 24, steps: 6, method }
    const { projectId, interviewIds } = makeStudy(size)
    const [interview = '', ...others] = interviewIds
    const studio = studioOf(method)
    transcriptRequests.rename(page, interview, NAME)
    const [speaker = ''] = listSpeakers(interview).slice(-1)
    transcriptRequests.renameSpeakers(page, projectId, interview, { [speaker]: SPEAKER })
    // Written about her and deleted again, which leaves it to the undo steps.
    const about = `Mind:\n${SPEAKER} says it too, and ${NAME}.`
    const code = await codebookRequests.add(page, projectId, {
      name: 'Tea',
      short_definition: about,
    })
    codebookRequests.update(page, projectId, code.id, { short_definition: 'Any cup.' })
    const journals = { [others[0] ?? '']: { text: 'Read aloud.', observations: [] } }
    let untold: State | undefined
    await change(projectId, studio, 'Name her in every text', (state) => {
      untold = { ...state, familiarisation: journals }
      return JSON.parse(JSON.stringify(untold), (_field, value) =>
        typeof value === 'string' && value.includes(' ') ? `${value} ${about}` : value,
      )
    })
    await change(projectId, studio, 'Note on another', (state) => ({
      ...untold,
      revision: state.revision,
    }))
    const textOf = (id: string) => loadTranscript(projectId, id).segments.map(({ text }) => text)
    const kept = others.flatMap(textOf).join('\n')
    const beginnings = textOf(interview).flatMap((text) => text.match(/^.{50}/) ?? [])
    const words: string[] = beginnings.filter((text) => !kept.includes(text))
    expect(words.length).toBeGreaterThan(3)
    const theme = 'Her zygomorphic garden'
    ipaRequests.addPet(page, projectId, { name: theme, transcript_id: interview })
    words.push(theme)

    const file = { path: `${NAME} transcript.docx`, format: 'clean_docx', anonymised: false }
    recordExport(projectId, { ...file, transcriptId: interview })

    const remove = async () => transcriptRequests.remove(page, projectId, interview)
    await expect(remove()).rejects.toThrow('This interview is used by')
    await takeOut(projectId, interview, studio)
    await remove()
    await duplicateProject(projectId)
    expect(filesWith([...words, NAME, SPEAKER, interview])).toEqual([])
    const labels = listHistory(projectId).entries.map(({ label }) => label)
    expect(labels.includes('Note on another')).toBe(studio.save !== undefined)

    const workOn = async () => {
      await studio.open(projectId)
      for (const format of ['md', 'csv'] as const) await studio.export(projectId, format, null)
      await exportQuoteBankCsv(projectId, null, null)
    }
    await workOn()
    while (await historyRequests.undo(page, projectId)) await workOn()
    while (await historyRequests.redo(page, projectId)) await workOn()
    expect(filesWith([...words, NAME, SPEAKER, interview])).toEqual([])
  })
}
