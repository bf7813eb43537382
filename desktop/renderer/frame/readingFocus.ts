export const READING_FOCUS_EVENT = 'kw-reading-focus'

declare global {
  interface WindowEventMap {
    /** The detail says whether a reader screen has taken the window for itself. */
    [READING_FOCUS_EVENT]: CustomEvent<boolean>
  }
}

/** The column being read while the sidebar is away: the edge tab keeps to the space beside it. */
export const FOCUS_WORK =
  '[data-ipa-page][data-focus] [data-ipa-body], [data-transcript-focus] > section > div'

export function announceReadingFocus(on: boolean): void {
  dispatchEvent(new CustomEvent(READING_FOCUS_EVENT, { detail: on }))
}
