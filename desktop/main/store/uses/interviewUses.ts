import type { WayToMend } from '../../../bridge/messages'
import type { PersonalTheme } from '../../../shared/ipa/ipaThemes'
import type { StudioNote } from '../../../shared/notes/notes'
import { readReflectionKey } from '../../../shared/notes/reflectionKey'
import { clipWords } from '../../../shared/plain/clipWords'
import type { MethodType } from '../../../shared/study/methodTypes'

/** An interview that is to be deleted. */
export interface DoomedInterview {
  id: string
  extractIds: ReadonlySet<string>
  /** Whether a record would be deleted with it. */
  takesAlong(recordId: string): boolean
  /** Names of the study's themes, but for the interview's own. */
  otherThemes: ReadonlySet<string>
  method: MethodType
}

/** Something that can be seen in the study and still needs an interview. */
export interface InterviewUse {
  /** In the words of the refusal. */
  what: string
  /** To where it is taken out. */
  way: WayToMend
}

/** Finds all that needs an interview in a file's content. What no screen shows any more goes with the interview. */
export type FindUses = (content: unknown, interview: DoomedInterview) => readonly InterviewUse[]

export const neverUsed: FindUses = () => []

/** One use, or none. */
export const usedIf = (isUsed: boolean, what: string, way: WayToMend): InterviewUse[] =>
  isUsed ? [{ what, way }] : []

/** One use with the names of its records, or none. The last words say for how long it counts. */
export const usesNamed = <Named>(
  what: string,
  records: readonly Named[],
  nameOf: (record: Named) => string,
  way: WayToMend,
  until = '',
): InterviewUse[] => {
  const about = [quoted(records.map(nameOf)), until].filter(Boolean).join(', ')
  return usedIf(records.length > 0, `${what} (${about})`, way)
}

const MOST_NAMES = 4

function quoted(names: readonly string[]): string {
  const shown = names.slice(0, MOST_NAMES).map((name) => `“${clipWords(name, 60)}”`)
  const left = names.length - shown.length
  return left > 0 ? `${shown.join(', ')} and ${left} more` : shown.join(', ')
}

/** Names inside the parts have commas of their own. */
export const listed = (parts: readonly string[]): string => parts.join('; ')

/** Something with quotations of its own choice, as a category or a part of the findings has. */
interface QuotationHolder {
  evidenceIds: readonly string[]
  archived?: boolean
}

/** The records that hold chosen quotations of an interview, by name. */
export function chosenQuotations<Holder extends QuotationHolder>(
  holders: readonly Holder[] = [],
  { extractIds }: DoomedInterview,
  nameOf: (holder: Holder) => string,
  way: WayToMend,
): InterviewUse[] {
  const holding = holders.filter(({ evidenceIds = [] }) =>
    evidenceIds.some((id) => extractIds.has(id)),
  )
  return usedIf(holding.length > 0, `quotations chosen in ${quoted(holding.map(nameOf))}`, way)
}

export const titleOf = ({ title }: { title?: string }): string => title?.trim() || 'Untitled'

/** An archived record is found among the others like it, or has to be restored first. */
export const nameOrArchived = ({
  name,
  archived,
}: {
  name: string
  archived?: boolean | undefined
}): string => `${titleOf({ title: name })}${archived ? ' (archived)' : ''}`

/** To a phase of the study's method. */
export const toPhase = (label: string, phase: string): WayToMend => ({
  label,
  address: `studio?phase=${phase}`,
})

/** What was written down while an interview was read. */
export const readingNotes = (
  familiarisation: Record<string, unknown> = {},
  { id }: DoomedInterview,
  phase: string,
): InterviewUse[] =>
  usedIf(!isBlank(familiarisation[id]), 'its reading notes', {
    ...toPhase('Open its reading notes', phase),
    interviewId: id,
    page: 'read',
  })

/** In the diary, some entries are about an interview, and others quote it. */
export const usedInDiary: FindUses = (content, { id, extractIds }) => {
  type Entry = { title?: string; transcript_id?: string; links?: { ref: string }[] }
  const entries = (content as Entry[]).filter(
    ({ transcript_id, links = [] }) =>
      transcript_id === id || links.some(({ ref }) => extractIds.has(ref)),
  )
  const way = { label: 'Open the diary', address: 'diary' }
  return usesNamed('diary entries', entries, titleOf, way)
}

export const usedInThemes: FindUses = (content, { id }) => {
  const { pets = [] } = content as { pets?: PersonalTheme[] }
  const own = pets.filter(({ transcript_id }) => transcript_id === id)
  return usesNamed('personal themes', own, ({ name }) => name, {
    label: 'Open its personal themes',
    address: 'studio',
    interviewId: id,
    page: 'petbuilder',
  })
}

/**
 * Reflections that still wait to be kept: on the interview, on an account that goes with it, or on the analysis, begun
 * while the interview was open. Each opens by its own address, as its place of work may not be there any more.
 */
export const usedInNotes: FindUses = (content, { id, takesAlong }) =>
  Object.entries(content as Record<string, StudioNote>).flatMap(([key, note]) => {
    const about = key === id ? id : readReflectionKey(key)?.inHand
    if (isBlank(note) || !about || !(about === id || takesAlong(about))) return []
    return {
      what: `loose thoughts (“${clipWords(note.text, 60)}”)`,
      way: {
        label: `Open “${clipWords(note.text, 30)}”`,
        address: `studio?reflection=${encodeURIComponent(key)}`,
        interviewId: id,
      },
    }
  })

/** Whether a record, or anything inside it, points to the interview or has something written about it. */
export function names(value: unknown, interviewId: string): boolean {
  if (typeof value !== 'object' || value === null) return false
  if (Array.isArray(value)) return value.some((item) => names(item, interviewId))
  return Object.entries(value).some(
    ([name, member]) =>
      (['transcript_id', 'transcriptId'].includes(name) && member === interviewId) ||
      (name === 'transcriptIds' && Array.isArray(member) && member.includes(interviewId)) ||
      (name === interviewId && !isBlank(member)) ||
      names(member, interviewId),
  )
}

/** What an emptied field leaves behind can't be seen on any screen. */
export const isBlank = (value: unknown): boolean =>
  value === undefined ||
  value === null ||
  value === false ||
  (typeof value === 'string' && !value.trim()) ||
  (typeof value === 'object' && Object.values(value).every(isBlank))
