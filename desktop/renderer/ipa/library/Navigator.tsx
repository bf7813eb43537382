import type { StudioDesk } from '../StudioDesk'

/** What the study holds, to be opened from here: interviews, codes, quotations, themes and memos. */
export function Navigator(_props: { desk: StudioDesk }) {
  return null
}
