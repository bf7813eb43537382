import type { Annotation } from '../../../shared/coding/annotations'
import type { CaseStatement } from '../../../shared/ipa/caseStatements'
import type { GroupTheme, PersonalTheme } from '../../../shared/ipa/ipaThemes'
import type { TranscriptDocument } from '../../../shared/transcript/transcriptDocument'
import { LOOSE } from './caseGraph'
import { caseNodeId, getNodeId, petNodeId, statementNodeId } from './groupGraph'

/** An interview on a map of themes. */
export interface MapCase {
  id: string
  /** What the participant is called. */
  participant: string
  /** None until the interview has been read. */
  words?: Pick<TranscriptDocument, 'segments'>
  /** Its recording; empty for none. */
  audioId: string
  statements: readonly CaseStatement[]
  pets: readonly PersonalTheme[]
}

/** All that a map of themes is drawn from. */
export interface MapContent {
  cases: readonly MapCase[]
  /** Also those that belong to no interview. */
  pets: readonly PersonalTheme[]
  gets: readonly GroupTheme[]
}

/** The names of nodes differ between the map of one interview and that of all. */
export interface MapIds {
  pet: (petId: string) => string
  statement: (caseId: string, key: string) => string
  /** What an interview's statements hang from while they are in no theme. */
  loose: (caseId: string) => string
}

export const CASE_IDS: MapIds = {
  pet: (id) => id,
  statement: (_, key) => `es:${key}`,
  loose: () => LOOSE,
}

export const GROUP_IDS: MapIds = { pet: petNodeId, statement: statementNodeId, loose: caseNodeId }

/** What a node stands for. */
export type MapItem =
  | { kind: 'statement'; of: MapCase; statement: CaseStatement; pet?: PersonalTheme }
  | { kind: 'pet'; of?: MapCase; pet: PersonalTheme }
  | { kind: 'get'; get: GroupTheme }
  | { kind: 'case'; of: MapCase }

export type MapItems = ReadonlyMap<string, MapItem>

/** By node id, also of what doesn't show right now. */
export function itemsOnMap({ cases, pets, gets }: MapContent, ids: MapIds): MapItems {
  const items = new Map<string, MapItem>()
  for (const pet of pets) items.set(ids.pet(pet.id), { kind: 'pet', pet })
  for (const get of gets) items.set(getNodeId(get.id), { kind: 'get', get })
  for (const of of cases) {
    items.set(ids.loose(of.id), { kind: 'case', of })
    const byName = new Map(of.pets.map((pet) => [pet.name, pet]))
    for (const pet of of.pets) items.set(ids.pet(pet.id), { kind: 'pet', of, pet })
    for (const statement of of.statements) {
      const pet = byName.get(statement.pet)
      items.set(ids.statement(of.id, statement.key), { kind: 'statement', of, statement, pet })
    }
  }
  return items
}

export function looseStatements({ statements, pets }: MapCase): CaseStatement[] {
  const names = new Set(pets.map(({ name }) => name))
  return statements.filter(({ pet }) => !names.has(pet))
}

export const statementsIn = ({ statements }: MapCase, { name }: PersonalTheme): CaseStatement[] =>
  statements.filter(({ pet }) => pet === name)

/** What somebody said first of all that a group theme rests on. */
export function voiceOf(of: MapCase, { name }: GroupTheme): CaseStatement | undefined {
  const names = new Set(of.pets.filter(({ get }) => get === name).map((pet) => pet.name))
  const [first] = of.statements.filter(({ pet }) => names.has(pet)).sort((a, b) => a.line - b.line)
  return first
}

/** Whether the panel has the words behind a statement while it tells of something else or of the statement itself. */
export function isInPanel(items: MapItems, selected: string, statementId: string): boolean {
  const [chosen, shown] = [items.get(selected), items.get(statementId)]
  if (shown?.kind !== 'statement') return false
  if (chosen?.kind === 'pet') return shown.pet?.id === chosen.pet.id
  if (chosen?.kind === 'get') return voiceOf(shown.of, chosen.get) === shown.statement
  return selected === statementId
}

/** A statement that only its turn kept has a record of its own once it is in a theme, with the turn's words trimmed. */
export function keyNow(
  { key, segment_id, text, quote }: CaseStatement,
  passages: readonly Pick<Annotation, 'id' | 'segment_id' | 'note_text' | 'quote'>[],
): string {
  const record =
    passages.find(({ id }) => id === key) ??
    passages.find(
      (one) =>
        one.segment_id === segment_id &&
        one.note_text.trim() === text.trim() &&
        one.quote.trim() === quote.trim(),
    )
  return record?.id ?? key
}
