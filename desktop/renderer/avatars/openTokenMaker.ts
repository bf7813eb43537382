import { returnTarget } from '../frame/dialogs/returnFocus'

export type TokenMakerRequest = {
  /** A preset or a made token to start from; with anything else, someone at random. */
  start?: string | null
  /** Keeps the made token, or fails with the sentence to show. May be called after the opener has gone. */
  onUse: (token: string) => Promise<void>
}

export type Opening = {
  id: number
  request: TokenMakerRequest
  /** Where the focus belongs when the maker has closed. */
  returnTo: Element | null
}

let show: ((opening: Opening) => void) | undefined
let openings = 0

/** Opens the maker anew, also when it is open already. */
export function openTokenMaker(request: TokenMakerRequest): void {
  show?.({ id: ++openings, request, returnTo: returnTarget() })
}

/** For the one component that shows the maker. */
export function connectTokenMaker(host: (opening: Opening) => void): () => void {
  show = host
  return () => {
    if (show === host) show = undefined
  }
}
