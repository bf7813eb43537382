import { layoutMargin, type MarginItem } from '../../../shared/coding/layoutMargin'
import { textRange } from '../../transcript/textRange'

/** Pixels between items, and the height of one that has none yet. */
const GAP = 6
const NO_HEIGHT = 22
/** Of two that are about the same words, the one that is listed first stands above. */
const LATER = 1e-9
/** Pixels of a line where the stylesheet doesn't say. */
const LINE = 28

interface Beside extends MarginItem {
  item: HTMLElement
  margin: string
  /** Where the box begins that it is placed in, and where its turn ends. */
  origin: number
  foot: number
}

/** Where the last item ends, by margin. */
type Floors = Record<string, number>

/**
 * Puts what stands in the margins beside its words, and pushes it apart all the way down the interview. Everything is
 * measured before anything moves. Turns far out of sight stay as they were.
 */
export class MarginPlacer {
  /** How far the items of a group of turns reach below its foot. */
  private readonly reaches = new WeakMap<Element, Floors>()

  /** `text` holds the turns, in groups. */
  place(text: Element, hasOneMargin: boolean): void {
    const { top } = text.getBoundingClientRect()
    const line = lineHeight(text)
    const floors: Floors = {}
    const placed = [...text.children].flatMap((group) => {
      const box = group.getBoundingClientRect()
      const foot = box.bottom - top
      if (isFar(box)) {
        for (const [margin, reach] of Object.entries(this.reaches.get(group) ?? {})) {
          floors[margin] = foot + reach
        }
        return []
      }
      const items = itemsIn(group, { top, line, hasOneMargin })
      const moves = pushApart(items, floors)
      const reaches = Object.entries(floors).map(([margin, floor]) => [margin, floor - foot])
      this.reaches.set(group, Object.fromEntries(reaches))
      return moves
    })
    for (const each of placed) put(each, line)
  }
}

/** Further away than where the browser begins to draw. It says so itself, but for a new group only after its first frame. */
const isFar = ({ top, bottom }: DOMRect): boolean =>
  top > 3 * innerHeight || bottom < -2 * innerHeight

const lineHeight = (text: Element): number => {
  const words = text.querySelector('[data-source-text]')
  return (words && Number.parseFloat(getComputedStyle(words).lineHeight)) || LINE
}

interface Frame {
  top: number
  line: number
  hasOneMargin: boolean
}

/** What stands beside the turns of a group, with the place of its words in the text. */
function itemsIn(group: Element, { top, line, hasOneMargin }: Frame): Beside[] {
  return [...group.querySelectorAll<HTMLElement>('[data-margin-key]')].flatMap((item, index) => {
    const turn = item.closest('[data-source-segment]')
    const words = turn?.querySelector('[data-source-text]')
    const { from, kind, marginKey = '' } = item.dataset
    const start = Number(from ?? 0)
    const box = words && textRange(words, { start, end: start + 1 }).getClientRects()[0]
    const { offsetParent } = item
    if (!turn || !box || !offsetParent) return []
    const margin = item.closest<HTMLElement>('[data-ipa-margin]')?.dataset.ipaMargin ?? ''
    // What is being written comes before everything that begins on its line.
    const order = marginKey === 'writing' ? -1 : start / 1_000_000
    return {
      item,
      key: marginKey,
      margin: hasOneMargin ? 'both' : margin,
      y: box.top - (line - box.height) / 2 - 1 - top,
      height: item.offsetHeight || NO_HEIGHT,
      // At one height statements come first, then notes on the whole turn, then those on words.
      rank: (kind === 'statement' ? order : from === undefined ? 1 : 2 + order) + index * LATER,
      origin: offsetParent.getBoundingClientRect().top - top,
      foot: turn.getBoundingClientRect().bottom - top,
    }
  })
}

/** Gives each item its place, and the floors where they end now. */
function pushApart(items: readonly Beside[], floors: Floors): (Beside & { at: number })[] {
  const margins = [...new Set(items.map(({ margin }) => margin))]
  const places = new Map(
    margins.map((margin) => {
      const column = items.filter((each) => each.margin === margin)
      const { positions, bottom } = layoutMargin(column, GAP, floors[margin])
      if (column.length > 0) floors[margin] = bottom
      return [margin, positions]
    }),
  )
  return items.map((each) => ({
    ...each,
    // What is being written stays beside its words, whatever stands above; the others make room for it.
    at: isWriting(each) ? each.y : (places.get(each.margin)?.get(each.key) ?? each.y),
  }))
}

const isWriting = ({ key }: Pick<Beside, 'key'>): boolean => key === 'writing'

/** Only what has changed, so that nothing is laid out again for nothing. */
function put({ item, at, y, origin, foot }: Beside & { at: number }, line: number): void {
  const top = `${Math.round(at - origin)}px`
  if (item.style.top !== top) item.style.top = top
  const isDrifted = at - y > 2 * line && at >= foot - 2
  const drift = isDrifted ? `${Math.round(at - y)}px` : ''
  if (item.style.getPropertyValue('--drift') !== drift) item.style.setProperty('--drift', drift)
  item.toggleAttribute('data-drifted', isDrifted)
  item.toggleAttribute('data-placed', true)
}
