import { read, safeWrite } from '../frame/pageStorage'

export const BEST_KEY = 'kelpwick.runner.best.v1'

/** A stored text as a score; 0 for whatever isn't one. */
export function validBest(text: string): number {
  const best = Number(text)
  return Number.isSafeInteger(best) && best >= 0 ? best : 0
}

export const readBest = (): number => validBest(read(BEST_KEY))

/** Another window may have stored a higher one meanwhile, which stays. */
export const keepBest = (best: number): void =>
  safeWrite(BEST_KEY, String(Math.max(readBest(), best)))
