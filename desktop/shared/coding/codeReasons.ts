import type { Code } from './codes'

type Named = Pick<Code, 'name'>

/** Why a passage carries a code: a line of its memo, behind the code's name. */
export const reasonLine = ({ name }: Named, reason: string): string => `${name}: ${reason}`

const linesOf = (memo: string) =>
  memo
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean)

export function reasonsIn(memo: string, code: Named): string[] {
  const opening = reasonLine(code, '')
  return linesOf(memo).flatMap((line) =>
    line.startsWith(opening) ? line.slice(opening.length) : [],
  )
}

/** What else the memo says. */
export const memoWithoutReasons = (memo: string, codes: readonly Named[]): string =>
  linesOf(memo)
    .filter((line) => !codes.some((code) => line.startsWith(reasonLine(code, ''))))
    .join('\n')
