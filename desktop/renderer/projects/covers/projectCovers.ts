import { hashText } from '../../../shared/plain/hashText'
import {
  isProjectCoverId,
  PROJECT_COVER_CLOTHS,
  PROJECT_COVER_PRINTS,
} from '../../../shared/projects/projectCovers'
import type { ProjectListItem } from '../../../shared/study/projectRecords'
import { type ClothAndPrint, coverId, resolvedCoverId } from './coverParts'

const CLOTH_COUNT = PROJECT_COVER_CLOTHS.length
const PRINT_COUNT = PROJECT_COVER_PRINTS.length

const ownCloth = (projectId: string) => hashText(projectId) % CLOTH_COUNT
const ownPrint = (projectId: string) => hashText(projectId, 2654435761) % PRINT_COUNT

const coverAt = (cloth: number, print: number): ClothAndPrint =>
  coverId(
    PROJECT_COVER_CLOTHS[cloth] as (typeof PROJECT_COVER_CLOTHS)[number],
    PROJECT_COVER_PRINTS[print] as (typeof PROJECT_COVER_PRINTS)[number],
  )

/** What a study would wear if it were the only one. */
export const defaultCoverFor = (projectId: string): ClothAndPrint =>
  coverAt(ownCloth(projectId), ownPrint(projectId))

type Dressed = Pick<ProjectListItem, 'id' | 'cover_id' | 'created_at'>

const compare = (first = '', second = '') => (first < second ? -1 : Number(first > second))

/** Finds a cloth that nobody wears yet, five places on each time: that visits all fourteen. */
function freeCloth(wished: number, worn: ReadonlySet<number>): number {
  let cloth = wished
  for (let step = 0; step < CLOTH_COUNT && worn.has(cloth); step++)
    cloth = (cloth + 5) % CLOTH_COUNT
  return cloth
}

/**
 * The cover of each study, spread over all of them so that neighbours differ. A chosen cover takes
 * part with the one it replaces: a choice never changes how the others look.
 */
export function projectCovers(projects: readonly Dressed[]): Map<string, ClothAndPrint> {
  const covers = new Map<string, ClothAndPrint>()
  const worn = new Set<number>()
  let previous = -1
  const inOrder = [...projects].sort(
    (one, other) => compare(one.created_at, other.created_at) || compare(one.id, other.id),
  )
  for (const { id, cover_id } of inOrder) {
    const cloth = freeCloth(ownCloth(id), worn)
    worn.add(cloth)
    const wished = ownPrint(id)
    previous = wished === previous ? (wished + 1) % PRINT_COUNT : wished
    const chosen = isProjectCoverId(cover_id)
    covers.set(id, chosen ? resolvedCoverId(cover_id) : coverAt(cloth, previous))
  }
  return covers
}

/** What each study would wear without its choice. */
export const coversWithoutChoice = (projects: readonly Dressed[]): Map<string, ClothAndPrint> =>
  projectCovers(projects.map(({ id, created_at }) => ({ id, created_at, cover_id: null })))

export interface WornCover {
  id: ClothAndPrint
  /** What the study would wear without a choice. */
  derived: ClothAndPrint
}

/** Finds the cover of one study among all of them. */
export function coverFinder(projects: readonly Dressed[]): (projectId: string) => WornCover {
  const worn = projectCovers(projects)
  const derived = coversWithoutChoice(projects)
  return (projectId) => ({
    id: worn.get(projectId) ?? defaultCoverFor(projectId),
    derived: derived.get(projectId) ?? defaultCoverFor(projectId),
  })
}
