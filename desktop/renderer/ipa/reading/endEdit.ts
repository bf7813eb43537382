import type { Page } from './Page'

/** Closes what is rewritten in its margin, unless something else is by now. After a key, the focus stays with it. */
export function endEdit(page: Page, key: string, byKey: boolean): void {
  if (page.get().editing === key) page.set({ editing: '' })
  if (byKey) focusItem(page, key)
}

export const focusItem = ({ desk }: Page, key: string): void =>
  void requestAnimationFrame(() =>
    desk.area
      ?.querySelector<HTMLElement>(`[data-margin-key="${CSS.escape(key)}"] button`)
      ?.focus({ preventScroll: true }),
  )
