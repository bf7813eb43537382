import { useSearchParams } from 'react-router'

/** How an address of the codebook says which code to open. */
const CODE = 'code'

export const addressOfCode = (codeId: string): string =>
  `codebook?${new URLSearchParams({ [CODE]: codeId })}`

/** The code that the address leads to, by its id; empty for none. */
export const useAskedCode = (): string => useSearchParams()[0].get(CODE) ?? ''
