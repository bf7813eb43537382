/*
 * Turns a stored cover id of unknown shape into the cloth and print that a picture is drawn from.
 * Ids pass through resolvedCoverId first, which accepts a cloth and print pair, translates a room
 * and replaces the rest. The lookups after it can therefore count on a known pair.
 */
import {
  isProjectCoverId,
  PROJECT_COVER_CLOTHS,
  PROJECT_COVER_PRINTS,
  type ProjectCoverCloth,
  type ProjectCoverPrint,
  type ProjectCoverRoom,
} from '../../../shared/projects/projectCovers'
import { CLOTHS, type CoverCloth } from './cloths'
import { type CoverPrint, PRINTS } from './prints'

export type ClothAndPrint = `${ProjectCoverCloth}/${ProjectCoverPrint}`

/** Studies may still hold a room for a cover. */
const ROOM_PAIRINGS: Record<ProjectCoverRoom, ClothAndPrint> = {
  'cover-study': 'indigo/plain',
  'cover-workshop': 'terracotta/ticking',
  'cover-interview': 'slate/dots',
  'cover-postgrad': 'moss/graph',
  'cover-memory': 'heather/sprig',
  'cover-living': 'sage/gingham',
  'cover-community': 'ochre/sunrise',
  'cover-family': 'madder/waves',
}

/**
 * The test also holds for inherited names such as toString, so resolvedCoverId must ask
 * isProjectCoverId first.
 */
const isRoom = (id: string): id is ProjectCoverRoom => id in ROOM_PAIRINGS

export const coverId = (cloth: ProjectCoverCloth, print: ProjectCoverPrint): ClothAndPrint =>
  `${cloth}/${print}`

/** The same cover by its cloth and print; anything unknown is plain indigo. */
export function resolvedCoverId(id: unknown): ClothAndPrint {
  if (!isProjectCoverId(id)) return 'indigo/plain'
  return isRoom(id) ? ROOM_PAIRINGS[id] : id
}

export function coverParts(id: unknown): { cloth: CoverCloth; print: CoverPrint } {
  // CLOTHS and PRINTS are built from the shared lists in the same order, so a place in one is a
  // place in the other. The id cover-living becomes sage/gingham and then finds sage and gingham
  // by their places.
  const [cloth, print] = resolvedCoverId(id).split('/') as [ProjectCoverCloth, ProjectCoverPrint]
  return {
    cloth: CLOTHS[PROJECT_COVER_CLOTHS.indexOf(cloth)] as CoverCloth,
    print: PRINTS[PROJECT_COVER_PRINTS.indexOf(print)] as CoverPrint,
  }
}

/** For spines and swatches outside the picture. */
export function clothColours(id: unknown): { ground: string; deep: string } {
  const { ground, deep } = coverParts(id).cloth
  return { ground, deep }
}
