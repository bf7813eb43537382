import {
  editRun,
  manuscriptItems,
  moveQuote,
  type ProseRun,
  placeQuote,
  removeQuote,
} from '../../../shared/reflexive/manuscript'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { changeTheme } from '../../../shared/reflexive/themeChanges'
import { onceDrawn } from '../../frame/motion/onceDrawn'
import type { ThemeDesk } from '../themes/ThemeDesk'
import { paragraphOffsets } from './paragraphOffsets'
import { slideFrom } from './slideFrom'
import type { WritingPlace } from './WritingPlace'

const figureOf = (extractId: string) =>
  document.querySelector<HTMLElement>(`[data-quotation="${CSS.escape(extractId)}"]`)

export const writeRun = ({ road }: ThemeDesk, themeId: string, run: ProseRun, text: string): void =>
  road.edit((state) => changeTheme(state, themeId, (theme) => editRun(theme, run, text)))

interface Step {
  label: string
  change: (theme: ReflexiveTheme) => Partial<ReflexiveTheme> | undefined
  /** Where the quotation comes from, if not from its place in the account. */
  from?: Element | null
}

/** Changes where a passage is quoted, as a step of its own, and shows the way it went. */
async function changeQuotation(
  { road }: ThemeDesk,
  themeId: string,
  extractId: string,
  { label, change, from = figureOf(extractId) }: Step,
): Promise<boolean> {
  const before = from?.getBoundingClientRect()
  const isDone = road.act(label, (state) =>
    changeTheme(state, themeId, (theme) => change(theme) ?? {}),
  )
  onceDrawn(() => {
    const figure = figureOf(extractId)
    if (figure) slideFrom(before, figure)
  })
  return isDone
}

/** Moves a quotation one step, and leaves the focus on its grip, so that it can go on. */
export async function stepQuotation(
  desk: ThemeDesk,
  themeId: string,
  extractId: string,
  step: -1 | 1,
): Promise<void> {
  const theme = desk.theme(themeId)
  if (!theme || !moveQuote(theme, extractId, step)) return
  const isMoved = changeQuotation(desk, themeId, extractId, {
    label: step < 0 ? 'Move a quotation earlier' : 'Move a quotation later',
    change: (theme) => moveQuote(theme, extractId, step),
  })
  onceDrawn(() =>
    figureOf(extractId)?.querySelector<HTMLElement>('[data-grip]')?.focus({ preventScroll: true }),
  )
  await isMoved
}

/** Between two paragraphs, or two quotations. */
export interface QuotationPlace extends WritingPlace {
  slot: number
  /** Pixels below the top of the account. */
  y: number
}

export const dropQuotation = (
  desk: ThemeDesk,
  themeId: string,
  extractId: string,
  { slot, beforeId }: QuotationPlace,
): Promise<boolean> =>
  changeQuotation(desk, themeId, extractId, {
    label: 'Move a quotation',
    change: (theme) => placeQuote(theme, extractId, slot, beforeId),
  })

/** Quotes a passage of the theme where one writes, or at the end of the account. */
export const quoteInAccount = (
  desk: ThemeDesk,
  themeId: string,
  extractId: string,
  { slot, beforeId }: WritingPlace,
  from: Element | null,
): Promise<boolean> =>
  changeQuotation(desk, themeId, extractId, {
    label: 'Quote a passage in the account',
    change: (theme) => placeQuote(theme, extractId, slot, beforeId),
    from,
  })

export const takeOutQuotation = (
  desk: ThemeDesk,
  themeId: string,
  extractId: string,
): Promise<boolean> =>
  changeQuotation(desk, themeId, extractId, {
    label: 'Take a quotation out of the account',
    change: (theme) => removeQuote(theme, extractId),
  })

/** Where a quotation can be dropped in the account as it stands on the screen. */
export function findQuotationPlaces(
  theme: ReflexiveTheme,
  account: HTMLElement,
  extractId: string,
): QuotationPlace[] {
  const items = manuscriptItems(theme)
  const parts = account.querySelectorAll<HTMLElement>('[data-prose-run], [data-quotation]')
  const { top } = account.getBoundingClientRect()
  const places = items.flatMap((item, index): QuotationPlace[] => {
    const part = parts[index]
    const next = items[index + 1]
    if (!part) return []
    const box = part.getBoundingClientRect()
    const beforeId = next?.kind === 'quote' ? next.id : undefined
    const behind = { beforeId, y: box.bottom - top }
    if (item.kind === 'quote') return [{ ...behind, slot: item.slot, y: behind.y + 6 }]
    // An empty run is one place.
    if (item.start === item.end) return [{ ...behind, slot: item.end }]
    return [
      { slot: item.start, y: box.top - top },
      ...paragraphOffsets(part as HTMLTextAreaElement).map((offset, passed) => ({
        slot: item.start + passed + 1,
        y: box.top - top + offset,
      })),
      { ...behind, slot: item.end },
    ]
  })
  return places.filter(({ beforeId }) => beforeId !== extractId)
}
