import { readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import type { Annotation } from '../../shared/coding/annotations'
import { ANNOTATIONS_FILE } from '../../shared/study/analysisFileNames'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import { answerLate } from '../../testing/answerLate'
import { type Kelpwick, test } from '../../testing/kelpwick'
import { makeAnnotation } from '../../testing/makeAnnotation'
import { makeTurn } from '../../testing/makeTurn'
import { bringShortInterview, openShortInterview } from '../../testing/shortInterview'

/**
 * A coded passage stands in brackets. From the start of its line, keys are pressed; with "{rest}", all is stored first.
 * With "{k か 感}", the last letter is composed of the others, as input methods do.
 */
const cases: [what: string, line: string, keys: string, now: string][] = [
  ['a word before it was said twice', 'I [I think] so.', '{Delete>2}', 'I think'],
  ['its first word was said twice', '[I I think] so.', '{Delete>2}', 'I think'],
  ['two words were written as one', 'Then [noone helped].', '{ArrowRight>7} ', 'no one helped'],
  [
    'its last word is typed anew, with a rest',
    'Then [I had slept].',
    '{ArrowRight>11}{Shift+ArrowRight>5}been{rest} asleep',
    'I had been asleep',
  ],
  [
    'it was put right before others were written in front',
    '[teh dgo] ran off.',
    '{ArrowRight}{Delete}{ArrowRight}e{ArrowRight>2}{Delete}{ArrowRight}g{rest}{Home}One morning in May ',
    'the dog',
  ],
  [
    'a word is put right behind others that were put in',
    'Once [I saw Lissabon] there.',
    '{ArrowRight>11}the old town of {rest}{ArrowRight>3}{Delete>2}',
    'I saw the old town of Lisbon',
  ],
  [
    'its last letter is put right, and a sentence written behind it',
    'So [it was lov], we said.',
    '{ArrowRight>13}{Backspace}w. Very low',
    'it was low.',
  ],
  [
    'words are deleted one by one, and the last of them comes back',
    'So [we came home] late, we said.',
    '{ArrowRight>20}{Control+Backspace>2}{rest}{Control+z}',
    'we came home',
  ],
  ['an accent is typed before its letter', 'Our [caf] there.', '{ArrowRight>7}{´ é}', 'café'],
  [
    'its word is composed anew',
    'Then [tea], no.',
    '{ArrowRight>5}{Shift+ArrowRight>3}{k か 感}',
    '感',
  ],
  ['a word is composed right behind it', 'Then [tea], no.', '{ArrowRight>8}{k か 感}', 'tea'],
  [
    'it is cut out and put in elsewhere',
    'So [we waited], yes.',
    '{ArrowRight>3}{Shift+ArrowRight>9}{Control+x}{rest}{End} Yes, {Control+v}',
    'we waited',
  ],
  [
    'its line is split twice, and joined again',
    'So [we came home late], we said.',
    '{ArrowRight>10}{Control+Enter}{rest}{ArrowLeft>5}{Control+Enter}{rest}{join}{rest}{join}',
    'we came home late',
  ],
]

/** Opens an interview with these lines, and a code on what stands in brackets. Answers how to read what is stored. */
async function open(kelpwick: Kelpwick, lines: readonly string[]) {
  const { projectId, interviewIds } = await bringShortInterview(kelpwick)
  await kelpwick.quit()
  const [transcript_id = ''] = interviewIds
  const interview = `transcripts/${transcript_id}.json`
  const pathOf = (file: string) => join(kelpwick.dataFolder, 'projects', projectId, file)
  const read = <Content>(file: string): Content => JSON.parse(readFileSync(pathOf(file), 'utf8'))
  const texts = lines.map((line) => line.replace(/[[\]]/g, ''))
  const segments = texts.map((text, at) => makeTurn({ id: `${at}`, line_number: at + 1, text }))
  const document = { ...read<TranscriptDocument>(interview), segments }
  const extracts = lines.map((line, at) => {
    const place = { quote_start: line.indexOf('['), quote_end: line.indexOf(']') - 1 }
    const quote = texts[at]?.slice(place.quote_start, place.quote_end)
    const source = { transcript_id, segment_id: `${at}`, line_number: at + 1 }
    return makeAnnotation({ id: `${at}`, code_ids: ['tea'], quote, ...source, ...place })
  })
  writeFileSync(pathOf(interview), JSON.stringify(document))
  writeFileSync(pathOf(ANNOTATIONS_FILE), JSON.stringify(extracts))
  await kelpwick.start()
  await openShortInterview(kelpwick)
  return {
    texts: () => read<TranscriptDocument>(interview).segments.map(({ text }) => text),
    quotes: () => read<Annotation[]>(ANNOTATIONS_FILE).map(({ quote }) => quote),
  }
}

async function compose(page: Page, letters: readonly string[]): Promise<void> {
  const keyboard = await page.context().newCDPSession(page)
  const caret = { selectionStart: 1, selectionEnd: 1 }
  for (const text of letters) await keyboard.send('Input.imeSetComposition', { text, ...caret })
  await keyboard.send('Input.insertText', { text: letters.at(-1) ?? '' })
  await keyboard.detach()
}

async function correctLines(kelpwick: Kelpwick): Promise<void> {
  const lines = cases.map(([, line]) => line)
  const stored = await open(kelpwick, lines)
  const { page } = kelpwick
  const fields = page.locator('textarea[data-turn]')
  const shown = () =>
    fields.evaluateAll((all) => all.map((field) => (field as HTMLTextAreaElement).value))
  const rest = async () => expect.poll(stored.texts).toEqual(await shown())
  for (const [at, [, , keys]] of cases.entries()) {
    await fields.nth(at).focus()
    await page.keyboard.press('Home')
    for (const [text, key, times = 1] of keys.matchAll(/\{([^}>]+)(?:>(\d+))?\}|[^{]+/g)) {
      if (!key) await page.keyboard.type(text)
      else if (key.includes(' ')) await compose(page, key.split(' '))
      else if (key === 'rest') await rest()
      else if (key === 'join') {
        const below = page.locator('[data-line]').nth(at + 1)
        await below.hover()
        await below.getByRole('button', { name: 'Merge into line above' }).click()
      } else for (let time = 0; time < Number(times); time++) await page.keyboard.press(key)
    }
  }
  await rest()
  const what = cases.map(([what]) => what)
  // They are written right after the words.
  const quotes = () => stored.quotes().map((quote, at) => [what[at], quote])
  await expect.poll(quotes).toEqual(cases.map(([what, , , now]) => [what, now]))
}

test('coded passages stay on their words while these are corrected', async ({ kelpwick }) => {
  await correctLines(kelpwick)
})

test('coded passages stay on their words when all is stored late', async ({ kelpwick }) => {
  await answerLate(kelpwick, () => correctLines(kelpwick))
})
