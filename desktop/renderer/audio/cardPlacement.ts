export interface CardPlacement {
  side: 'above' | 'below'
  /** Pixels in height. */
  room: number
}

/** Pixels left free at the window's edge. */
const MARGIN = 16
const LEAST_ROOM = 120

/** The side of a player on which a card has the room it wants, or else more of it. */
export function cardPlacement(
  player: Pick<DOMRect, 'top' | 'bottom'>,
  windowHeight: number,
  preferred: CardPlacement['side'] = 'below',
  wanted = 240,
): CardPlacement {
  const rooms = { above: player.top - MARGIN, below: windowHeight - player.bottom - MARGIN }
  const other = preferred === 'above' ? 'below' : 'above'
  const side = rooms[preferred] >= Math.min(wanted, rooms[other]) ? preferred : other
  return { side, room: Math.max(LEAST_ROOM, Math.round(rooms[side])) }
}
