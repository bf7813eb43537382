/*
 * Measures the transcript editor on three prepared interviews: one with timed words, one of a
 * million characters and one that opens with a very long turn. The texts are prepared in this
 * process, then the application is started and timed through its window, with a bare text area as
 * the yardstick. After it has quit, this process opens the same data again to time the saving
 * alone. The functions handed to the page run there, so they use nothing from this module but
 * their arguments.
 */
import type { Page } from 'playwright-core'
import { listAnnotations } from '../../desktop/main/analysis/coding/annotations'
import { annotationsPath } from '../../desktop/main/store/analysisFolder'
import { change } from '../../desktop/main/store/change'
import { closeDatabase, openDatabase } from '../../desktop/main/store/database'
import { setDataFolder } from '../../desktop/main/store/dataFolder'
import { writeJson } from '../../desktop/main/store/jsonFiles'
import { loadTranscript, saveTranscript } from '../../desktop/main/store/transcriptDocuments'
import { saveEditedTranscript } from '../../desktop/main/transcript/saveEditedTranscript'
import { renumberLines } from '../../desktop/shared/transcript/groupIntoTurns'
import type { TranscriptSegment } from '../../desktop/shared/transcript/transcriptDocument'
import { Kelpwick } from '../../desktop/testing/KelpwickWindow'
import { makeStudyIn } from '../study/makeStudyIn'
import { joinFirst } from './joinFirst'
import { measureUse } from './measureUse'
import { median, medianDuration, milliseconds, report } from './report'

/** Of 90 minutes, with stories among the answers. */
const TURNS = 450

/** Opens, corrects and scrolls two long interviews in the real window, beside a plain text area with the same words. */
export default async function measureEditor(): Promise<void> {
  const kelpwick = new Kelpwick()
  try {
    const size = { interviews: 3, turns: TURNS, recordings: true }
    const { projectId, interviewIds } = makeStudyIn(kelpwick.dataFolder, size)
    const [timed = '', long = '', monologue = ''] = interviewIds
    // Done before the application starts, so that it finds the finished texts when it opens the
    // study.
    await inStudy(kelpwick, () => {
      makeLong(projectId, long)
      makeMonologue(projectId, monologue)
    })
    const interviews = [
      ['90 minutes with timed words', timed],
      ['A million characters', long],
    ] as const

    await kelpwick.start()
    await kelpwick.page.setViewportSize({ width: 1200, height: 800 })
    for (const [name, id] of interviews) {
      await measureInterview(kelpwick.page, name, `#/projects/${projectId}/transcript/${id}`)
    }
    await measureVoice(kelpwick.page, `#/projects/${projectId}/transcript/${monologue}`)
    // The saves below run in this process on the same data folder, so the application has to let
    // go of it first.
    await kelpwick.quit()
    for (const [name, id] of interviews) {
      const pause = await inStudy(kelpwick, () => measurePause(projectId, id))
      report(`${name}: main process, a pause in typing`, milliseconds(pause), 'under 100 ms')
    }
  } finally {
    await kelpwick.remove()
  }
}

async function inStudy<Result>(
  { dataFolder }: Kelpwick,
  use: () => Result,
): Promise<Awaited<Result>> {
  // Closes whatever this process had open, since the folder has to be set before the database is
  // opened from it.
  closeDatabase()
  setDataFolder(dataFolder)
  openDatabase()
  try {
    // The await matters: with a plain return, the database would be closed while an asynchronous
    // use was still running.
    return await use()
  } finally {
    closeDatabase()
  }
}

/** Without timed words and extracts, as a text that was brought in. */
function makeLong(projectId: string, interviewId: string): void {
  const document = loadTranscript(projectId, interviewId)
  const said = document.segments.map(({ text }) => text).join(' ')
  // With 450 turns each gets 2,223 characters, which makes 1,000,350 in all.
  const share = Math.ceil(1_000_000 / document.segments.length)
  // Taking the words out of the turn leaves the copy without timings, which would not fit the new
  // text.
  const segments = document.segments.map(({ words, ...turn }, index): TranscriptSegment => {
    // Wraps round early enough for a full slice. If 100,000 characters were said, starts stay
    // below 97,777, so turn 44 would begin at 97,812 and begins at 35 instead. The interview has
    // to hold more characters than one share.
    const start = (index * share) % (said.length - share)
    return { ...turn, text: said.slice(start, start + share), anonymised_text: '' }
  })
  saveTranscript(projectId, interviewId, { ...document, segments })
  // The extracts of this interview go, as the words they were taken from have been replaced; those
  // of the other interviews stay.
  const others = listAnnotations(projectId).filter((one) => one.transcript_id !== interviewId)
  writeJson(annotationsPath(projectId), others)
}

/** Begins with a turn of some 3,000 words. */
function makeMonologue(projectId: string, interviewId: string): void {
  const document = loadTranscript(projectId, interviewId)
  const segments = renumberLines(joinFirst(document.segments, 3000))
  saveTranscript(projectId, interviewId, { ...document, segments })
}

/** With a step to undo it each time, which most pauses share with the one before. */
async function measurePause(projectId: string, interviewId: string): Promise<number> {
  // Kept as text so that each run parses a fresh document and hands over no object that an earlier
  // save has seen. The parsing is part of the time.
  const sent = JSON.stringify(loadTranscript(projectId, interviewId))
  return medianDuration(() => {
    change(projectId, 'Something else', [], () => {})
    saveEditedTranscript(projectId, interviewId, JSON.parse(sent))
  })
}

async function measureInterview(page: Page, name: string, address: string): Promise<void> {
  const opened: number[] = []
  for (let run = 0; run < 5; run++) {
    await page.evaluate(() => {
      location.hash = '#/'
    })
    // openScreen stops at the first text area it finds, so those of the last visit must be gone or
    // it would answer at once.
    await page.waitForFunction(() => !document.querySelector('textarea'))
    opened.push(await page.evaluate(openScreen, address))
  }
  report(`${name}: first screenful after the click`, milliseconds(median(opened)), 'under 400 ms')

  // The first screenful is there before the rest. Typing and scrolling are measured when all 450
  // turns have their text area.
  await page.waitForFunction(
    (turns) => document.querySelectorAll('textarea').length === turns,
    TURNS,
  )
  const editor = await measureUse(page, `Text for line ${TURNS / 2}`)
  // Replaces the whole page, so the editor has to be measured before it; the reload at the end
  // brings the application back.
  await page.evaluate(showPlainly)
  const plain = await measureUse(page, 'Plain')
  // Gives the last two arguments of a report: the editor's time, and the plain area's time in
  // place of a fixed aim.
  const beside = (what: 'key' | 'frame') =>
    [milliseconds(editor[what]), `as a plain text area: ${milliseconds(plain[what])}`] as const
  report(`${name}: from a key to its paint`, ...beside('key'))
  report(`${name}: a frame while scrolling`, ...beside('frame'))
  await page.reload()
}

/** Writes in a long turn while its words come into ink. */
async function measureVoice(page: Page, address: string): Promise<void> {
  await page.evaluate(openScreen, address)
  // Measured before the playing starts, on the same turn, to give the aim for the second figure.
  const silent = await measureUse(page, 'Text for line 1')
  // The button plays from the cursor, so the long turn needs the focus first.
  await page.getByLabel('Text for line 1', { exact: true }).focus()
  await page.getByLabel('Play the audio from the word at the cursor').click()
  await page.locator('[data-live-text]').waitFor()
  const heard = await measureUse(page, 'Text for line 1')
  const aim = `as in silence: ${milliseconds(silent.key)}`
  report(
    'A turn of 3,000 words while it is heard: from a key to its paint',
    milliseconds(heard.key),
    aim,
  )
}

/** Answers the milliseconds until the first lines are painted. */
async function openScreen(address: string): Promise<number> {
  const started = performance.now()
  location.hash = address
  // Looks once per frame, which leaves the page free to draw in between.
  while (!document.querySelector('textarea')) await new Promise(requestAnimationFrame)
  await new Promise((resolve) => setTimeout(resolve))
  return performance.now() - started
}

/** All the words of the interview in one text area, set as in the editor. */
function showPlainly(): void {
  // The texts and the font are read while the editor still stands, as the last line removes it.
  const lines = [...document.querySelectorAll('textarea')]
  const plain = document.createElement('textarea')
  plain.ariaLabel = 'Plain'
  plain.value = lines.map(({ value }) => value).join('\n')
  const { font } = getComputedStyle(lines[0] as Element)
  plain.style.cssText = `font: ${font}; width: 560px; height: 100vh`
  document.body.replaceChildren(plain)
}
