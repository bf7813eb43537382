/*
 * Picks the page that fits the kind of the selection and gives it the desk and the id.
 */
import type { StudioParts } from '../StudioParts'
import type { LibrarySelection } from '../StudioState'
import { CodePage } from './CodePage'
import type { LibraryItemProps } from './ItemPage'
import { MemoPage } from './MemoPage'
import { QuotationPage } from './QuotationPage'
import { ThemePage } from './ThemePage'

/**
 * Typed as a full record, so a kind added to `LibrarySelection` doesn't compile until it has a
 * page.
 */
const PAGES: Record<LibrarySelection['kind'], (props: LibraryItemProps) => React.ReactNode> = {
  code: CodePage,
  theme: ThemePage,
  quote: QuotationPage,
  memo: MemoPage,
}

/** A saved quotation, a code, a coding theme or a memo. */
export function LibraryPage({ desk, selection }: StudioParts & { selection: LibrarySelection }) {
  // Needs its capital letter: JSX takes a lower-case name for an HTML tag.
  const Page = PAGES[selection.kind]
  return <Page desk={desk} id={selection.id} />
}
