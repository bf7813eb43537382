import { byId } from '../../../shared/plain/byId'
import { has } from '../../../shared/plain/has'
import {
  EMPTY_REFLEXIVE_ORIENTATION,
  type ReflexiveState,
  type ReflexiveTheme,
  type ThemeDecision,
} from '../../../shared/reflexive/reflexiveState'
import { REFLEXIVE_DECISION_KINDS } from '../../../shared/reflexive/themeDecisions'
import { isRecord } from '../../store/jsonFiles'
import {
  assert,
  distinct,
  fits,
  isCount,
  isFlag,
  isKeyed,
  isName,
  isText,
  isTexts,
  listOf,
  optional,
  recordOf,
} from '../studio/recordChecks'
import { checkLayout, checkNesting, isAnchored } from '../studio/workspaceParts'

const MOST_THEMES = 2000
const MOST_DECISIONS = 500

const isTextRecord = recordOf(isText)

/** Refuses the workspace of a reflexive thematic analysis with the sentence for its first fault. */
export function checkReflexive(state: unknown): asserts state is ReflexiveState {
  const { version, revision, introduction, themes, ...parts } = isRecord(state) ? state : {}
  assert(
    version === 1 &&
      isText(revision) &&
      isText(introduction) &&
      Array.isArray(themes) &&
      themes.length <= MOST_THEMES,
    'The theme workspace could not be read. Its saved file has been kept.',
  )
  const { orientation, archivedCodeIds, familiarisation, layout } = parts
  assert(
    optional(isTextRecord)(orientation) && hasEveryAnswer(orientation),
    'The analytic orientation contains invalid fields.',
  )
  assert(optional(isTexts)(archivedCodeIds), 'The archived codes could not be read.')
  assert(optional(isKeyed)(familiarisation), 'The familiarisation journal could not be read.')
  for (const journal of Object.values(familiarisation ?? {})) checkJournal(journal)
  const isNewId = distinct()
  checkThemeLinks(themes.map((theme) => checkedTheme(theme, isNewId)))
  checkLayout(layout, isRecord, {
    layout: 'The map positions could not be saved.',
    position: 'The map contains an invalid position.',
  })
}

const hasEveryAnswer = (orientation: Record<string, string> | undefined): boolean =>
  !orientation ||
  Object.keys(EMPTY_REFLEXIVE_ORIENTATION).every((question) => isText(orientation[question]))

function checkJournal(journal: unknown): void {
  const { text, observations } = isRecord(journal) ? journal : {}
  assert(isText(text) && Array.isArray(observations), 'A familiarisation journal is invalid.')
  const isNewId = distinct()
  for (const note of observations) {
    const isNote = isRecord(note) && isNewId(note.id) && isText(note.text)
    assert(isNote, 'A familiarisation note is invalid.')
    assert(isAnchored(note), 'A familiarisation source anchor is invalid.')
  }
}

const isStatus = (value: unknown): value is ReflexiveTheme['status'] =>
  has(['candidate', 'developing', 'included'], value)

const isDecisionKind = (value: unknown): value is ThemeDecision['kind'] =>
  has(REFLEXIVE_DECISION_KINDS, value)

const hasContents = fits({
  id: isName,
  status: isStatus,
  name: isText,
  concept: isText,
  memo: isText,
  writing: isText,
  codeIds: isTexts,
  evidenceIds: isTexts,
})
const hasReview = fits({
  scope: optional(isText),
  review: optional(isText),
  summary: optional(isText),
  literature: optional(isText),
  archived: optional(isFlag),
  parentId: optional(isText),
  commentary: optional(isTextRecord),
  relations: optional(listOf(fits({ targetId: isText, label: isText }))),
})
const hasLinkedPassages = fits({ linkedEvidenceIds: optional(isTexts) })
const hasPassageNotes = fits({ evidenceNotes: optional(isTextRecord) })
const hasPositions = fits({ quotationPositions: optional(recordOf(isCount)) })
const hasDecisions = fits({
  decisions: optional(
    listOf(
      fits({
        id: isName,
        at: isText,
        text: isText,
        kind: isDecisionKind,
        subject: optional(isText),
      }),
    ),
  ),
})

function checkedTheme(theme: unknown, isNewId: (id: unknown) => boolean): ReflexiveTheme {
  assert(hasContents(theme) && isNewId(theme.id), 'A theme contains invalid fields.')
  assert(
    theme.status !== 'included' || theme.name.trim(),
    'Give this theme a name before including it in findings.',
  )
  assert(hasReview(theme), 'The theme review contains invalid fields.')
  assert(hasLinkedPassages(theme), 'A linked passage is invalid.')
  assert(hasPassageNotes(theme), 'A passage review note is invalid.')
  assert(hasPositions(theme), 'A quotation position is invalid.')
  assert(
    hasDecisions(theme) && (theme.decisions?.length ?? 0) <= MOST_DECISIONS,
    'An analytic decision note is invalid.',
  )
  return theme
}

function checkThemeLinks(themes: readonly ReflexiveTheme[]): void {
  const known = byId(themes)
  const missing = 'Choose another existing theme as the parent.'
  const circular = 'Subthemes cannot contain a circular relationship.'
  for (const theme of themes) {
    assert(theme.parentId !== theme.id, missing)
    checkNesting(theme, known, { missing, circular })
    for (const { targetId } of theme.relations ?? []) {
      const isOther = targetId !== theme.id && known.has(targetId)
      assert(isOther, 'Choose another existing theme for the relationship.')
    }
  }
}
