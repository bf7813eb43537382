import type { Annotation } from '../../../../shared/coding/annotations'
import { NOTE_FIELDS } from '../../../../shared/coding/noteFields'
import { NOTE_KINDS } from '../../../../shared/coding/noteKinds'
import { turnFinder } from '../../../../shared/coding/turnFinder'
import {
  type CaseStatement,
  caseStatements,
  isStatement,
} from '../../../../shared/ipa/caseStatements'
import type { PersonalTheme } from '../../../../shared/ipa/ipaThemes'
import { addTo } from '../../../../shared/plain/addTo'
import type { TranscriptSegment } from '../../../../shared/transcript/transcriptDocument'
import { extractsIn, extractsOfPet } from '../../../coding/extractsWith'
import type { InterviewTexts } from '../../../transcript/useInterviewTexts'
import type { OpenTheme } from '../openTheme'

// A theme traced back to what was said: its personal themes, their turns, and the passages on these.

type Texts = InterviewTexts['texts']

export interface Branch {
  petName: string
  pet?: PersonalTheme
  turns: readonly EvidenceTurn[]
}

export interface EvidenceTurn {
  /** The same on every theme that the turn serves. */
  key: string
  transcriptId: string
  line: number
  passages: readonly [Annotation, ...Annotation[]]
  /** What was noted on it. None while its interview isn't read, or for a theme that is no member of the group. */
  noted?: TranscriptSegment
  /** A statement of the theme that is no passage: only the turn holds it. */
  kept: string
}

/** One branch for each personal theme that feeds a group; a personal theme has its own alone. */
export function branchesOf(
  theme: OpenTheme,
  annotations: readonly Annotation[],
  texts: Texts,
): Branch[] {
  const { kind, name, pet, members, passages } = theme
  const petNames = kind === 'pet' ? [name] : theme.petNames
  const find = finderIn(texts)
  const kept = keptStatements(annotations, texts)
  return petNames.map((petName) => {
    const record = kind === 'pet' ? pet : members.find((member) => member.name === petName)
    const own = kind === 'pet' ? passages : extractsOfPet(passages, petName)
    const isNoted = kind === 'pet' || record !== undefined
    const turns = turnsOf(own, find).map(({ noted, ...turn }): EvidenceTurn => {
      const statement = kept.get(turn.key)
      const isOwn = isNoted && statement?.pet === petName
      return { ...turn, noted: isNoted ? noted : undefined, kept: isOwn ? statement.text : '' }
    })
    return { petName, pet: record, turns }
  })
}

/** Those that only turns hold, by the key of the turn. */
function keptStatements(annotations: readonly Annotation[], texts: Texts) {
  const kept = new Map<string, CaseStatement>()
  for (const [id, document] of Object.entries(texts)) {
    if (!document) continue
    for (const statement of caseStatements(document, extractsIn(annotations, id))) {
      if (!statement.annotation_id) kept.set(`${id}:${statement.segment_id}`, statement)
    }
  }
  return kept
}

type FindTurn = (passage: Annotation) => TranscriptSegment | undefined

/** The turn that a passage stands on now; a line alone moves. */
function finderIn(texts: Texts): FindTurn {
  const finders = new Map<string, FindTurn>()
  return (passage) => {
    const id = passage.transcript_id
    const find = finders.get(id) ?? turnFinder(texts[id]?.segments ?? [])
    finders.set(id, find)
    return find(passage)
  }
}

const keyOf = (passage: Annotation, turn: TranscriptSegment | undefined): string =>
  `${passage.transcript_id}:${turn?.id ?? (passage.segment_id || passage.line_number)}`

function turnsOf(passages: readonly Annotation[], find: FindTurn) {
  const byTurn = new Map<string, Annotation[]>()
  const found = new Map<string, TranscriptSegment>()
  for (const passage of passages) {
    const turn = find(passage)
    const key = keyOf(passage, turn)
    addTo(byTurn, key, passage)
    if (turn) found.set(key, turn)
  }
  const turns = [...byTurn].map(([key, [first, ...others]]): Omit<EvidenceTurn, 'kept'> => {
    const passage = first as Annotation
    return {
      key,
      transcriptId: passage.transcript_id,
      line: found.get(key)?.line_number ?? passage.line_number,
      passages: [passage, ...others],
      noted: found.get(key),
    }
  })
  return turns.sort((a, b) => a.transcriptId.localeCompare(b.transcriptId) || a.line - b.line)
}

/** What a turn means to the participant: each statement linked with the theme, and one that only the turn keeps. */
export function statementsOfTurn({ key, passages, kept }: EvidenceTurn) {
  const linked = passages.filter(isStatement).map(({ id, note_text }) => ({ id, text: note_text }))
  return kept ? [...linked, { id: `kept:${key}`, text: kept }] : linked
}

/** The exploratory notes on a turn that were written. */
export const notesOfTurn = ({ noted }: EvidenceTurn) =>
  NOTE_KINDS.flatMap((kind) => {
    const text = noted?.[NOTE_FIELDS[kind]] ?? ''
    return text.trim() ? [{ kind, text }] : []
  })

/** Finds other themes that the same turn serves, by name. */
export function otherThemes(annotations: readonly Annotation[], texts: Texts) {
  const find = finderIn(texts)
  return (petName: string, { transcriptId, key }: EvidenceTurn): string[] => {
    const here = extractsIn(annotations, transcriptId).filter(
      (passage) => keyOf(passage, find(passage)) === key,
    )
    const names = here.map(({ pet }) => pet).filter((name) => name && name !== petName)
    return [...new Set(names)]
  }
}
