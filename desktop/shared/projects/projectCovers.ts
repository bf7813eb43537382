/*
 * Lists the cloths, prints and rooms that a project cover can have, and tells whether a value from
 * outside names one. The types are derived from the lists, so a name added to a list is accepted
 * by the check and by the types alike.
 */
import { has } from '../plain/has'

export const PROJECT_COVER_CLOTHS = [
  'madder',
  'terracotta',
  'ochre',
  'olive',
  'moss',
  'sea',
  'slate',
  'indigo',
  'plum',
  'heather',
  'charcoal',
  'linen',
  'sky',
  'sage',
] as const
export const PROJECT_COVER_PRINTS = [
  'plain',
  'ticking',
  'gingham',
  'waves',
  'dots',
  'scales',
  'trellis',
  'sprig',
  'sunrise',
  'combed',
  'graph',
  'chevron',
] as const
const PROJECT_COVER_ROOMS = [
  'cover-workshop',
  'cover-interview',
  'cover-postgrad',
  'cover-memory',
  'cover-living',
  'cover-community',
  'cover-family',
  'cover-study',
] as const

export type ProjectCoverCloth = (typeof PROJECT_COVER_CLOTHS)[number]
export type ProjectCoverPrint = (typeof PROJECT_COVER_PRINTS)[number]
export type ProjectCoverRoom = (typeof PROJECT_COVER_ROOMS)[number]
/**
 * With 14 cloths, 12 prints and 8 rooms, 14 × 12 + 8 = 176 ids.
 */
type ProjectCoverId = `${ProjectCoverCloth}/${ProjectCoverPrint}` | ProjectCoverRoom

export function isProjectCoverId(value: unknown): value is ProjectCoverId {
  if (has(PROJECT_COVER_ROOMS, value)) return true
  if (typeof value !== 'string') return false
  // "indigo" alone leaves the print undefined, which is in no list; further parts land in rest,
  // which must be empty.
  const [cloth, print, ...rest] = value.split('/')
  return has(PROJECT_COVER_CLOTHS, cloth) && has(PROJECT_COVER_PRINTS, print) && rest.length === 0
}
