import { paragraphsOf, reflexiveAccountBlocks } from '../export/accountBlocks'
import { clamp } from '../plain/clamp'
import type { ReflexiveTheme } from './reflexiveState'

type Quoting = Pick<ReflexiveTheme, 'evidenceIds' | 'quotationPositions'>
type Written = Quoting & Pick<ReflexiveTheme, 'writing'>

/** Paragraphs that no quotation interrupts: those of the whole writing from `start` up to `end`. */
export interface ProseRun {
  kind: 'prose'
  /** The quotation that follows; the last run has none. */
  beforeId?: string
  start: number
  end: number
  text: string
}

interface PlacedQuotation {
  kind: 'quote'
  /** Of the extract. */
  id: string
  /** How many paragraphs come before it. */
  slot: number
}

export type ManuscriptItem = ProseRun | PlacedQuotation

/** A theme's account as it is written: there is a place for words before every group of quotations and at the end. */
export function manuscriptItems(theme: Written): ManuscriptItem[] {
  const items: ManuscriptItem[] = []
  let run: string[] = []
  let slot = 0
  const endRun = (beforeId?: string) => {
    const start = slot - run.length
    items.push({ kind: 'prose', beforeId, start, end: slot, text: run.join('\n\n') })
    run = []
  }
  for (const { text, quotationId } of reflexiveAccountBlocks(theme)) {
    if (text !== undefined) {
      run.push(text)
      slot += 1
    } else {
      if (run.length > 0 || items.length === 0) endRun(quotationId)
      items.push({ kind: 'quote', id: quotationId, slot })
    }
  }
  endRun()
  return items
}

const quotationsIn = (theme: Written) =>
  manuscriptItems(theme).filter((item) => item.kind === 'quote')

/** The slot of every quotation, also of those that had none of their own. */
const slotsIn = (theme: Written) => ({
  ...theme.quotationPositions,
  ...Object.fromEntries(quotationsIn(theme).map(({ id, slot }) => [id, slot])),
})

/** What is typed as it will be read back: line breaks around a paragraph belong to the space between two. */
export const typedParagraphs = (text: string): string[] =>
  paragraphsOf(text).map((paragraph) => paragraph.replace(/^\s*\n|\n\s*$/g, ''))

/**
 * Writes a run anew, and keeps every quotation beside the paragraphs that it stood beside. The run is as it was seen:
 * when the account has changed since, its paragraphs are looked for, and without them the new words stand where they were.
 */
export function editRun(theme: Written, run: ProseRun, text: string): Written {
  const paragraphs = paragraphsOf(theme.writing)
  const [before, now] = [paragraphsOf(run.text), typedParagraphs(text)]
  const found = [run.start, ...paragraphs.keys()].find((place) =>
    before.every((paragraph, index) => paragraphs[place + index] === paragraph),
  )
  const start = Math.min(found ?? run.start, paragraphs.length)
  const end = found === undefined ? start : start + before.length

  function follow(slot: number): number {
    const isAfter = run.beforeId === undefined ? slot > end : slot >= end
    return isAfter ? slot + start + now.length - end : Math.min(slot, start + now.length)
  }
  const quotations = quotationsIn(theme)
  return {
    writing: paragraphs.toSpliced(start, end - start, ...now).join('\n\n'),
    // Quotations that meet where a run was emptied stay in the order in which they are read.
    evidenceIds: now.length > 0 ? theme.evidenceIds : quotations.map(({ id }) => id),
    quotationPositions: {
      ...theme.quotationPositions,
      ...Object.fromEntries(quotations.map(({ id, slot }) => [id, follow(slot)])),
    },
  }
}

/** Quotes a passage, or moves its quotation, to a slot: before another quotation there, else after all of them. */
export function placeQuote(
  theme: Written,
  id: string,
  slot = Number.POSITIVE_INFINITY,
  beforeId?: string,
): Required<Quoting> {
  const place = clamp(slot, 0, paragraphsOf(theme.writing).length)
  const slots: Record<string, number> = { ...slotsIn(theme), [id]: place }
  const others = theme.evidenceIds.filter((other) => other !== id)
  const next = beforeId === undefined ? -1 : others.indexOf(beforeId)
  const last = others.findLastIndex((other) => slots[other] === place)
  const at = next >= 0 ? next : last >= 0 ? last + 1 : others.length
  return { evidenceIds: others.toSpliced(at, 0, id), quotationPositions: slots }
}

export function removeQuote(
  { evidenceIds, quotationPositions = {} }: Quoting,
  id: string,
): Required<Quoting> {
  const { [id]: _place, ...others } = quotationPositions
  return { evidenceIds: evidenceIds.filter((other) => other !== id), quotationPositions: others }
}

/** Moves a quotation past one paragraph or one other quotation; nothing where none is in that direction. */
export function moveQuote(theme: Written, id: string, step: -1 | 1): Required<Quoting> | undefined {
  const quotations = quotationsIn(theme)
  const at = quotations.findIndex((quotation) => quotation.id === id)
  const moved = quotations[at]
  if (!moved) return undefined
  const neighbour = quotations[at + step]
  if (neighbour?.slot === moved.slot) {
    const [earlier, later] = step < 0 ? [moved, neighbour] : [neighbour, moved]
    return placeQuote(theme, earlier.id, moved.slot, later.id)
  }
  const slot = moved.slot + step
  if (slot < 0 || slot > paragraphsOf(theme.writing).length) return undefined
  return placeQuote(
    theme,
    id,
    slot,
    step > 0 && neighbour?.slot === slot ? neighbour.id : undefined,
  )
}
