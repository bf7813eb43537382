import { useEffect, useEffectEvent } from 'react'
import { useSearchParams } from 'react-router'
import { begunOn, goOnWriting } from './composing'
import type { Page } from './Page'

/** For an address that leads to what was begun on an interview: it is opened once. */
export function useBegunAddress(page: Page): void {
  const [query, setQuery] = useSearchParams()
  const isAsked = query.get('begun') === page.interviewId
  const open = useEffectEvent(() => {
    setQuery({}, { replace: true })
    const latest = begunOn(page).at(-1)
    if (latest && !page.get().composer) goOnWriting(page, latest)
  })
  useEffect(() => {
    if (isAsked) open()
  }, [isAsked])
}
