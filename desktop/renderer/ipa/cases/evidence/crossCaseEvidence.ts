import { ANNOTATION_FLAG_LABELS, type Annotation } from '../../../../shared/coding/annotations'
import { participantColours } from '../../../../shared/coding/participantColours'
import { isStatement } from '../../../../shared/ipa/caseStatements'
import type {
  GroupTheme,
  IpaStore,
  PersonalTheme,
  Subtheme,
} from '../../../../shared/ipa/ipaThemes'
import { byId } from '../../../../shared/plain/byId'
import { amongOthers } from '../../../../shared/speakers/whoseInterview'
import { type ComparisonCase, comparisonCases } from '../../../../shared/studio/comparisonCases'
import type { ProjectDetail } from '../../../../shared/study/projectRecords'
import { extractsOfGet, extractsOfPet } from '../../../coding/extractsWith'
import { flagsOf } from '../../library/flagsOf'
import type { EvidenceSelection } from './EvidenceSelection'

// What stands behind the themes of all interviews together. Nothing of it is stored.

type Passages = readonly Annotation[]

export interface PersonalThemeEvidence {
  theme: PersonalTheme
  /** The interview; empty when none can be told. */
  caseId: string
  annotations: Passages
}

export interface GroupThemeEvidence {
  theme: GroupTheme
  pets: readonly PersonalThemeEvidence[]
  /** Those of its personal themes, then those that belong to it directly. */
  annotations: Passages
  /** The interviews that contribute. */
  caseIds: readonly string[]
}

export interface CrossCaseEvidence {
  cases: readonly ComparisonCase[]
  pets: readonly PersonalThemeEvidence[]
  gets: readonly GroupThemeEvidence[]
  /** Personal themes in no group theme that there is. */
  ungrouped: readonly PersonalThemeEvidence[]
  /** Whose interview it is, as everywhere in the analysis. */
  caseLabel: (id: string) => string
  /** One of the six participant colours, 0 to 5. */
  colourOf: (caseId: string) => number
}

const FLAG_LABELS = Object.values(ANNOTATION_FLAG_LABELS)

const unique = (annotations: Passages): Passages => [...byId(annotations).values()]

export function crossCaseEvidence(
  { transcripts }: Pick<ProjectDetail, 'transcripts'>,
  ipa: IpaStore,
  annotations: Passages,
): CrossCaseEvidence {
  const cases = comparisonCases(
    transcripts.map((interview) => {
      const { id, participant, title } = amongOthers(interview, transcripts)
      return { id, title: participant || title }
    }),
    annotations,
  )
  const labels = byId(cases)
  const pets = ipa.pets.map((theme) => petEvidence(theme, extractsOfPet(annotations, theme.name)))
  const gets = ipa.gets.map((theme): GroupThemeEvidence => {
    const members = pets.filter((pet) => pet.theme.get === theme.name)
    const own = extractsOfGet(annotations, theme.name)
    const all = unique([...members.flatMap((pet) => pet.annotations), ...own])
    const caseIds = [
      ...members.map(({ caseId }) => caseId),
      ...all.map(({ transcript_id }) => transcript_id),
    ]
    return {
      ...{ theme, pets: members, annotations: all },
      caseIds: [...new Set(caseIds)].filter(Boolean),
    }
  })
  const groups = new Set(ipa.gets.map(({ name }) => name))
  return {
    ...{ cases, pets, gets },
    ungrouped: pets.filter(({ theme }) => !groups.has(theme.get)),
    colourOf: participantColours(transcripts),
    caseLabel: (id) => labels.get(id)?.label ?? 'Case not assigned',
  }
}

function petEvidence(theme: PersonalTheme, linked: Passages): PersonalThemeEvidence {
  const caseId = theme.transcript_id || (linked[0]?.transcript_id ?? '')
  const own = linked.filter(({ transcript_id }) => !caseId || transcript_id === caseId)
  return { theme, caseId, annotations: unique(own) }
}

/** The personal themes of a group theme that belong to one of its subthemes. */
export const subthemePets = (
  group: GroupThemeEvidence,
  { pet_names }: Subtheme,
): PersonalThemeEvidence[] => group.pets.filter(({ theme }) => pet_names.includes(theme.name))

/** Those that belong to none. */
export function petsWithoutSubtheme({ theme, pets }: GroupThemeEvidence): PersonalThemeEvidence[] {
  const placed = new Set(theme.subthemes?.flatMap(({ pet_names }) => pet_names))
  return pets.filter((pet) => !placed.has(pet.theme.name))
}

export interface ResolvedEvidence {
  /** None when the theme is gone. */
  title?: string
  pets: readonly PersonalThemeEvidence[]
  annotations: Passages
}

/** What a screen asked to see. */
export function resolveEvidence(
  { kind, id, getId, caseId, writeup }: EvidenceSelection,
  model: CrossCaseEvidence,
): ResolvedEvidence {
  const { title, pets, annotations } = evidenceOf(kind, id, getId, model)
  const isAsked = (passage: Annotation) =>
    (!caseId || passage.transcript_id === caseId) && (!writeup || isForWriteup(passage))
  return {
    title,
    pets: pets
      .filter((pet) => !caseId || pet.caseId === caseId)
      .map((pet) => ({ ...pet, annotations: pet.annotations.filter(isAsked) }))
      .filter((pet) => !writeup || pet.annotations.length > 0),
    annotations: annotations.filter(isAsked),
  }
}

function evidenceOf(
  kind: EvidenceSelection['kind'],
  id: string,
  getId: string | undefined,
  model: CrossCaseEvidence,
): ResolvedEvidence {
  if (kind === 'pet') {
    const pets = model.pets.filter(({ theme }) => theme.id === id)
    return { title: pets[0]?.theme.name, pets, annotations: annotationsOf(pets) }
  }
  const group = model.gets.find(({ theme }) => theme.id === (kind === 'get' ? id : getId))
  if (kind === 'get') {
    const { theme, pets = [], annotations = [] } = group ?? {}
    return { title: theme?.name, pets, annotations }
  }
  const subtheme = group?.theme.subthemes?.find((one) => one.id === id)
  const pets = group && subtheme ? subthemePets(group, subtheme) : []
  return { title: subtheme?.name, pets, annotations: annotationsOf(pets) }
}

export const annotationsOf = (pets: readonly PersonalThemeEvidence[]): Passages =>
  unique(pets.flatMap(({ annotations }) => annotations))

/** A quotation that was marked for the write-up. */
export const isForWriteup = ({ flags, quote }: Annotation): boolean =>
  flags.writeup_candidate && quote.trim() !== ''

export interface EvidenceSummary {
  statements: number
  /** All passages, statements or not. */
  items: number
  /** How many passages the researcher marked as what, in the order of all marks. */
  flags: readonly (readonly [label: string, count: number])[]
}

export function evidenceSummary(annotations: Passages): EvidenceSummary {
  const items = unique(annotations)
  const marks = items.flatMap(flagsOf)
  return {
    statements: items.filter(isStatement).length,
    items: items.length,
    flags: FLAG_LABELS.flatMap((label) => {
      const count = marks.filter((mark) => mark === label).length
      return count > 0 ? [[label, count] as const] : []
    }),
  }
}
