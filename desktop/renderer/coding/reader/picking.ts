import type { ChosenPassage, ReaderPane } from './ReaderPane'

export const rangeKey = ({ turn, start, end }: ChosenPassage): string =>
  `${turn.id}:${start}:${end}`

/** What was typed into the picker for the same words, and not used. */
export const typedFor = ({ typed }: ReaderPane, chosen: ChosenPassage) =>
  typed?.range === rangeKey(chosen) ? typed : undefined

/** Opens the picker on the chosen words: with what is given, or else with what was typed for them before. */
export function openPicker(pane: ReaderPane, query = ''): void {
  const { chosen } = pane.get()
  if (!chosen) return
  const before = typedFor(pane, chosen)?.query ?? ''
  pane.set({ isPickerOpen: true, pickerQuery: query || before, error: '' })
}

/** The words stay chosen. Escape leads back to what else can be done with them. */
export function closePicker(pane: ReaderPane, why: 'escape' | 'outside'): void {
  pane.set({ isPickerOpen: false, unfinished: '' })
  if (why === 'outside') return
  requestAnimationFrame(() =>
    document
      .querySelector<HTMLElement>('[data-reader-tools] button')
      ?.focus({ preventScroll: true }),
  )
}
