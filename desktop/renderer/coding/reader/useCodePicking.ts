import { type KeyboardEvent, useState } from 'react'
import type { Code } from '../../../shared/coding/codes'
import { exactCode, rankCodes } from '../../../shared/coding/rankCodes'
import type { Used } from './codeUse'

/** A code to apply, or the typed name of a new one. */
export type Picked = { codeId: string } | { name: string }

export interface CodePicking {
  codes: readonly Code[]
  archived: ReadonlySet<string>
  /** When codes were used last, and which of them in this interview, as it was when that was opened. */
  used: Used
  /** Are on exactly these words already. */
  applied: ReadonlySet<string>
  isBusy: boolean
  initialQuery: string
  initialBecause: string
  onType: (query: string, because: string) => void
  onPick: (picked: Picked, because: string, keepOpen: boolean) => void
  /** To the turn above or below, while all that was typed is being saved. */
  onStep: (by: 1 | -1) => void
  onClose: (why: 'escape' | 'outside') => void
}

const STEPS: Partial<Record<string, 1 | -1>> = { ArrowDown: 1, ArrowUp: -1 }

/** What is typed into the picker, what that finds, and what its keys do. */
export function useCodePicking(picking: CodePicking) {
  const { codes, archived, used, applied, isBusy, onType, onPick, onStep, onClose } = picking
  const [query, setQuery] = useState(picking.initialQuery)
  const [because, setBecause] = useState(picking.initialBecause)
  /** The row that was gone to; until then it is the first that can be applied. */
  const [active, setActive] = useState<number>()
  /** As it was when a code was picked. */
  const [sent, setSent] = useState('')

  const name = query.trim()
  const offered = codes.filter((code) => !archived.has(code.id))
  const known = exactCode(offered, name)
  const ranked = rankCodes(offered, query, used)
  const creates = name !== '' && !known
  const count = ranked.length + (creates ? 1 : 0)
  const open = ranked.findIndex(({ code }) => !applied.has(code.id))
  const first = open < 0 && creates ? ranked.length : Math.max(0, open)
  const current = Math.min(active ?? first, count - 1)

  function choose(row: number, { isNew = false, keepOpen = false } = {}) {
    if (isBusy) return
    const code = isNew || row === ranked.length ? known : ranked[row]?.code
    const picked = code ? !applied.has(code.id) && { codeId: code.id } : name !== '' && { name }
    if (!picked) return
    setSent(query)
    onPick(picked, because.trim(), keepOpen)
  }
  function type(typed: string) {
    setQuery(typed)
    setActive(undefined)
    onType(typed, because)
  }
  function explain(typed: string) {
    setBecause(typed)
    onType(query, typed)
  }
  /** Answers whether the key was one of the picker's. */
  function press({ key, metaKey, ctrlKey, altKey, shiftKey }: KeyboardEvent): boolean {
    const isPlain = !metaKey && !ctrlKey && !altKey
    const step = STEPS[key]
    if (key === 'Enter') choose(current, { isNew: metaKey || ctrlKey, keepOpen: shiftKey })
    else if (key === 'Escape') onClose('escape')
    else if (step && isBusy && query === sent) onStep(step)
    else if (step && count > 0) setActive((current + step + count) % count)
    else if (!query && isPlain && /^[1-9]$/.test(key)) choose(Number(key) - 1)
    else return false
    return true
  }
  return {
    query,
    type,
    because,
    explain,
    name,
    ranked,
    creates,
    count,
    current,
    setActive,
    choose,
    press,
  }
}
