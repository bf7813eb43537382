import { type RefObject, useLayoutEffect } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import { resolveStatementSpan } from '../../../shared/coding/statementSpan'
import { recordIn } from '../../study/recordIn'
import { highlight } from '../../transcript/highlight'
import { type StudioDesk, useDesk } from '../StudioDesk'
import type { TableLook } from './TableLook'

interface CodeLightProps {
  desk: StudioDesk
  turnId: string
  text: string
  extracts: readonly Annotation[]
  look: TableLook
  words: RefObject<HTMLElement | null>
}

/** The words of the code whose menu is open, in its colour. */
export function CodeLight({ desk, turnId, text, extracts, look, words }: CodeLightProps) {
  const lit = useDesk(desk, ({ menu }) => menu?.lights?.turnId === turnId && menu.lights.codeId)
  const colour = lit ? recordIn(look.codes, lit)?.color : undefined
  useLayoutEffect(() => {
    const { current } = words
    if (!lit || !current) return
    const spans = extracts
      .filter(({ code_ids }) => code_ids.includes(lit))
      .flatMap((extract) => resolveStatementSpan(extract, text) ?? [])
    current.style.setProperty('--code', colour || 'var(--accent)')
    const ends = spans.map((span) => highlight('coded', current, span))
    return () => {
      for (const end of ends) end()
      current.style.removeProperty('--code')
    }
  }, [lit, colour, extracts, text, words])
  return null
}
