import { beforeAll, beforeEach, expect, test } from 'vitest'
import type { Kelpwick } from './catalogue/catalogue'
import type { RequestMessage } from './messages'

/** Every request the page can make, group by group. */
const OPERATIONS = `
project create list get setParticipantPseudonym setScene setCover setCoverLabel setDeadline setInterviewer remove backup restore rename duplicate setMethod
analytic read save reviewUnit code export
framework read save code export
reflexive read save code export
ipaWorkspace movePet createPet moveStatements list save remove makePet groupPets
ipa list addPet updatePet removePet addGet updateGet removeGet exportMatrix exportSummary exportGetSummaryDocx exportAnalysisDocx exportStatementsCsv exportQuoteTable
diary list add update remove
supervision read add update remove place agree tick unagree exportDocx
studyContext get set
demo create createExamples
pseudonym list add update remove preview apply
audio import remove waveform
transcription start
diarization status start
job get listActive cancel
transcript load save renameSpeakers checkRemoval remove rename setColor setDetails setAvatar setApproved setDone
annotations list add update remove countsByTranscript
codebook list add update split merge remove exportMarkdown
themes list add update remove
quoteBank exportCsv exportDocx places
todos list add update remove prefs.get prefs.set
analysis ensure index read write create remove rename addExtract exportVault
export run history unlistedTitles
paper source savePdf print map
history list next undo redo
profile get set
settings get set
model get choose setPath clear
studioNotes get set keep migrate
data storage revealDataFolder clearTemporary deleteAll
focus saveImage
app paths revealPath openPath revealExports`
  .trim()
  .split('\n')
  .map((line) => line.split(' '))
  .flatMap(([group, ...names]) => names.map((name) => `${group}.${name}`))

const sent: RequestMessage[] = []
let receive: (text: string) => void
let kelpwick: Kelpwick

beforeAll(async () => {
  const channel = {
    send: (text: string) => sent.push(JSON.parse(text)),
    listen: (callback: typeof receive) => {
      receive = callback
    },
  }
  Object.assign(globalThis, { channel })
  await import('./exposeKelpwick')
  kelpwick = (globalThis as unknown as { kelpwick: Kelpwick }).kelpwick
})

beforeEach(() => void sent.splice(0))

type Method = (...args: unknown[]) => unknown

/** All methods below an object, by their path. */
const methodsBelow = (object: object, path = ''): [name: string, method: Method][] =>
  Object.entries(object).flatMap(([name, entry]) =>
    typeof entry === 'function'
      ? [[path + name, entry] as [string, Method]]
      : methodsBelow(entry, `${path}${name}.`),
  )

const isSubscription = ([name]: [name: string, method: Method]) => /\.on[A-Z]/.test(name)

test('the page has 158 requests in 32 groups, and each one reaches its own name', () => {
  const requests = methodsBelow(kelpwick).filter((method) => !isSubscription(method))
  for (const [, method] of requests) method()

  expect(OPERATIONS).toHaveLength(158)
  expect(Object.keys(kelpwick)).toHaveLength(32)
  expect(requests.map(([name]) => name).toSorted()).toEqual(OPERATIONS.toSorted())
  expect(sent.map(({ operation }) => operation)).toEqual(requests.map(([name]) => name))
})

test('a request resolves with its own reply or fails with its own sentence', async () => {
  const prefs = kelpwick.todos.prefs.get('study')
  const list = kelpwick.diary.list('gone')
  const [first, second] = sent.map(({ id }) => id)
  receive(JSON.stringify({ id: second, error: 'Project not found.', extractId: 'tide' }))
  receive(JSON.stringify({ id: first, value: { show_suggestions: true, dismissed: [] } }))

  await expect(prefs).resolves.toEqual({ show_suggestions: true, dismissed: [] })
  await expect(list).rejects.toMatchObject({ message: 'Project not found.', extractId: 'tide' })
})

test('the page cannot replace or add anything', () => {
  for (const object of [kelpwick, kelpwick.todos, kelpwick.todos.prefs]) {
    expect(Object.isFrozen(object)).toBe(true)
  }
  expect(() => Object.assign(globalThis, { kelpwick: {} })).toThrow(TypeError)
})

test('a subscriber gets its own kind of news until it leaves', () => {
  const heard: unknown[] = []
  const hear = (event: unknown) => heard.push(event)
  const news = (push: string, payload: string) => receive(JSON.stringify({ push, payload }))
  const leave = kelpwick.job.onProgress(hear)
  kelpwick.job.onProgress(hear)
  const leaveExports = kelpwick.export.onProgress(hear)

  news('job.progress', 'to both')
  leave()
  leave()
  news('job.progress', 'to the second')
  news('export.progress', 'of an export')
  leaveExports()
  news('export.progress', 'to nobody')

  expect(heard).toEqual(['to both', 'to both', 'to the second', 'of an export'])
})
