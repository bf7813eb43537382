/*
 * Proves that a change to several files is found whole or not at all after a sudden end. The first
 * test kills a real process again and again while it changes two interviews, and compares the disk
 * and the history with the lines that process printed. The other tests copy the project's folder
 * before each step of a single change, optionally let the disk run full, and recover from every
 * copy. Both recover through finishChange before they look at anything.
 */
import { spawn } from 'node:child_process'
import { cpSync, existsSync, readdirSync, readFileSync, renameSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import { createInterface } from 'node:readline'
import { build } from 'vite'
import { expect, test, vi } from 'vitest'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { addInterview } from '../../testing/addInterview'
import { makeDocument } from '../../testing/makeTurn'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { watchWrites } from '../../testing/watchWrites'
import { change } from './change'
import { closeDatabase, openDatabase } from './database'
import { projectDir, userDataDir } from './dataFolder'
import { finishChange, nextChanges, redo, undo } from './history'
import { readEntry, readIndex } from './historySteps'
import { readProjectFile, writeProjectFile } from './projectFiles'
import { createProject } from './projects'
import type { StepOptions } from './recordStep'
import { loadTranscript } from './transcriptDocuments'
import { removeUnfinishedFiles } from './unfinishedFiles'

temporaryDataFolder()

const CHANGES = 1000
/** As many as the history keeps. */
const STEPS = 80
const INTERVIEWS = ['one', 'two']
const desktop = new URL('../../', import.meta.url).pathname
const program = new URL(
  '../../../node_modules/.cache/keepChanging/keepChanging.js',
  import.meta.url,
).pathname

/** One text for each interview. */
type Texts = readonly string[]

/** What undo and redo should lead through, from the oldest to the newest. */
interface Versions {
  /**
   * Ordered from the oldest to the newest; current is the index of the one that should stand on
   * disk, and those behind it can be redone.
   */
  all: Texts[]
  current: number
}

test('a process killed at any moment loses no confirmed change', async () => {
  // The child runs under plain Node, so the program and all it imports are first bundled into one
  // JavaScript file.
  await build({
    configFile: false,
    logLevel: 'warn',
    root: desktop,
    build: {
      outDir: join(program, '..'),
      emptyOutDir: true,
      ssr: 'testing/keepChanging.ts',
      rollupOptions: { output: { entryFileNames: 'keepChanging.js' } },
    },
  })
  const project = createProject({ title: 'Tides' }).id
  for (const id of INTERVIEWS) addInterview(project, id, makeDocument({ text: 'start' }))
  let versions: Versions = { all: [['start', 'start']], current: 0 }
  let changes = 0
  while (changes < CHANGES) {
    closeDatabase()
    const lines = await changeUntilKilled(project)
    // A child that died before its first line would add no changes, and the loop would never end.
    expect(lines).not.toEqual([])
    openDatabase()
    finishChange(project)
    expectReadable(project)
    changes += lines.filter((line) => line.startsWith('done')).length
    versions = expectVersions(project, versions, lines)
  }
  const reached = [texts(project)]
  // Walks back to the very beginning, putting each older state in front, so the order matches that
  // of the versions.
  while (undo(project)) reached.unshift(texts(project))
  expect(reached).toEqual(versions.all)
}, 300_000)

/** What the process said before it was killed, at any moment of one of its first changes. */
async function changeUntilKilled(project: string): Promise<string[]> {
  const last = Math.ceil(Math.random() * 150)
  const child = spawn(process.execPath, [program, userDataDir(), project, ...INTERVIEWS], {
    stdio: ['ignore', 'pipe', 'inherit'],
  })
  const lines: string[] = []
  let begun = 0
  for await (const line of createInterface(child.stdout)) {
    // The clock starts with the first line, so that the time the process takes to start does not
    // count.
    begun ||= performance.now()
    lines.push(line)
    if (lines.length !== last) continue
    // The mean time between lines so far. With 50 lines in 100 ms it is 2 ms, and the kill falls
    // somewhere in the next 4 ms. Reading goes on until the output closes, so lines printed
    // meanwhile are still collected.
    const oneChange = (performance.now() - begun) / last
    setTimeout(() => child.kill('SIGKILL'), 2 * Math.random() * oneChange)
  }
  return lines
}

function expectReadable(project: string): void {
  for (const folder of ['transcripts', 'analysis/.history']) {
    const path = join(projectDir(project), folder)
    // A process that is killed before its first step leaves no history.
    if (!existsSync(path)) continue
    const names = readdirSync(path).filter((name) => name.endsWith('.json'))
    for (const name of names) JSON.parse(readFileSync(join(path, name), 'utf8'))
  }
}

const texts = (project: string): Texts =>
  INTERVIEWS.map((id) => textOf(loadTranscript(project, id)))

const textOf = ({ segments }: TranscriptDocument) => segments[0]?.text ?? ''

/** Compares what stands on disk, and what undo and redo reach, with what was confirmed. */
function expectVersions(project: string, before: Versions, lines: string[]): Versions {
  const confirmed = lines.filter((line) => line.startsWith('done ')).reduce(follow, before)
  const last = lines.at(-1) ?? ''
  // A last line that begins a change leaves its fate open: it may have reached the disk or not,
  // and both are accepted.
  const begun = last.startsWith('begin ') ? follow(confirmed, last) : confirmed
  const now = confirmed.all[confirmed.current]
  expectOneOf(texts(project), [now, begun.all[begun.current]], last)

  // Goes forward to the newest version, so that the history then holds a step for each older one.
  while (redo(project));
  // A new change ends what could be done again, even when it was killed before it was written.
  const isSave = begun.all.at(-1) !== confirmed.all.at(-1)
  // With versions v0 to v3 and v1 current, a save that was cut off may leave v3 as the newest, or
  // the new text, or v1 when only the redoable steps are gone. Undo and redo keep the same list,
  // so the comparison by identity finds no save.
  const newest = [confirmed.all.at(-1), begun.all.at(-1), ...(isSave ? [now] : [])]
  expectOneOf(texts(project), newest, last)

  const reached = [...recorded(project), texts(project)]
  // A version is only demanded if the begun change would have kept it too. What was read from disk
  // is compared by its text, because it is never the same object.
  const lost = confirmed.all.filter(
    (version) =>
      begun.all.includes(version) && !reached.some((found) => `${found}` === `${version}`),
  )
  expect(lost, last).toEqual([])
  // What was really found becomes the base for the next round, which decides whether an
  // unconfirmed change counts.
  return { all: reached, current: reached.length - 1 }
}

/** What each step puts back, the oldest first. */
const recorded = (project: string): Texts[] =>
  readIndex(project).live.map((stepId) =>
    (readEntry(project, stepId)?.files ?? []).map(({ before }) => textOf(JSON.parse(before ?? ''))),
  )

/** Both interviews have changed, or neither. */
function expectOneOf(found: Texts, versions: (Texts | undefined)[], last: string): void {
  expect(versions, last).toContainEqual(found)
}

/**
 * Plays one printed line on the expected versions. A save drops whatever could be redone: with
 * three versions and current at 1, the first two stay and the new one becomes index 2.
 */
function follow({ all, current }: Versions, line: string): Versions {
  const change = line.slice(line.indexOf(' ') + 1)
  if (change === 'undo') return { all, current: Math.max(0, current - 1) }
  if (change === 'redo') return { all, current: Math.min(all.length - 1, current + 1) }
  // 80 steps lie between 81 versions, hence one more than STEPS; the oldest fall off the front.
  const kept = [...all.slice(0, current + 1), [change, change]].slice(-STEPS - 1)
  return { all: kept, current: kept.length - 1 }
}

const A = 'analysis/a.json'
const B = 'analysis/b.json'
const DRAFTS = 'analysis/drafts.json'
const WITHIN = 60_000

/**
 * All the files get the same text, so a change that was written in part shows as a mixture.
 */
function write(project: string, text: string, files = [A, B], options?: StepOptions): void {
  const writeAll = () => {
    for (const file of files) writeProjectFile(project, file, text)
  }
  change(project, 'Write', files, writeAll, options)
}

const changes: [what: string, change: (project: string) => void][] = [
  ['a change', (project) => write(project, 'new')],
  [
    'a change that joins the one before',
    (project) => write(project, 'new', [A, B], { joinsWithin: WITHIN }),
  ],
  [
    'a change that follows from another',
    (project) => write(project, 'new', [B, A], { follows: { file: A, within: WITHIN } }),
  ],
  [
    'a draft that is kept',
    (project) => {
      const keep = () => {
        writeProjectFile(project, A, 'new')
        writeProjectFile(project, DRAFTS, '{}')
      }
      // The drafts file is not among the files of the change but is given by key, so its recovery
      // takes another way than that of A.
      change(project, 'Keep', [A], keep, { keys: [{ rel: DRAFTS, key: 'one', merge: 'text' }] })
    },
  ],
  ['undo', undo],
  ['redo', redo],
]
for (const [what, act] of changes) {
  test(`${what} is whole or not begun, wherever it ends and the disk is full`, () => {
    vi.spyOn(console, 'error').mockReturnValue()
    // A first run with endless room tells how the files look before and after.
    const { before, after } = cutEverywhere(act, Number.POSITIVE_INFINITY)
    let reached = before
    // Then the disk has room for no write, for one, for two and so on, until the change gets
    // through. Every shorter run must end in one of the two known states.
    for (let room = 0; `${reached}` !== `${after}`; room++) {
      reached = cutEverywhere(act, room, after).after
      expect([before, after]).toContainEqual(reached)
    }
  })
}

/**
 * Begins anew from what the disk held before each step of a change, while it has room for so many writes. Answers the
 * files from before the change and after it.
 */
function cutEverywhere(act: (project: string) => void, room: number, whole?: Texts) {
  const project = createProject({ title: 'Tides' }).id
  const texts = (): Texts => [A, B, DRAFTS].map((file) => `${readProjectFile(project, file)}`)
  writeProjectFile(project, DRAFTS, JSON.stringify({ one: { text: 'kept' } }, null, 2))
  // Lays a history with one step to undo and, for redo, one that was undone. For the other acts a
  // further write replaces the undone step.
  write(project, 'first')
  write(project, 'undone')
  undo(project)
  if (act !== redo) write(project, 'old')
  const before = texts()
  const folder = projectDir(project)
  const moments: string[] = []
  let left = room
  // Is called before each step, so the copy shows the disk as a process killed right there would
  // leave it. With room for 2, the first two writes pass and the third throws.
  const cut = (needsRoom: boolean) => {
    const moment = `${folder}-${moments.length}`
    cpSync(folder, moment, { recursive: true })
    moments.push(moment)
    if (needsRoom && left-- <= 0) throw new Error('ENOSPC: no space left on device')
  }
  try {
    watchWrites(() => act(project), cut)
  } catch (error) {
    expect(`${error}`).toContain('ENOSPC')
  }
  const after = texts()
  for (const moment of moments) {
    // Puts the copy in place of the folder and recovers, clearing away unfinished files before the
    // change is finished.
    rmSync(folder, { recursive: true })
    renameSync(moment, folder)
    removeUnfinishedFiles(project)
    finishChange(project)
    // When the disk ran full, after may equal before, yet a copy may still be completed on
    // recovery; so the end state of the unhindered run is what counts.
    expect([before, whole ?? after]).toContainEqual(texts())
    if (whole) continue
    while (nextChanges(project).undo) undo(project)
    // Undone to the start, A and B don't exist, which reads as null. The drafts are left out
    // because they were written before any recorded change.
    expect(texts().slice(0, 2)).toEqual(['null', 'null'])
  }
  return { before, after }
}
