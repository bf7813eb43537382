/*
 * Builds an interview of made-up turns and times two things in the page: drawing the whole source,
 * and measuring the heights of its blocks once. Both are taken in turn within each run, so a slow
 * spell touches the two alike. The caller divides one median by the other.
 */
import { paperDocument } from '../../desktop/renderer/paper/document/paperDocument'
import { blockMeasurer } from '../../desktop/renderer/paper/layout/blockMeasurer'
import { drawSource } from '../../desktop/renderer/paper/layout/layoutDocument'
import { DEFAULT_EXPORT_STYLE } from '../../desktop/shared/export/exportStyle'
import type { PaperSource } from '../../desktop/shared/paper/paper'

const SENTENCE = 'And then we went back the long way round, all of us, before it was dark. '

/** Milliseconds that the pages of an interview take, and its rows when they are drawn once. */
export interface Layout {
  pages: number
  rows: number
}

/** Runs in a window. */
export async function timeLayout(turns: number): Promise<Layout> {
  const source = interview(turns)
  const none = async () => undefined
  // An untimed first drawing takes the cost of whatever is loaded or compiled just once.
  await drawSource(source, DEFAULT_EXPORT_STYLE, none)
  const document = paperDocument(source, DEFAULT_EXPORT_STYLE)
  const taken: { pages: number[]; rows: number[] } = { pages: [], rows: [] }
  for (let run = 0; run < 9; run++) {
    const started = performance.now()
    await drawSource(source, DEFAULT_EXPORT_STYLE, none)
    const between = performance.now()
    blockMeasurer(document).heights(document.blocks)
    taken.pages.push(between - started)
    taken.rows.push(performance.now() - between)
  }
  // Index 4 is the middle of the nine sorted times.
  const middle = (times: number[]) => times.sort((a, b) => a - b)[4] ?? 0
  return { pages: middle(taken.pages), rows: middle(taken.rows) }
}

function interview(turns: number): PaperSource {
  // Odd turns vary in length so that the rows differ in height: turn index 1 holds two sentences,
  // 6 holds one because it is even, and 13 holds seven.
  const segments = Array.from({ length: turns }, (_, at) => ({
    ...{ line_number: at + 1, start: at * 5, speaker: at % 2 ? 'Maya' : 'Interviewer' },
    text: SENTENCE.repeat(at % 2 ? 1 + (at % 7) : 1),
  }))
  return {
    ...{ variant: 'clean', label: '', anonymised: false, timed: true },
    data: { participant_pseudonym: 'Maya', segments } as unknown as PaperSource['data'],
    description: {
      title: '',
      kind: '',
      study: '',
      names: 'Original names',
      pictures: {},
      details: [],
    },
  }
}
