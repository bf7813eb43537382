import { setImmediate } from 'node:timers/promises'
import type { Annotation } from '../../../shared/coding/annotations'
import { participantColours } from '../../../shared/coding/participantColours'
import { type CaseStatement, caseStatements } from '../../../shared/ipa/caseStatements'
import type { PersonalTheme } from '../../../shared/ipa/ipaThemes'
import type { MapCard, MapTheme } from '../../../shared/paper/paper'
import { amongOthers, whoseInterview } from '../../../shared/speakers/whoseInterview'
import type { TranscriptDocument } from '../../../shared/transcript/transcriptDocument'
import { listAnnotations } from '../../analysis/coding/annotations'
import type { TextFilter } from '../../analysis/coding/exportAnnotations'
import { listIpa } from '../../analysis/ipa/ipaThemes'
import { listTranscripts } from '../../store/interviews'
import { loadTranscript } from '../../store/transcriptDocuments'
import { interviewCheck } from '../interviewCheck'
import { shownStudy } from '../interviewLabel'
import { type MapContent, nodeLabels } from './mapContent'

interface Case {
  id: string
  participant: string
  statements: readonly CaseStatement[]
}

/** The personal themes of all participants, and the group themes that they are in. */
export async function groupMap(projectId: string, filter: TextFilter): Promise<MapContent> {
  const annotations = listAnnotations(projectId)
  const cases = await readCases(projectId, annotations, filter)
  const { pets, gets } = listIpa(projectId)
  const colourOf = participantColours(listTranscripts(projectId))
  const items = pets.map((pet): MapCard => {
    const owner = cases.get(ownerOf(pet, annotations))
    const holds = (owner?.statements ?? [])
      .filter((statement) => statement.pet === pet.name)
      .map(({ text }) => filter(text).trim())
    return {
      id: pet.id,
      node: `pet:${pet.id}`,
      text: filter(pet.name),
      colour: pet.color,
      source: owner?.participant ?? '',
      participant: owner && colourOf(owner.id),
      ...(holds.length > 0 && { back: { holds } }),
    }
  })
  const themes = gets.map(
    ({ id, name, color }): MapTheme => ({
      id,
      node: `get:${id}`,
      name: filter(name),
      kind: 'group',
      colour: color,
      items: pets.filter(({ get }) => get === name).map((pet) => pet.id),
    }),
  )
  return {
    title: 'Group themes',
    itemWord: ['personal theme', 'personal themes'],
    themeWord: ['group theme', 'group themes'],
    items,
    themes,
    labels: { ...caseLabels([...cases.values()], filter), ...nodeLabels(items, themes) },
  }
}

async function readCases(
  projectId: string,
  annotations: readonly Annotation[],
  filter: TextFilter,
): Promise<ReadonlyMap<string, Case>> {
  const study = shownStudy(projectId, filter.pseudonymises)
  const check = interviewCheck(projectId, filter.pseudonymises)
  const cases = new Map<string, Case>()
  for (const interview of study.transcripts) {
    const { id } = interview
    const document = readIfPossible(projectId, id)
    const own = annotations.filter(({ transcript_id }) => transcript_id === id)
    const participant = filter(whoseInterview(amongOthers(interview, study.transcripts)))
    const statements = document ? caseStatements(document, own) : []
    if (document && statements.length > 0) check(id, document)
    cases.set(id, { id, participant, statements })
    // A hundred interviews take seconds to read: others are answered in between.
    await setImmediate()
  }
  return cases
}

function readIfPossible(projectId: string, transcriptId: string): TranscriptDocument | undefined {
  try {
    return loadTranscript(projectId, transcriptId)
  } catch {
    return undefined
  }
}

/** The interview of a theme that names none is the only one in which it is used. */
function ownerOf({ name, transcript_id }: PersonalTheme, annotations: readonly Annotation[]) {
  if (transcript_id) return transcript_id
  const users = new Set(
    annotations.filter(({ pet }) => pet === name).map((annotation) => annotation.transcript_id),
  )
  return users.size === 1 ? [...users].join('') : ''
}

const caseLabels = (cases: readonly Case[], filter: TextFilter): Record<string, string> =>
  Object.fromEntries(
    cases.flatMap(({ id, participant, statements }) => [
      [`case:${id}`, participant],
      ...statements.map(({ key, text }) => [`es:${id}:${key}`, filter(text).trim()]),
    ]),
  )
