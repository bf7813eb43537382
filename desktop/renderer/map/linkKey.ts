import type { MapLink } from './MapGraph'

/** Names a link by its ends. */
export const edgeKey = ({ source, target }: MapLink): string => `${source}>${target}`

/** Two nodes can be linked in several ways. */
export const linkKey = (link: MapLink): string => `${edgeKey(link)}:${link.kind ?? ''}`
