import { clamp } from '../../shared/plain/clamp'
import { joinFamilies } from './joinFamilies'
import { MAP_BUBBLE_GAP, type MapBody, mapBodyRadius } from './MapBody'
import type { MapLink } from './MapGraph'
import { boxAround } from './mapCamera'
import { separateMapBodies } from './separateMapBodies'
import { tidyMap } from './tidyMap'

/**
 * Finds places for hundreds of newcomers at once: around the one that they hang under, for which the others draw
 * apart, or else below the map. Those who have a place are held.
 */
export function placeHundreds(bodies: readonly MapBody[], links: readonly MapLink[]): void {
  const shown = bodies.filter(({ held }) => held)
  const hosts = hostsAmong(bodies, links)
  const { wholes, part } = joinFamilies(shown, hosts, MAP_BUBBLE_GAP)
  const families = [...wholes.values()].map((family) => Object.assign(family, { held: false }))
  if (families.length) drawApart(families, areaOf(shown))
  separateMapBodies(families)
  part()

  const rest = bodies.filter((body) => !body.held && !hosts.has(body))
  const tidied = tidyMap(rest, links, 900, 650, 40)
  const above = families.length ? boxAround(families) : { x: 0, y: 0, height: 0 }
  const middle = above.y + (above.height + boxAround(tidied).height) / 2 + 2 * MAP_BUBBLE_GAP
  rest.forEach((body, at) => {
    const { x, y } = tidied[at] as MapBody
    Object.assign(body, { x: above.x + x, y: middle + y })
  })
}

/** For each newcomer the nearest one above it that is shown. */
function hostsAmong(bodies: readonly MapBody[], links: readonly MapLink[]): Map<MapBody, MapBody> {
  const byId = new Map(bodies.map((body) => [body.id, body]))
  const linked = new Map(links.map(({ source, target }) => [target, source]))
  const above = ({ id, parent }: MapBody) => byId.get(parent ?? linked.get(id) ?? '')
  const hosts = new Map<MapBody, MapBody>()
  for (const body of bodies) {
    if (body.held) continue
    const seen = new Set([body])
    let host = above(body)
    while (host && !host.held && !seen.has(host)) {
      seen.add(host)
      host = above(host)
    }
    if (host?.held) hosts.set(body, host)
  }
  return hosts
}

const areaOf = (bodies: readonly MapBody[]): number =>
  bodies.reduce((sum, body) => sum + (2 * mapBodyRadius(body) + MAP_BUBBLE_GAP) ** 2, 0)

/** Only as far as the families have grown, and not where there was room enough. */
function drawApart(families: readonly MapBody[], areaBefore: number): void {
  const area = areaOf(families)
  const { x, y, width, height } = boxAround(families)
  const factor = clamp(Math.sqrt(area / (width * height)), 1, Math.sqrt(area / areaBefore))
  for (const family of families) {
    family.x = x + (family.x - x) * factor
    family.y = y + (family.y - y) * factor
  }
}
