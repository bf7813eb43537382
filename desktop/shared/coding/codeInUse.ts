import { countOf } from '../plain/countOf'

/** Why a code can't be deleted. */
export const codeInUse = (name: string, extracts: number): string =>
  `"${name}" is applied to ${countOf(extracts, 'extract')}. Merge it into another code instead of deleting it.`
