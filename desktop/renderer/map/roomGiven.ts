import { read, readStrings, safeWrite } from '../frame/pageStorage'
import { edgeKey } from './linkKey'
import type { MapLink } from './MapGraph'

const roomKey = (storageKey: string) => `${storageKey}:rooms`

/** The names of links that an arrangement has given room to, told by how long they are; none before it was kept. */
export const roomGiven = (links: readonly MapLink[]): string[] =>
  links.flatMap((link) => (link.label ? [`${edgeKey(link)} ${link.label.length}`] : []))

export const loadRoomGiven = (storageKey: string): readonly string[] | undefined =>
  read(roomKey(storageKey)) ? readStrings(roomKey(storageKey)) : undefined

export const saveRoomGiven = (storageKey: string, links: readonly MapLink[]): void =>
  safeWrite(roomKey(storageKey), JSON.stringify(roomGiven(links)))
