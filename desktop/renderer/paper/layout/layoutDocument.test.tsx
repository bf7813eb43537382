/*
 * Draws whole documents with `drawSource` in a real layout, then renders the finished pages once
 * more through `measureNode` and reads them back from the DOM. The tests look at what page breaks
 * can spoil: words lost, repeated or out of order, content that reaches below its page, names that
 * go missing and units that are torn apart. Several of them repeat one document with a longer and
 * longer beginning, so that the breaks fall in different places.
 */
import { expect, test } from 'vitest'
import type {
  AnalysisSection,
  ExportTranscript,
  LabelledText,
} from '../../../shared/export/documentPayloads'
import { DEFAULT_EXPORT_STYLE } from '../../../shared/export/exportStyle'
import type { PaperSource } from '../../../shared/paper/paper'
import { makePaperSource } from '../../../testing/makePaperSource'
import '../../frame/base.css'
import type { PaperStyle } from '../document/documentModel'
import { DocumentPages } from '../sheets/DocumentSheet'
import { type DrawnDocument, drawSource } from './layoutDocument'
import { measureNode } from './measureHost'

/** What fills more than a page each, in scripts that break their lines in different ways. */
const LONG: [script: string, text: string][] = [
  ['words', 'And then we went back, all of us, the long way round. '.repeat(120)],
  ['lines', 'First one thing.\nThen the other.\n\n'.repeat(60)],
  ['Chinese', '那天晚上我们都没有睡，一直在等他回来。'.repeat(170)],
  ['Arabic', 'رجعنا كلنا في تلك الليلة، وبقينا ننتظر. '.repeat(120)],
  ['one word', 'aha'.repeat(2000)],
]

/**
 * The long text stands twice, each time after a shorter turn, so neither copy is the first thing
 * in the document.
 */
const transcript = (text: string): PaperSource =>
  makePaperSource(
    ['Yes.', text, 'No. '.repeat(40), text].map((said) => ({ speaker: 'Maya', text: said })),
  )

/**
 * The pause resolves at once and never throws, so a drawing here can't be dropped halfway.
 */
const draw = (source: PaperSource, style: Partial<PaperStyle>) =>
  drawSource(source, { ...DEFAULT_EXPORT_STYLE, ...style }, async () => undefined)

/**
 * Cutting a paragraph trims the white space at the cut, and `textContent` joins paragraphs without
 * any, so texts are compared without it.
 */
const letters = (text: string) => text.replace(/\s/g, '')

/** What was said, as it stands on the pages, and how far anything reaches below them. */
function read({ doc, pages }: DrawnDocument) {
  // Strings and numbers are taken out inside the callback, since the next drawing replaces these
  // elements.
  return measureNode(<DocumentPages document={doc} pages={pages} />, (host) => {
    const bodies = [...host.querySelectorAll('[data-paper-page] > :has(p)')]
    // In a table the words are in the last cell of a row, which leaves out the name cells that are
    // repeated on later pages.
    const said = bodies.flatMap((body) => [
      ...body.querySelectorAll(doc.plain ? 'p' : 'td:last-child'),
    ])
    // White space goes first, so the pattern below has to be written without it: "Original names"
    // is by then "Originalnames". It takes a single digit before the time, which is enough for the
    // four turns of `transcript`; a tenth turn would leave a digit behind.
    const text = letters(said.map((part) => part.textContent).join(''))
    // `scrollHeight` is never less than `clientHeight`, so 0 means that everything fits, and the
    // worst page decides.
    const beyond = bodies.map((body) => body.scrollHeight - body.clientHeight)
    return { text: text.replace(/Originalnames|\d00:00Maya:/g, ''), beyond: Math.max(...beyond) }
  })
}

// Two styles with five texts each make ten tests, each with a drawing of its own.
for (const wordStyle of ['styled', 'plain'] as const) {
  for (const [script, text] of LONG) {
    test(`${wordStyle} pages hold all of a long turn in ${script}, in order`, async () => {
      const source = transcript(text)
      const drawn = await draw(source, { wordStyle, fontSize: 13 })
      const { text: shown, beyond } = read(drawn)
      expect(drawn.pages.length).toBeGreaterThan(3)
      // The expected words come from the source itself and are compared as one string, so a
      // missing, doubled or misplaced piece at any cut fails the test.
      const { segments } = source.data as ExportTranscript
      expect(shown).toBe(letters(segments.map((turn) => turn.text).join('')))
      expect(beyond).toBeLessThanOrEqual(0)
    })
  }
}

test('every page of a long answer says who speaks', async () => {
  const { doc, pages } = await draw(transcript(LONG[0]?.[1] ?? ''), {})
  const bodies = measureNode(<DocumentPages document={doc} pages={pages} />, (host) =>
    [...host.querySelectorAll('tbody')].map((body) => body.textContent),
  )
  // Without a break there would be nothing to check, and the loop below would pass on a single
  // table.
  expect(bodies.length).toBeGreaterThan(2)
  for (const body of bodies) expect(body).toContain('Maya')
})

test('a page of the analysis table never begins with a name whose words are on the page before', async () => {
  const turns = Array.from({ length: 60 }, () => ({ speaker: 'Maya', text: 'Yes.' }))
  // What comes first moves the ends of the pages, a line at a time.
  for (const lines of [1, 2, 3, 4]) {
    const first = { speaker: 'Maya', text: 'Yes.\n'.repeat(lines) }
    const { doc, pages } = await draw(makePaperSource([first, ...turns], { variant: 'ipa' }), {})
    const sources = measureNode(<DocumentPages document={doc} pages={pages} />, (host) =>
      [...host.querySelectorAll('td:first-child')].map((cell) => cell.textContent),
    )
    // A row cut in two would have a first cell on both pages. With 60 short turns and the one
    // before them, exactly 61 cells mean that no row was cut.
    expect(sources).toHaveLength(turns.length + 1)
  }
})

test('a content unit is on one page with its quotation', async () => {
  const unit = (line: number): AnalysisSection => ({
    kicker: 'Content unit',
    heading: `Interview 01, line ${line}`,
    notes: [
      ['Categories', 'Waiting'],
      ['Condensed meaning / note', 'Sits by the window.'],
      ['Review', 'Reviewed'],
      ['Scope', 'Included'],
    ],
    stays_together: true,
    evidence: [{ quote: 'I sat there.', participant: 'Maya', line }],
  })
  const units = Array.from({ length: 20 }, (_, at) => unit(at + 1))
  // What comes first moves the ends of the pages, a line at a time.
  for (const lines of [1, 2, 3, 4, 5, 6, 7, 8]) {
    const notes: LabelledText[] = [['Analysis', 'They wait.\n'.repeat(lines)]]
    const data = { title: 'Tides', sections: [{ heading: 'Account', notes }, ...units] }
    const { pages } = await draw(makePaperSource([], { variant: 'analysis', data }), {})
    for (const page of pages.map((blocks) => JSON.stringify(blocks))) {
      // Splitting gives one piece more than there are matches, so equal lengths mean equal counts.
      // A page with three kickers but two quotations would give 4 against 3.
      expect(page.split('I sat there.')).toHaveLength(page.split('Content unit').length)
    }
  }
})
