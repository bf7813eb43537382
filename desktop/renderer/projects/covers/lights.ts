/*
 * Lays the light of an hour over a cover as half-transparent gradients and flat tints. Each light
 * is a function that takes an id and returns both the gradient and the board painted with it.
 */
import type { Phase } from '../../frame/timeOfDay'
import { board } from './shapes'

type Stops = readonly (readonly [offset: number, opacity: number])[]

export function gradient(
  kind: 'linear' | 'radial',
  place: string,
  colour: string,
  stops: Stops,
): (id: string) => string {
  const inside = stops.map(
    ([offset, opacity]) =>
      `<stop offset="${offset}" stop-color="${colour}" stop-opacity="${opacity}"/>`,
  )
  // The stops are joined to an id only here, so one light can serve many pictures without their
  // gradients clashing.
  return (id) =>
    `<${kind}Gradient id="${id}" ${place}>${inside.join('')}</${kind}Gradient>${board(`url(#${id})`)}`
}

const skylight = gradient('linear', 'x1="0" y1="0" x2="1" y2="1"', '#fff', [
  [0, 0.3],
  [0.65, 0],
])
const noon = gradient('linear', 'x1="0" y1="0" x2="0" y2="1"', '#fff', [
  [0, 0.12],
  [0.5, 0],
])
const lowSun = gradient('radial', 'cx="1" cy="1" r="1.15"', '#ffb35c', [
  [0, 0.34],
  [1, 0],
])
const lamp = gradient('radial', 'cx="0.86" cy="0.12" r="0.7"', '#ffd79a', [
  [0, 0.32],
  [1, 0],
])

/** The light of the hour on a cover; the id is for its gradient. */
export const LIGHTS: Record<Phase, (id: string) => string> = {
  morning: (id) => skylight(id) + board('#d3e3f0', 0.1),
  day: noon,
  evening: lowSun,
  // The dark tint comes first, so that the glow of the lamp lies over it undimmed.
  night: (id) => board('#0d1219', 0.3) + lamp(id),
}
