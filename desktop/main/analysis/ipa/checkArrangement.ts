/*
 * Checks an arrangement sent by the page, from its outer shape through groups and statements to
 * the canvas, and throws at the first fault. Two sets are passed along and filled on the way, so
 * that group ids stay unique and a statement occupies one place in the entire arrangement. The
 * canvas check also stands alone, for arrangements read back from disk.
 */
import type { ArrangementDraft } from '../../../shared/ipa/caseArrangements'
import { has } from '../../../shared/plain/has'
import { isRecord } from '../../store/jsonFiles'
import {
  assert,
  isByFreeName,
  isFlag,
  isKeyed,
  isName,
  isText,
  isWithin,
  optional,
} from '../studio/recordChecks'

/** Refuses what the page sent with the sentence for its first fault. Members it doesn't know may stay. */
export function checkArrangement(value: unknown): asserts value is ArrangementDraft {
  // Anything but a record becomes an empty one, so it fails the assertion below with a readable
  // sentence rather than at the destructuring.
  const { id, name, groups, set_aside, reasons, canvas } = isRecord(value) ? value : {}
  assert(
    isName(id) &&
      isText(name) &&
      Array.isArray(groups) &&
      Array.isArray(set_aside) &&
      isRecord(reasons),
    'This arrangement could not be saved. Please retry.',
  )
  // Where the page puts statements that stand in no group.
  const groupIds = new Set<unknown>(['aside', 'available'])
  // Shared by all groups and the statements set aside: a key in group one and again in the
  // set-aside list is refused, just as one listed twice in the same group.
  const placed = new Set<unknown>()
  for (const group of groups) {
    checkGroup(group, groupIds)
    checkStatements(group.statement_keys, placed)
  }
  checkStatements(set_aside, placed)
  assert(Object.values(reasons).every(isText), 'A reflection could not be saved.')
  checkCanvas(canvas)
}

function checkGroup(
  group: unknown,
  taken: Set<unknown>,
): asserts group is { statement_keys: unknown[] } {
  const { id, name, statement_keys } = isRecord(group) ? group : {}
  const isGroup = isName(id) && !taken.has(id) && isText(name) && Array.isArray(statement_keys)
  assert(isGroup, 'A group could not be saved.')
  // Taken only after the group has passed, so that the next group with this id fails.
  taken.add(id)
}

function checkStatements(keys: readonly unknown[], placed: Set<unknown>): void {
  for (const key of keys) {
    const isFree = isName(key) && !placed.has(key)
    assert(isFree, 'A statement can only occupy one place in an arrangement.')
    placed.add(key)
  }
}

/**
 * Arrangements may lack a canvas, so undefined passes; null does not.
 */
export function checkCanvas(canvas: unknown): void {
  assert(
    canvas === undefined || isCanvas(canvas),
    'The canvas could not be saved. Its positions or appearance settings are invalid.',
  )
}

const isCanvas = (canvas: unknown): boolean =>
  isRecord(canvas) &&
  canvas.version === 1 &&
  isByFreeName(canvas.statements) &&
  Object.values(canvas.statements).every(isPlace)

/**
 * Bounds both coordinates in both directions: x = 2,000,000 is refused, and so is x = -2,000,000.
 */
const FURTHEST = 1e6

const isPlace = (place: unknown): boolean =>
  isKeyed(place) &&
  [place.x, place.y].every((value) => isWithin(value, -FURTHEST, FURTHEST)) &&
  optional(isFlag)(place.pinned) &&
  (place.tone === undefined || has(['sand', 'sage', 'blue', 'rose'], place.tone))
