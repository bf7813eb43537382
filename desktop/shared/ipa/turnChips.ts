/*
 * Sums up what stands on a turn as short labels with a preview. Chips for notes and marks are made
 * in either mode; showIpa decides whether codes and their themes, or statements and personal and
 * group themes, join them. The order is fixed: codes first, then notes, then statements and
 * themes, then marks.
 */
import type { Annotation, AnnotationFlags, ExploratoryNoteKind } from '../coding/annotations'
import type { Code } from '../coding/codes'
import { NOTE_FIELDS } from '../coding/noteFields'
import { NOTE_KIND_KEY, NOTE_KIND_LABEL, NOTE_KINDS } from '../coding/noteKinds'
import { themesOf } from '../coding/themesOf'
import type { TranscriptSegment } from '../transcript/transcriptDocument'
import type { PersonalTheme } from './ipaThemes'
import { ownStatement } from './ownStatement'

/** A word for something that stands on a turn, and what it says. */
interface TurnChip {
  label: string
  preview: string
  isDanger?: boolean
  /** The notes that it stands for. */
  kind?: ExploratoryNoteKind
}

interface Study {
  /**
   * Also decides which list is read: codes when it is false, pets when it is true.
   */
  showIpa: boolean
  codes: readonly Code[]
  pets: readonly PersonalTheme[]
}

type Extracts = readonly Annotation[]

/**
 * Must stand above MARK_CHIPS, which calls it while the module loads.
 */
const chip = (label: string, preview: string): TurnChip => ({ label, preview })

/** What stands on a turn, in a few words. */
export const turnChips = (
  turn: TranscriptSegment,
  extracts: Extracts,
  study: Study,
): TurnChip[] => [
  ...(study.showIpa ? [] : codingChips(extracts, study.codes)),
  ...noteChips(turn),
  ...(study.showIpa ? ipaChips(turn, extracts, study.pets) : []),
  ...markChips(extracts),
]

const noteChips = (turn: TranscriptSegment): TurnChip[] =>
  NOTE_KINDS.flatMap((kind) => {
    const notes = turn[NOTE_FIELDS[kind]]
    // An empty field gives no chip. The kind is added so that the chip can be traced to its notes.
    return notes ? { ...chip(NOTE_KIND_KEY[kind], `${NOTE_KIND_LABEL[kind]}: ${notes}`), kind } : []
  })

function ipaChips(turn: TranscriptSegment, extracts: Extracts, pets: Study['pets']): TurnChip[] {
  const statements = extracts.filter(({ note_kind }) => note_kind === 'experiential')
  const noted = statements.flatMap(({ note_text }) => note_text.trim() || [])
  // The noted texts are passed on as copies, so a statement that stands both in a record and in
  // the field is shown once.
  const written = [...noted, ownStatement(turn.experiential_statement, noted)].filter(Boolean)
  const pet = extracts.find((extract) => extract.pet)?.pet
  // A group theme set on an extract wins; otherwise it is looked up by the name of the personal
  // theme.
  const group =
    extracts.find((extract) => extract.get)?.get || pets.find(({ name }) => name === pet)?.get
  // Tests the records and the raw field, not the written texts: a record with blank text still
  // gives the chip, with an empty preview.
  const hasStatement = statements.length > 0 || turn.experiential_statement !== ''
  // Parts that do not apply come out as false, undefined or an empty string, and the filter drops
  // them.
  return [
    hasStatement && chip('ES', written.join(' · ')),
    pet && chip('PET', `Personal theme: ${pet}`),
    group && chip('GET', `Group theme: ${group}`),
  ].filter((each) => typeof each === 'object')
}

/** More than these are counted. */
const CODES_NAMED = 3

function codingChips(extracts: Extracts, codes: readonly Code[]): TurnChip[] {
  // The set keeps a code used on several extracts to one chip, at the place of its first use.
  const ids = [...new Set(extracts.flatMap(({ code_ids }) => code_ids))]
  // An id without a code in the list is dropped here, so it is not counted in the rest either.
  const names = ids.flatMap((id) => codes.find((code) => code.id === id)?.name ?? [])
  // Of five names, three get their own chip and the other two share '+2', which lists them in its
  // preview.
  const rest = names.slice(CODES_NAMED)
  const themes = themesOf(extracts, codes).join(', ')
  return [
    ...names.slice(0, CODES_NAMED).map((name) => chip(name, `Code: ${name}`)),
    ...(rest.length > 0 ? [chip(`+${rest.length}`, rest.join(', '))] : []),
    ...(themes ? [chip('Theme', `Theme: ${themes}`)] : []),
  ]
}

/**
 * The type demands an entry for each flag, so a new flag must be decided on here; undefined means
 * that it shows no chip. The order of the keys is the order of the chips.
 */
const MARK_CHIPS: Record<keyof AnnotationFlags, TurnChip | undefined> = {
  key_phrase: chip('Key', 'Key participant phrase'),
  needs_checking: chip('Review', 'Marked: needs review'),
  uncertainty: chip('Unsure', 'Marked: analytic uncertainty'),
  identifying_risk: { ...chip('Risk', 'Flagged: identifying detail'), isDanger: true },
  strong_quote: undefined,
  negative_case: undefined,
  writeup_candidate: undefined,
  favorite: undefined,
}

function markChips(extracts: Extracts): TurnChip[] {
  // One extract with the flag is enough, and several still give one chip.
  const flags = (Object.keys(MARK_CHIPS) as (keyof AnnotationFlags)[]).filter((flag) =>
    extracts.some((extract) => extract.flags[flag]),
  )
  const isSaved = extracts.some(({ in_quote_bank }) => in_quote_bank)
  return [
    ...(isSaved ? [chip('Quote', 'Saved quotation')] : []),
    ...flags.flatMap((flag) => MARK_CHIPS[flag] ?? []),
  ]
}
