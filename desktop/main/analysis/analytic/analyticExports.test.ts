import { readFileSync } from 'node:fs'
import { basename } from 'node:path'
import { expect, test } from 'vitest'
import type { OutputPathReply } from '../../../bridge/replies'
import type { AnalyticMethod, AnalyticState } from '../../../shared/analytic/analyticState'
import { newGroundedFinding, newNarrativeFinding } from '../../../shared/analytic/findingsSections'
import type { AnalyticExportOptions, MethodExportFormat } from '../../../shared/export/exportStyle'
import { addInterview } from '../../../testing/addInterview'
import {
  makeAccount,
  makeAccountComparison,
  makeAnalyticCategory,
  makeEpisode,
  makeGroundedComparison,
} from '../../../testing/makeAnalyticState'
import { makeAnnotation } from '../../../testing/makeAnnotation'
import { makeDocument } from '../../../testing/makeTurn'
import { temporaryDataFolder } from '../../../testing/temporaryDataFolder'
import type { RequestContext } from '../../requests/handlers'
import { auditTrailPath } from '../../store/analysisFolder'
import { setTranscriptPseudonymised } from '../../store/interviews'
import { createProject } from '../../store/projects'
import { addPseudonym } from '../../store/pseudonyms'
import { type ChangingStudy, withoutUndo } from '../../store/writeRecords'
import { writeAnnotations } from '../coding/annotations'
import { addCode } from '../coding/codes'
import { analyticRequests as requests } from './analyticRequests'
import { readAnalytic, reviewContentUnit, saveAnalytic } from './analyticWorkspace'

temporaryDataFolder()

let project: ChangingStudy
function study(method_type: AnalyticMethod): void {
  project = withoutUndo(createProject({ title: 'Tides with Zoe', method_type }).id)
  addPseudonym(project, { real_value: 'Zoe', pseudonym: 'Zoe Hill' })
  for (const interview of ['Ann', 'Ben']) {
    addInterview(project, interview, makeDocument({ text: '- low tide\nZoe waited.' }))
    setTranscriptPseudonymised(interview, true)
  }
  const passage = { transcript_id: 'Ann', segment_id: 'turn-1' }
  writeAnnotations(project, [
    makeAnnotation({ ...passage, id: 'wait', quote: '- low tide\nZoe waited' }),
    makeAnnotation({ ...passage, id: 'low', quote: 'low', note_kind: 'voice', note_text: 'Slow.' }),
  ])
}
const save = (fields: Partial<AnalyticState>) => {
  const state = readAnalytic(project)
  return saveAnalytic(project, state.revision, { ...state, ...fields }, 'Edit')
}
const write = async (format: MethodExportFormat, options?: AnalyticExportOptions) => {
  const reply = requests.export({} as RequestContext, project, format, options)
  const { output_path } = (await reply) as OutputPathReply
  return { name: basename(output_path), text: readFileSync(output_path, 'utf8') }
}

test('a grounded theory is exported with its comparisons and its map', async () => {
  study('grounded_theory')
  const time = makeAnalyticCategory('Time', { properties: 'Slow.' })
  const { categories } = save({
    orientation: { approach: 'Constructivist.', unit: ' ', context: '' },
    findings: 'Waiting is work.',
    categories: [
      makeAnalyticCategory('Waiting', {
        definition: 'For Zoe.',
        evidenceIds: ['low'],
        priorCategoryIds: ['Time'],
      }),
      time,
    ],
    comparisons: [
      makeGroundedComparison({
        leftId: 'wait',
        rightId: 'Time',
        rightKind: 'category',
        memo: 'Both last.',
        title: ' ',
        transcriptIds: ['Ann'],
      }),
    ],
    relations: [{ id: 'b', fromId: 'Waiting', toId: 'Time', label: 'takes', memo: '' }],
    findingsSections: [
      {
        ...newGroundedFinding('c'),
        text: 'One.\n\nTwo of Zoe.',
        evidenceIds: ['wait', 'low'],
        quotationPositions: { wait: 0, low: 5 },
        relationIds: ['b'],
        comparisonIds: ['comparison'],
      },
    ],
    sampling: 'Ask Ben.',
  })
  save({ categories: categories.with(1, { ...time, archived: true }) })
  const { name, text } = await write('md', { anonymised: true })
  expect(name).toMatch(/^Analysis findings, pseudonymised .*\.md$/)
  expect(text).toMatchInlineSnapshot(`
    "# Tides with Zoe Hill

    Grounded theory

    ## Approach

    **Methodological approach**
    Constructivist.

    ## Interpretative account

    **Analysis**
    Waiting is work.

    ## Findings section

    > “- low tide
    > Zoe Hill waited”

    Participant · Interview 01 · passage 1

    One.

    Two of Zoe Hill.

    > “low”

    Participant · Interview 01 · passage 1

    **Relationships**
    Waiting takes Time

    **Comparisons**
    Incident and category comparison

    ## Waiting

    **Definition**
    For Zoe Hill.

    > “low”

    Participant · Interview 01 · passage 1

    ## Earlier category: Time

    **Revised into**
    Waiting

    **Properties**
    Slow.

    ## Incident and category comparison

    **Comparison type**
    Incident and category comparison

    **Interviews**
    Interview 01

    **Comparison memo**
    Both last.

    ## Incident and category comparison / First incident

    > “- low tide
    > Zoe Hill waited”

    Participant · Interview 01 · passage 1

    ## Incident and category comparison / Second category

    **Category**
    Time

    **Status**
    Archived category

    **Properties**
    Slow.

    ## Category map

    **Relationship**
    Waiting — takes → Time

    ## Proposed relationship

    **From**
    Waiting

    **Relationship**
    takes

    **To**
    Time

    ## Theoretical sampling memo

    **Questions and decisions**
    Ask Ben.
    "
  `)
})

test('a narrative analysis is exported account by account', async () => {
  study('narrative')
  const voice = 'To a friend.'
  const episode = makeEpisode({ name: 'Start', when: '1990', evidenceIds: ['wait'] })
  const accounts = [
    makeAccount('Ann', { voice, episodes: [episode], priorAccountIds: ['Draft'] }),
    makeAccount('Ben', { voice, transcriptIds: ['Ben'] }),
    makeAccount('Draft', { voice, archived: true }),
  ]
  const compared = makeAccountComparison({
    leftAccountId: 'Ann',
    rightAccountId: 'Ben',
    memo: 'Alike.',
    episodeIds: ['episode'],
  })
  const finding = {
    ...newNarrativeFinding('f'),
    title: 'Ends',
    text: 'They end.',
    accountIds: ['Ann'],
    episodeIds: ['episode'],
    comparisonIds: ['comparison'],
  }
  save({ accounts, narrativeComparisons: [compared], findingsSections: [finding] })
  expect((await write('md')).text).toMatchInlineSnapshot(`
    "# Tides with Zoe

    Narrative analysis

    ## Approach

    ## Ends

    **Interpretation**
    They end.

    **Accounts**
    Ann

    **Episodes**
    Start in Ann

    **Comparisons**
    Ann / Ben

    ## Ann / Ben

    **First account**
    Ann

    **Second account**
    Ben

    **Episodes this comparison is about**
    Start in Ann

    **Comparison memo**
    Alike.

    **Source context**
    The complete current accounts and their source-linked episodes follow.

    ## Ann

    **Interviews**
    Ann

    **Voice and audience**
    To a friend.

    **Episode order**
    1. Start

    ## Ann / Voice and telling

    **Voice note**
    Slow.

    > “low”

    Participant · Ann · passage 1

    ## Ann / Start

    **Narrated time**
    1990

    > “- low tide
    > Zoe waited”

    Participant · Ann · passage 1

    ## Ben

    **Interviews**
    Ben

    **Voice and audience**
    To a friend.

    ## Earlier account: Draft

    **Revised into**
    Ann

    **Voice and audience**
    To a friend.
    "
  `)

  save({ accounts: accounts.map((one) => ({ ...one, archived: one.id !== 'Ann' })) })
  await expect(write('csv')).rejects.toMatchObject({
    message: expect.stringContaining('“Ann / Ben” is about the archived account “Ben”'),
    ways: [{ address: `studio?phase=explore&comparison=${compared.id}` }],
  })
  expect(readFileSync(auditTrailPath(project), 'utf8').match(/exported/g)).toHaveLength(1)
})

test('a content analysis is exported with its frame, counts and units', async () => {
  study('content_analysis')
  const code = addCode(project, { name: 'Sea' }).id
  const categories = [
    makeAnalyticCategory('Water', { inclusion: ' Wet. ', codeIds: [code] }),
    makeAnalyticCategory('Tide', { parentId: 'Water' }),
  ]
  const unit = { categoryIds: ['Tide'], summary: '=1', excluded: false, reviewed: true }
  save({ orientation: { approach: '', unit: 'A passage', context: '' }, categories })
  const state = readAnalytic(project)
  reviewContentUnit(project, state.revision, { ...state, units: { wait: unit } }, 'wait')
  const { text } = await write('csv', { byInterview: true })
  expect(text.split('\r\n')).toMatchInlineSnapshot(`
    [
      "﻿"Section","Field","Text","Participant","Interview","Passage","Time"",
      ""Approach","Coding unit","A passage","","","",""",
      ""Coding frame","Water","Include: Wet. · Exclude: Not written yet · 0 reviewed, included units · Codes: Sea","","","",""",
      ""Coding frame","— Tide","Include: Not written yet · Exclude: Not written yet · 1 reviewed, included unit · No codes yet","","","",""",
      ""Water","Include"," Wet. ","","","",""",
      ""Descriptive counts","How to read these counts","Counts refer only to reviewed, included source units. Categories can overlap. These are not participant counts or measures of importance.","","","",""",
      ""Descriptive counts","Water","0 · Ben 0 · Ann 0","","","",""",
      ""Descriptive counts","Tide","1 · Ben 0 · Ann 1","","","",""",
      ""Descriptive counts","Reviewed, included units","1","","","",""",
      ""Content unit","Categories","Tide","Ann, Participant","Ann","1",""",
      ""Content unit","Condensed meaning / note","'=1","Ann, Participant","Ann","1",""",
      ""Content unit","Review","Reviewed","Ann, Participant","Ann","1",""",
      ""Content unit","Scope","Included","Ann, Participant","Ann","1",""",
      ""Content unit","Source quotation","'- low tide
    Zoe waited","Ann, Participant","Ann","1",""",
    ]
  `)
})
